#include "activities/bus_ramp/WheelChoices.h"

#include <boost/describe/enum_to_string.hpp>

#include "core/values/ListUtils.h"
#include "platform/motion/Sequence.h"

PLATFORM_REGISTER(Varrow::Tindle::BusRamp::WheelChoices)

namespace Varrow::Tindle::BusRamp {

constexpr std::array shapes = {WheelShape::Square,    WheelShape::Triangle,   WheelShape::Rhombus,
                               WheelShape::Rectangle, WheelShape::Trapezoid,  WheelShape::RightTriangle,
                               WheelShape::Round,     WheelShape::SmallCircle};

void WheelChoices::OnWake() {
    const auto found = Object().FindAllBelow<WheelChoice>();
    for (const auto& wheel : found) wheel->Object().SetActive(false);
    for (const WheelShape shape : shapes) {
        const auto choice = std::ranges::find(found, shape, [](const auto& wheel) { return wheel->Shape(); });
        if (choice != found.end())
            wheelChoices.push_back(*choice);
        else
            Log::Error(fmt::format("{} has no wheel of shape {}.", NameOf(this),
                                   boost::describe::enum_to_string(shape, "")));
    }
    Hear(wheelInput->WheelSelected(), &WheelChoices::OnWheelSelected);
    Hear(wheelInput->WheelReleased(), &WheelChoices::OnWheelReleased);
    Hide();
}

void WheelChoices::Show() {
    Hide();
    visible = true;
    auto offered = wheelChoices;
    const auto anchors = Anchors();
    Fenn::Utils::ListUtils::Shuffle(offered);
    const auto round =
        std::ranges::find_if(offered, [](const auto& wheel) { return IsRound(wheel->Shape()); });
    if (round != offered.end() && size_t(round - offered.begin()) >= anchors.size())
        std::swap(*round, offered[size_t(The<Random>().Whole(0, int(anchors.size())))]);
    for (size_t i = 0; i < std::min(anchors.size(), offered.size()); ++i) {
        SceneObject& wheel = offered[i]->Object();
        KillTweens(wheel.Place());
        wheel.SetActive(true);
        wheel.SetParent(&anchors[i]->Object(), Keep::Local);
        wheel.Place().SetLocalPosition({});
    }
}

void WheelChoices::Hide() {
    visible = false;
    ResetInteraction();
    for (const auto& choice : wheelChoices) choice->Object().SetActive(false);
}

void WheelChoices::OnWheelSelected(WheelShape) {
    wheelSelected = true;
    ResetInteraction();
}

void WheelChoices::OnWheelReleased() {
    wheelSelected = false;
    ResetInteraction();
}

void WheelChoices::ResetInteraction() {
    timeTillPulse = pulseTimeout;
    pulseSequence.Kill();
    for (Transform* const anchor : Anchors()) anchor->SetLocalScale({1, 1, 1});
}

void WheelChoices::OnUpdate() {
    if (!visible || wheelSelected || pulseSequence.IsRunning()) return;
    timeTillPulse -= The<Clock>().Delta();
    if (timeTillPulse >= 0) return;
    timeTillPulse = pulseTimeout;
    StartPulse();
}

void WheelChoices::StartPulse() {
    Sequence pulse(*this, {.rounds = 100});
    const auto scaleAll = [&](float scale, const TweenPlan& plan) {
        const auto [left, middle, right] = Anchors();
        const Vector3 size = {scale, scale, scale};
        pulse.Append(ScaleTo(*left, size, plan))
            .Join(ScaleTo(*middle, size, plan))
            .Join(ScaleTo(*right, size, plan));
    };
    scaleAll(1.5f, {.seconds = 0.5f, .ease = Ease::OutBounce});
    scaleAll(1, {.seconds = 0.3f, .ease = Ease::OutSine});
    pulse.AppendInterval(1.5f);
    pulseSequence = pulse;
}

}  // namespace Varrow::Tindle::BusRamp
