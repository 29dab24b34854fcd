#pragma once

#include "platform/drawing/SpriteRenderer.h"

namespace Fenn::EndlessRunner {

// A layer whose picture moves and comes back on the other side.
class SpriteUVScroll : public Behaviour {
public:
    void Scroll(float value);

    void OnStart() override { rend = Object().Find<SpriteRenderer>(); }

private:
    float scrollSpeedU = 0.1f;  // widths of the picture for a unit of the scroll
    float scrollSpeedV = 0.1f;  // heights

    Vector2 offset;
    Ref<SpriteRenderer> rend;

    BOOST_DESCRIBE_CLASS(SpriteUVScroll, (Behaviour), (), (), (scrollSpeedU, scrollSpeedV))
};

// A layer that moves to the left, and begins anew at its start.
class ObjectScroll : public Behaviour {
public:
    void Scroll(float value);

    void OnStart() override { pos = Place().LocalPosition(); }

private:
    float scrollSpeed = 0.1f;  // units for a unit of the scroll
    float startX = 0;          // in its parent
    float resetX = 0;

    Vector3 pos;

    BOOST_DESCRIBE_CLASS(ObjectScroll, (Behaviour), (), (), (scrollSpeed, startX, resetX))
};

// Moves all layers below it.
class LevelScroll : public Behaviour {
public:
    void StartScroll() { isEnabled = true; }
    void StopScroll() { isEnabled = false; }

    void OnStart() override;
    void OnUpdate() override;

private:
    float scrollSpeed = 1;  // units a second

    bool isEnabled = false;
    std::vector<Ref<SpriteUVScroll>> sprites;
    std::vector<Ref<ObjectScroll>> objects;

    BOOST_DESCRIBE_CLASS(LevelScroll, (Behaviour), (StartScroll, StopScroll), (), (scrollSpeed))
};

}  // namespace Fenn::EndlessRunner
