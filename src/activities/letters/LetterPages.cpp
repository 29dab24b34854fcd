/*
 * Keeps one child active as the visible page and turns to the page of whichever letter button
 * lights up.
 */
#include "activities/letters/LetterPages.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::LetterPages)

namespace Varrow::Tindle::Tracing::Letter {

void LetterPages::OnWake() {
    // The page index is captured by value, so each listener keeps its own.
    for (size_t page = 0; page < Object().Children().size(); ++page)
        for (const auto& button : Object().Children()[page]->FindAllBelow<LetterButton>())
            Hear(button->OnLit(), [this, page] { Show(page); });
}

// With 3 pages, page 2 leads to (2 + 1) % 3 = 0. There must be a child, as the count is the
// divisor.
void LetterPages::ShowNext() { Show((shown + 1) % Object().Children().size()); }

void LetterPages::Show(size_t page) {
    shown = page;
    for (size_t i = 0; i < Object().Children().size(); ++i) Object().Children()[i]->SetActive(i == page);
}

}  // namespace Varrow::Tindle::Tracing::Letter
