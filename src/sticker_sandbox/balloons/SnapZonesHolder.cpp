#include "sticker_sandbox/balloons/SnapZonesHolder.h"

PLATFORM_REGISTER(Varrow::Tindle::SnapZonesHolder)

namespace Varrow::Tindle {

namespace {

struct PresentHolder {
    Ref<SnapZonesHolder> holder;
};

}  // namespace

Ref<SnapZonesHolder> SnapZonesHolder::Instance() { return The<PresentHolder>().holder; }

void SnapZonesHolder::OnWake() {
    if (!Instance()) The<PresentHolder>().holder = this;
}

void SnapZonesHolder::OnDestroy() {
    if (Instance() == this) The<PresentHolder>().holder = nullptr;
}

}  // namespace Varrow::Tindle
