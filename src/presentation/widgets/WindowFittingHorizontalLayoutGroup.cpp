#include "presentation/widgets/WindowFittingHorizontalLayoutGroup.h"

#include <algorithm>

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::UI::WindowFittingHorizontalLayoutGroup)

namespace Fenn::UI {

void WindowFittingHorizontalLayoutGroup::ArrangeHorizontally() {
    HorizontalLayoutGroup::ArrangeHorizontally();
    AdjustSize();
}

void WindowFittingHorizontalLayoutGroup::ArrangeVertically() {
    HorizontalLayoutGroup::ArrangeVertically();
    AdjustSize();
}

void WindowFittingHorizontalLayoutGroup::AdjustSize() {
    if (!viewport) return;
    const Vector2 page = viewport->Size();
    const auto pages = std::ranges::count_if(Object().Children(), &SceneObject::IsSwitchedOn);
    Rectangle().SetSizeDelta({page.x * float(pages), page.y});
}

}  // namespace Fenn::UI
