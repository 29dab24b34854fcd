#pragma once

#include "platform/ui/LayoutGroups.h"

namespace Fenn::UI {

// A row of pages, as long as all of them together, each of which fills the viewport.
class WindowFittingHorizontalLayoutGroup : public HorizontalLayoutGroup {
public:
    void ArrangeHorizontally() override;
    void ArrangeVertically() override;

private:
    void AdjustSize();

    Ref<RectTransform> viewport;

    BOOST_DESCRIBE_CLASS(WindowFittingHorizontalLayoutGroup, (HorizontalLayoutGroup), (), (), (viewport))
};

}  // namespace Fenn::UI
