#include "sticker_sandbox/scene/CameraFollowTarget.h"

PLATFORM_REGISTER(Fenn::Sandbox::CameraFollowTarget)

namespace Fenn::Sandbox {

void CameraFollowTarget::OnStart() {
    const Ref<Stickers::Sticker> sticker = Object().FindBelow<Stickers::Sticker>();
    if (!sticker) return;
    Hear(sticker->OnDrag(),
         [this](Stickers::Sticker& dragged) { controller->FollowTarget(&dragged.Place(), followTime); });
}

}  // namespace Fenn::Sandbox
