#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "platform/motion/AnimationClip.h"
#include "platform/motion/Mixer.h"
#include "platform/objects/SceneObject.h"

namespace platform {

// The fields that clips animate on an object and below it. Each frame the clips are mixed into layers, and
// these into the picture that is shown. A field that no clip animates any more goes back to what it was
// before.
class Puppet {
public:
    explicit Puppet(SceneObject& object) : object(&object) {}

    // The weights of a layer's clips add up to 1; where one does not animate a field, it counts as unmoved.
    void Add(const std::shared_ptr<AnimationClip>& clip, float time, float weight);
    void CloseLayer(float weight);  // 0 to 1: how much of it covers the layers before it

    void Show();

private:
    struct Field {
        std::weak_ptr<const void> life;
        void* owner;  // as the member wants it
        const Member* member;
        Mixer mixer;

        // Of the field's type.
        std::shared_ptr<void> rest;
        std::shared_ptr<void> layer;
        std::shared_ptr<void> shown;
        std::shared_ptr<void> sample;

        float layerWeight = 0;
        bool isShown = false;  // by this frame's clips
        bool isMoved = false;  // by the last one's, from its rest
    };
    struct Binding {
        std::shared_ptr<AnimationClip> clip;
        std::vector<std::pair<const ClipTrack*, size_t>> tracks;  // and the place of their fields
    };

    const Binding& Bind(const std::shared_ptr<AnimationClip>& clip);
    size_t FindField(Living& target, void* object, const Member& member);
    static void Mix(const Field& field, void* value, const void* other, float t);
    static void Read(const Field& field, void* value);

    Ref<SceneObject> object;
    std::vector<Field> fields;
    std::unordered_map<const AnimationClip*, Binding> bindings;
};

}  // namespace platform
