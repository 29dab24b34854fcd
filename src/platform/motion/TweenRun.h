#pragma once

#include <optional>
#include <vector>

#include "platform/motion/Tween.h"

namespace platform {

// A tween at work, or a sequence with its parts.
class TweenRun {
public:
    TweenRun(Component& target, Tween::Start start, TweenPlan plan);

    bool IsRunning() const { return isRunning; }
    bool HasBegun() const { return now > 0 || step; }
    bool IsEndless() const { return plan.rounds == endless; }
    double Length() const;  // seconds, with its delay and all rounds
    double RoundLength() const { return seconds; }
    Component& Target() const { return *target; }

    // Goes on by the time of a frame.
    void Advance();

    void Kill() { isRunning = false; }
    void Complete();
    void Rewind();
    void End(WhenCancelled how) { how == WhenCancelled::Kill ? Kill() : Complete(); }
    void EndThoseOf(const Component& component, WhenCancelled how);  // itself, or its parts

    // A part gets no turn of its own any more.
    void AddPart(std::shared_ptr<TweenRun> part, double at);
    bool IsPart() const { return isPart; }

    // Whoever waits learns the end of a target that is being destroyed behind its last step.
    bool CanTellEnd() const { return !ended || HasTarget() || !target; }
    void TellEnd();
    Task<> Ended();  // that of a part is told with its sequence's

    bool isListed = false;  // among those that get a turn

private:
    enum class Stage { Before, During, After };
    struct Part {
        std::shared_ptr<TweenRun> run;
        double at;  // seconds from the sequence's start
    };

    bool HasTarget() const;
    void Seek(double time);
    void Show(double newRound, double progress);
    void ShowParts(double place);

    Ref<Component> target;
    Tween::Start start;
    Tween::Step step;  // none until it starts
    TweenPlan plan;
    double seconds;  // of one round
    std::vector<Part> parts;
    bool isPart = false;

    bool isRunning = true;
    double now = 0;  // seconds since it was made
    Stage stage = Stage::Before;
    double round = 0;
    double partsPlace = 0;  // seconds of the round
    bool isTold = false;
    std::optional<CompletionSource<>> ended;  // when somebody waits
};

}  // namespace platform
