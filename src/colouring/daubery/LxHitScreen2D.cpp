/*
 * Turns finger updates into strokes of paint. HandleFingerUpdate finds or creates the finger's
 * link, moves its trailing point and lets Paint decide by frequency when to hit; RecordAndPaintAt
 * then passes the hit to the base class with the link as owner, so that hits of one stroke belong
 * together. A link is created only by a press or hover inside the painting area, and later updates
 * without one are ignored. A lift or an interruption breaks the joined hits and drops the link.
 */
#include "colouring/daubery/LxHitScreen2D.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::LxHitScreen2D)

namespace Daubery {

void LxHitScreen2D::Link::Clear() {
    Age = 0;
    State = Unset;
    Distance = 0;
    ScreenOld = {};
    History.clear();
}

void LxHitScreen2D::Link::Move(Vector2 screenNew) {
    if (State == Unset) {
        ScreenOld = screenNew;
        State = Placed;
        return;
    }
    const float threshold = std::max(1.5f, 2.5f * LxInputManager::ScaleFactor());
    const float distance = platform::Distance(ScreenOld, screenNew);
    if (distance >= threshold) {
        // The trail stops half a threshold short of the finger, which leaves a direction to read.
        // At a scale factor of 1 the threshold is 2.5, so a finger 10 pixels away pulls the trail
        // by 8.75 and leaves 1.25.
        ScreenOld = MoveTowards(ScreenOld, screenNew, distance - threshold / 2);
        ++State;
    } else if (State == MovedOnce) {
        // MovedOnce must last for a single update even if the finger then rests, since it stands
        // in for the press of a turning brush.
        ++State;
    }
}

void LxHitScreen2D::OnEnable() {
    LxHitScreenBase2D::OnEnable();
    links.clear();
}

void LxHitScreen2D::OnDisable() {
    links.clear();
    // The links that could bring the end are gone, so listeners that heard a start are told here.
    TellEnd();
}

bool LxHitScreen2D::IsOverPaintingArea(Vector2 screenPoint) const {
    const Ref<Camera> camera = platform::Camera::Main();
    if (!camera || !_paintableArea || !_paintableArea->GetSprite()) return false;
    // In the sprite's local space the bounds fit even when the area is turned or scaled.
    const Vector3 local = _paintableArea->Place().PointToLocal(camera->ScreenToWorld(screenPoint));
    const Box area = _paintableArea->GetSprite()->Bounds();
    return local.x >= area.Min().x && local.x <= area.Max().x && local.y >= area.Min().y &&
           local.y <= area.Max().y;
}

void LxHitScreen2D::HandleFingerUpdate(const Finger& finger, bool down, bool up) {
    std::shared_ptr<Link> link = LxInputManager::Link::Find(links, *finger);
    const bool hovers = finger->Index < 0;
    // A press is tested once, but a hover on every update, since it has no press to begin it.
    if (hovers || down) {
        const Vector2 place = finger->ScreenPosition;
        if (LxInputManager::PointOverGui(place, GuiLayers()) || !IsOverPaintingArea(place)) {
            if (link) Connector().BreakHits(link);
            return;
        }
        if (!link) link = LxInputManager::Link::Create(links, finger);
    }
    if (!link) return;

    link->Move(finger->ScreenPosition);
    if (hovers) return RecordAndPaintAt(link, finger->ScreenPosition, link->ScreenOld, true, 0.0f);

    // A brush that turns with its stroke waits for the first move.
    const bool turns = RotateTo() == RotationType::DrawAngle;
    if (turns) down = link->State == Link::MovedOnce;
    if (!turns || link->State >= Link::MovedOnce) {
        if (down && !up) TellStart();
        Paint(link, down, up);
    }
    LxHitScreenBase2D::HandleFingerUpdate(finger, down, up);
}

void LxHitScreen2D::Paint(const std::shared_ptr<Link>& link, bool down, bool up) {
    const Vector2 place = link->Finger->ScreenPosition;
    switch (frequency) {
        case FrequencyType::PixelInterval:
            return PaintSmooth(link, down, interval);
        case FrequencyType::ScaledPixelInterval:
            return PaintSmooth(link, down, interval / LxInputManager::ScaleFactor());
        case FrequencyType::TimeInterval:
            return PaintEveryInterval(link, down);
        case FrequencyType::OnceOnRelease:
            RecordAndPaintAt(link, place, link->ScreenOld, true);
            if (!up) return;
            StoreStates();
            return RecordAndPaintAt(link, place, link->ScreenOld);
        case FrequencyType::OnceOnPress:
            if (!down) return;
            StoreStates();
            return RecordAndPaintAt(link, place, link->ScreenOld);
        case FrequencyType::OnceEveryFrame:
            if (down) StoreStates();
            return RecordAndPaintAt(link, place, link->ScreenOld);
    }
}

void LxHitScreen2D::RecordAndPaintAt(const std::shared_ptr<Link>& link, Vector2 screenNew, Vector2 screenOld,
                                     bool preview, std::optional<float> pressure) {
    link->History.push_back(screenNew);
    PaintAt({.screenPosition = screenNew,
             .screenPositionOld = screenOld,
             .preview = preview,
             .pressure = pressure.value_or(link->Finger->Pressure),
             .owner = link});
}

// Every so many pixels along a smooth way through the finger's last places.
void LxHitScreen2D::PaintSmooth(const std::shared_ptr<Link>& link, bool down, float spacing) {
    const LxInputManager::Finger& finger = *link->Finger;
    // An empty history counts as a start too, because the loop below reads its last point.
    if (down || link->History.empty()) {
        StoreStates();
        RecordAndPaintAt(link, finger.ScreenPosition, link->ScreenOld);
    }
    // Without a positive spacing the inner loop would never end.
    if (spacing <= 0) return;
    const int steps = std::max(1, int(finger.SmoothScreenPositionDelta()));
    Vector2 reached = finger.GetSmoothScreenPosition(0);
    for (int i = 0; i <= steps; ++i) {
        const Vector2 next = finger.GetSmoothScreenPosition(float(i) / float(steps));
        float way = platform::Distance(reached, next);
        // Distance carries the rest over to the next piece and the next update. With a spacing of
        // 10, 4 carried and a way of 25, points fall after 6 and 16, and 9 is carried on.
        while (link->Distance + way >= spacing) {
            const float step = spacing - link->Distance;
            reached = MoveTowards(reached, next, step);
            way -= step;
            link->Distance = 0;
            RecordAndPaintAt(link, reached, link->History.back());
        }
        link->Distance += way;
        reached = next;
    }
}

void LxHitScreen2D::PaintEveryInterval(const std::shared_ptr<Link>& link, bool down) {
    if (down) {
        StoreStates();
        // A full interval makes the press paint at once.
        link->Age = interval;
    }
    link->Age += The<Clock>().Delta();
    if (link->Age < interval) return;
    // Keeping the remainder holds the rhythm: at 1.2 with an interval of 0.5 there is one hit, and
    // 0.2 stays. An interval of 0 hits on every update and must not reach fmod.
    link->Age = interval > 0 ? std::fmod(link->Age, interval) : 0;
    RecordAndPaintAt(link, link->Finger->ScreenPosition, link->ScreenOld);
}

void LxHitScreen2D::HandleFingerUp(const Finger& finger) {
    const std::shared_ptr<Link> link = LxInputManager::Link::Find(links, *finger);
    if (!link) return;
    Connector().BreakHits(link);
    OnFingerUp(*link);
    Forget(finger);
}

// After a lift there is nothing left to break; else the stroke was interrupted.
void LxHitScreen2D::BreakFinger(const Finger& finger) {
    const std::shared_ptr<Link> link = LxInputManager::Link::Find(links, *finger);
    if (!link) return;
    Connector().BreakHits(link);
    Forget(finger);
    // A hover tells no start, and the flag is shared by all fingers, so telling an end for it
    // could cut short the stroke of another finger.
    if (finger->Index >= 0) TellEnd();
}

void LxHitScreen2D::Forget(const Finger& finger) {
    std::erase_if(links, [&](const std::shared_ptr<Link>& link) { return link->Finger == finger; });
}

void LxHitScreen2D::TellStart() {
    if (_fingerEventSent) return;
    _fingerEventSent = true;
    onFingerDown.Raise(true);
}

void LxHitScreen2D::TellEnd() {
    if (!_fingerEventSent) return;
    _fingerEventSent = false;
    onFingerDown.Raise(false);
}

}  // namespace Daubery
