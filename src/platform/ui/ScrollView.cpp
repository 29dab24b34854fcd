/*
 * Moves a content inside a viewport, by drags while a finger holds it and by a glide or a pull
 * back afterwards. OnDrag moves the content at once and adds its steps up in `dragged`;
 * OnLateUpdate turns that sum into a velocity, and with no drag under way hands over to Glide,
 * which spends it. All steps go through Move, whose listeners run in the middle of a drag or glide
 * and may change things. The content's place is not stored here but measured afresh in the
 * viewport's local space.
 */
#include "platform/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/Layout.h"

PLATFORM_REGISTER(platform::ScrollView)

namespace platform {

constexpr float slowest = 5;          // units a second; below it the content rests
constexpr float leastHidden = 0.01f;  // units; with less there is nothing to scroll

Ref<RectTransform> ScrollView::Viewport() const {
    return viewport ? viewport : Ref<RectTransform>(&RectangleOf(*this));
}

// A content smaller than the view stands in it as its pivot says, and counts as just as large.
Rect ScrollView::ContentInView() const {
    const RectTransform& view = *Viewport();
    const std::array<Vector3, 4> corners = content->WorldCorners();
    const Vector2 min = view.PointToLocal(corners[0]).XY(), max = view.PointToLocal(corners[2]).XY();
    const Vector2 room = view.Size(), pivot = content->Pivot();
    const Vector2 lacking(std::max(0.0f, room.x - (max.x - min.x)), std::max(0.0f, room.y - (max.y - min.y)));
    // A content 60 wide in a view of 100 lacks 40; with a pivot of 0.5 it grows by 20 on either
    // side. So the result is never smaller than the view.
    return Rect::Between(min - lacking * pivot, max + lacking * (Vector2{1, 1} - pivot));
}

Vector2 ScrollView::NormalisedPosition() const {
    const Rect all = ContentInView(), view = Viewport()->LocalRect();
    // A content 300 wide in a view of 100 hides 200; with 50 of them before the view's edge the
    // share is 0.25. The limit also keeps this from dividing by zero.
    const auto share = [](float hidden, float before) { return hidden > leastHidden ? before / hidden : 0; };
    return {share(all.width - view.width, view.x - all.x), share(all.height - view.height, view.y - all.y)};
}

void ScrollView::SetNormalisedPosition(Vector2 position) {
    const Rect all = ContentInView(), view = Viewport()->LocalRect();
    // The reverse of NormalisedPosition. The position is not limited, so one outside 0 to 1 puts
    // the content past its ends.
    const Vector2 hidden = all.Size() - view.Size(), step = view.Min() - hidden * position - all.Min();
    Move({hidden.x > leastHidden ? step.x : 0, hidden.y > leastHidden ? step.y : 0});
}

// How far the content has to go to fill the view again.
Vector2 ScrollView::Overrun() const {
    if (movement == Movement::Unrestricted) return {};
    const Rect all = ContentInView(), view = Viewport()->LocalRect();
    const auto lacking = [](float low, float high, float from, float to) {
        // With a view from 0 to 100, a content from 20 to 320 gives -20. As ContentInView is at
        // least as large as the view, the two ends do not lack at once.
        if (low > from) return from - low;
        return high < to ? to - high : 0;
    };
    return OnlyFree({lacking(all.x, all.Max().x, view.x, view.Max().x),
                     lacking(all.y, all.Max().y, view.y, view.Max().y)});
}

Vector2 ScrollView::OnlyFree(Vector2 step) const { return {horizontal ? step.x : 0, vertical ? step.y : 0}; }

void ScrollView::Move(Vector2 step) {
    if (step.x == 0 && step.y == 0) return;
    content->SetAnchoredPosition(content->AnchoredPosition() + step);
    valueChanged.Raise(NormalisedPosition());
}

// A pull back can still go on after this, as Glide runs until OnBeginDrag sets `isDragging`.
void ScrollView::OnBeforeDrag(PointerEvent&) { velocity = {}; }

void ScrollView::OnBeginDrag(PointerEvent& event) {
    const std::optional<Vector2> begin = Viewport()->ScreenToLocal(event.position);
    if (!begin || !content) return;
    isDragging = true;
    // A later finger takes over here; drags and the end of the earlier one no longer match and are
    // ignored.
    finger = event.id;
    place = *begin;
    velocity = dragged = {};
}

void ScrollView::OnDrag(PointerEvent& event) {
    const std::optional<Vector2> next = Viewport()->ScreenToLocal(event.position);
    if (!isDragging || event.id != finger || !next || !content) return;
    Vector2 step = OnlyFree(*next - std::exchange(place, *next));
    const Vector2 overrun = Overrun(), room = Viewport()->Size();
    const auto hold = [](float along, float over, float length) {  // the farther out, the harder it pulls
        // The overrun points back to the view, so a negative product means farther out. In a view
        // 100 long, 25 over halves the step, and from 50 on nothing moves.
        return along * over < 0 ? along * std::max(0.0f, 1 - 2 * std::abs(over) / length) : along;
    };
    step = {hold(step.x, overrun.x, room.x), hold(step.y, overrun.y, room.y)};
    dragged += step;
    Move(step);
    // The content is looked at again, as it may be gone once listeners have heard of the step.
    if (movement == Movement::Clamped && content) Move(Overrun());
}

bool ScrollView::HasRoom(Vector2 way) const {
    if (!content) return false;
    const Vector2 hidden = OnlyFree(ContentInView().Size() - Viewport()->Size());
    return (std::abs(way.x) >= std::abs(way.y) ? hidden.x : hidden.y) > leastHidden;
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (event.id != finger) return;
    if (!glides || event.isClick) velocity = {};
    isDragging = false;
}

void ScrollView::OnDisable() {
    isDragging = false;
    velocity = {};
}

void ScrollView::OnLateUpdate() {
    const float seconds = The<Clock>().UnscaledDelta();
    if (!content || seconds <= 0) return;
    if (!isDragging) return Glide(seconds);
    constexpr float memory = 0.05f;  // seconds that a fling looks back on
    // A frame of 0.01 s takes over a fifth of the new speed, one of 0.05 s or more all of it. A
    // finger that rests adds nothing to `dragged`, so the velocity fades before the release.
    velocity = Lerp(velocity, std::exchange(dragged, {}) / seconds, std::min(1.0f, seconds / memory));
}

void ScrollView::Glide(float seconds) {
    velocity = OnlyFree(velocity);
    const Vector2 overrun = Overrun();
    if (velocity.SquaredLength() == 0 && overrun.SquaredLength() == 0) return;
    const auto glide = [&](float& speed, float over) {
        if (over != 0 && movement == Movement::Elastic) {
            const float step = SmoothDamp(0, over, speed, pullTime, seconds);
            // Near the end and slow, it takes the whole rest in one step, so that the overrun ends
            // instead of shrinking for ever.
            if (std::abs(over - step) > 0.1f || std::abs(speed) > slowest) return step;
            speed = 0;
            return over;
        }
        // The power makes the slowing independent of the frame rate: at 0.135 a speed of 1000 is
        // 135 after a second, in however many frames.
        speed *= std::pow(slowing, seconds);
        if (std::abs(speed) < slowest) speed = 0;
        return speed * seconds;
    };
    Vector2 speed = velocity;
    const Vector2 step(glide(speed.x, overrun.x), glide(speed.y, overrun.y));
    velocity = speed;  // before anybody hears of it, as they may change it
    Move(step);
    if (movement != Movement::Clamped || !content) return;
    const Vector2 back = Overrun();
    // Only the direction that ran into an end stops; the other glides on.
    velocity = {back.x == 0 ? velocity.x : 0, back.y == 0 ? velocity.y : 0};
    Move(back);
}

}  // namespace platform
