#include "presentation/widgets/InfiniteScroll.h"

#include <algorithm>
#include <cmath>

#include "platform/description/Register.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(Fenn::UI::EndlessScroll)
PLATFORM_REGISTER(Fenn::UI::InfiniteScrollRect)
PLATFORM_REGISTER(Olm_Core::Templates::UI::InfiniteScroll)

namespace Fenn::UI {

static constexpr float maxScrollSpeedOnWrap = 3000;  // units a second
static constexpr int copiesOfEachChild = 2;          // reach half a set and a view to either side

static float WorldWidth(const RectTransform& rectangle) {
    const auto corners = rectangle.WorldCorners();
    return corners[2].x - corners[0].x;
}

EndlessScroll::EndlessScroll()
    : duplicateContentChild([](SceneObject& child, int, SceneObject& content) {
          The<World>().Copy(child, {.parent = &content});
      }) {}

void EndlessScroll::OnWake() { scrollRect = Object().Find<ScrollView>(); }

void EndlessScroll::OnEnable() {
    originalMovementType = scrollRect->GetMovement();
    scrollRect->SetMovement(ScrollView::Movement::Unrestricted);
    HearWhileEnabled(scrollRect->ValueChanged(), &EndlessScroll::WrapContent);
}

void EndlessScroll::OnDisable() {
    if (scrollRect) scrollRect->SetMovement(originalMovementType);
}

void EndlessScroll::DuplicateChildrenToFillRemainingScrollSpace() {
    const RectTransform& content = *scrollRect->Content();
    const RectTransform& view = dynamic_cast<const RectTransform&>(scrollRect->Place());
    originalContentWidth = 0;
    if (WorldWidth(content) <= WorldWidth(view)) return scrollRect->SetMovement(originalMovementType);
    const float width = content.Size().x;
    originalContentXPos = content.LocalPosition().x;
    DuplicateChildren(copiesOfEachChild);
    originalContentWidth = width;
}

void EndlessScroll::DuplicateChildren(int times) {
    if (!duplicateContentChild) return;
    SceneObject& content = scrollRect->Content()->Object();
    const auto originals = content.Children();
    for (; times > 0; --times)
        for (size_t i = 0; i < originals.size(); ++i) duplicateContentChild(*originals[i], int(i), content);
}

void EndlessScroll::WrapContent(Vector2) {
    const int times = GetNumTimesToWrapContent();
    if (!scrollRect->IsHorizontal() || times == 0) return;
    RectTransform& content = *scrollRect->Content();
    Vector3 place = content.LocalPosition();
    place.x += originalContentWidth * float(times);
    content.SetLocalPosition(place);

    const Vector2 velocity = scrollRect->Velocity();
    scrollRect->SetVelocity(
        {std::clamp(velocity.x, -maxScrollSpeedOnWrap, maxScrollSpeedOnWrap), velocity.y});
}

int EndlessScroll::GetNumTimesToWrapContent() const {
    if (originalContentWidth == 0) return 0;
    const float away = scrollRect->Content()->LocalPosition().x - originalContentXPos;
    if (std::abs(away) <= originalContentWidth / 2) return 0;
    return away > 0 ? -1 : 1;
}

void InfiniteScrollRect::OnEnable() {
    EndlessScroll::OnEnable();
    DuplicateChildrenToFillRemainingScrollSpace();
}

}  // namespace Fenn::UI
