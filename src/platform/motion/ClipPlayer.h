#pragma once

#include <string_view>

#include "platform/base/Signal.h"
#include "platform/motion/AnimationClip.h"
#include "platform/objects/Component.h"

namespace platform {

class Puppet;

// Plays clips by their names on its object and what lies below it, without a controller.
class ClipPlayer : public Component {
public:
    const std::vector<std::shared_ptr<AnimationClip>>& Clips() const { return clips; }
    std::shared_ptr<AnimationClip> FindClip(const std::string& name) const;

    // From its start, in place of the one that plays. False when there is none of that name.
    bool Play(const std::string& name);
    void Stop() { playing = nullptr; }  // leaves everything as it stands
    bool IsPlaying() const { return playing != nullptr; }

protected:
    void EnterService() override;
    void LeaveService() override { turns.End(); }

private:
    void Advance();

    std::vector<std::shared_ptr<AnimationClip>> clips;
    std::shared_ptr<AnimationClip> playing;
    double time = 0;  // seconds
    std::shared_ptr<Puppet> puppet;
    Subscription turns;

    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (Play, Stop), (), (clips))
};

}  // namespace platform
