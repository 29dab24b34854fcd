#pragma once

#include "sticker_sandbox/balloons/Balloon.h"
#include "sticker_sandbox/balloons/ObjectsGrouper.h"
#include "sticker_sandbox/wagons/WagonSticker.h"

namespace Varrow::Tindle {

// Tells tied balloons their places on the arc, and leaves it to them how they get there.
class BalloonGrouper : public ObjectsGrouper {
public:
    void AddObject(Transform& newObject) override;
    void RemoveObject(Transform& objToRemove) override;

    void OnStart() override { wagon = Object().FindBelow<WagonSticker>(); }

protected:
    void SetPosition(Transform& obj, Vector3 position) override;

private:
    void OnBalloonReady(Balloon&) { ArrangeObjects(); }

    Ref<WagonSticker> wagon;

    BOOST_DESCRIBE_CLASS(BalloonGrouper, (ObjectsGrouper), (), (), ())
};

}  // namespace Varrow::Tindle
