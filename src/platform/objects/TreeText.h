#pragma once

#include <string>

namespace platform {

// All that stands in the running scenes, a line for each object: its place and its components. What is
// switched off stands in brackets.
std::string TreeText();

// To the terminal. In a debugger: call platform::PrintTree()
void PrintTree();

}  // namespace platform
