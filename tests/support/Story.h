#pragma once

#include <string>
#include <utility>

// What has happened in a test, in its order. Its fixture clears it.
inline std::string story;

inline void Note(const std::string& text) { story += story.empty() ? text : " " + text; }

// All since the last time.
inline std::string TakeStory() { return std::exchange(story, {}); }
