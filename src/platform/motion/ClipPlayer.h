#pragma once

#include <string_view>

#include "platform/motion/AnimationClip.h"
#include "platform/objects/Component.h"

namespace platform {

class Puppet;

// Plays clips by their names on its object and what lies below it, without a controller.
class ClipPlayer : public Component {
public:
    ~ClipPlayer() override;

    const std::vector<std::shared_ptr<AnimationClip>>& Clips() const { return clips; }
    std::shared_ptr<AnimationClip> FindClip(std::string_view name) const;

    bool Play(std::string_view name);  // from its start; false when there is none of that name
    void Stop();                       // leaves everything as it is
    bool IsPlaying() const { return playing != nullptr; }

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    void PlayByName(std::string name) { Play(name); }
    void Update();

    std::vector<std::shared_ptr<AnimationClip>> clips;
    std::shared_ptr<AnimationClip> playing;
    double time = 0;  // seconds
    std::unique_ptr<Puppet> puppet;

    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (Stop), (), (clips, PlayByName))
};

}  // namespace platform
