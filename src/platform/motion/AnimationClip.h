#pragma once

#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/motion/Ease.h"

namespace platform {

class Member;
class SceneObject;
class Type;
struct ValueForm;

// How one field of one component goes over time.
class ClipTrack {
public:
    struct Key {
        float time = 0;                     // seconds
        std::shared_ptr<const void> value;  // of the field's type; for a rotation its angles
        Ease ease = Ease::Linear;           // on the way to the next key
    };

    std::string path;  // from the animated object down, "Body/Arm"; empty for the object itself
    const Type* component = nullptr;  // none for the object's own "active"
    const Member* field = nullptr;
    void (*mixer)(void* value, const void* other, float t) = nullptr;  // none for what cannot be mixed
    std::vector<Key> keys;                                             // by time

    // The value at a time, into one of the field's type. What cannot be mixed stays until the next key.
    void Sample(float time, void* value) const;
};

// A method that a clip calls, on each component of the animated object that has it.
struct ClipEvent {
    using Argument = std::variant<std::monostate, int, std::string>;

    float time = 0;  // seconds
    std::string call;
    Argument with;

    void CallOn(const SceneObject& object) const;

    BOOST_DESCRIBE_CLASS(ClipEvent, (), (time, call, with), (), ())
};

// Fields of an object and of what lies below it, as they change over time. A field is "position", "rotation",
// "scale" or "active", or a member that a component describes; a key is its time, its value and, where it is
// not linear, the ease on the way to the next one:
//
//     { "$type": "AnimationClip", "loops": true,
//       "tracks": [ { "path": "Wheel", "field": "rotation", "keys": [[0, 0], [2, -360]] },
//                   { "path": "Face", "field": "SpriteRenderer.sprite", "keys": [[0, "awake"], [1.5,
//                   "blink"]] } ],
//       "events": [ { "time": 1, "call": "Honk", "with": "twice" } ] }
class AnimationClip : public DataAsset {
public:
    float Length() const { return length; }  // seconds; that of its last key unless it is set
    bool IsLooping() const { return loops; }
    const std::vector<ClipTrack>& Tracks() const { return tracks; }
    const std::vector<ClipEvent>& Events() const { return events; }

    // Where in the clip somebody is who has played it for so many seconds.
    float PlaceAt(double seconds) const;

    // Adds the events that somebody passes between two such times, the first of which he has passed already.
    void CollectEvents(double from, double to, std::vector<ClipEvent>& passed) const;

    void OnLoad() override;

private:
    float length = 0;
    bool loops = false;
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;

    BOOST_DESCRIBE_CLASS(AnimationClip, (DataAsset), (), (), (length, loops, tracks, events))
};

}  // namespace platform
