/*
 * Hands balloons their places through Balloon's own movement instead of setting their transforms.
 * Each added balloon is also listened to, and when it reports ready the whole group is arranged
 * again. Objects without a balloon are grouped but never positioned here.
 */
#include "sticker_sandbox/wagons/BalloonGrouper.h"

PLATFORM_REGISTER(Varrow::Tindle::BalloonGrouper)

namespace Varrow::Tindle {

void BalloonGrouper::AddObject(Transform& newObject) {
    ObjectsGrouper::AddObject(newObject);
    const Ref<Balloon> balloon = newObject.Object().FindBelow<Balloon>();
    if (!balloon) return;
    // Removing first keeps a balloon that is added twice from being heard twice.
    balloon->OnReady().Remove(this, &BalloonGrouper::OnBalloonReady);
    balloon->OnReady().Add(this, &BalloonGrouper::OnBalloonReady);
}

void BalloonGrouper::RemoveObject(Transform& objToRemove) {
    ObjectsGrouper::RemoveObject(objToRemove);
    if (const Ref<Balloon> balloon = objToRemove.Object().FindBelow<Balloon>())
        balloon->OnReady().Remove(this, &BalloonGrouper::OnBalloonReady);
}

void BalloonGrouper::SetPosition(Transform& obj, Vector3 position) {
    using Reposition = Balloon::MovementBehavior::Reposition;
    const bool isPulled = wagon && wagon->IsDragged();
    if (const Ref<Balloon> balloon = obj.Object().FindBelow<Balloon>())
        balloon->Movement().UpdatePosition(position, isPulled ? Reposition::Later : Reposition::Now);
}

}  // namespace Varrow::Tindle
