#pragma once

#include "activities/letters/LetterButton.h"

namespace Varrow::Tindle::Tracing::Letter {

// The buttons of many letters, on pages: each child is one. The page of the letter that is traced comes into
// view, and a child can leaf on.
class LetterPages : public Behaviour {
public:
    void OnWake() override;
    void OnStart() override { Show(shown); }
    void ShowNext();  // behind the last page comes the first

private:
    void Show(size_t page);

    size_t shown = 0;

    BOOST_DESCRIBE_CLASS(LetterPages, (Behaviour), (ShowNext), (), ())
};

}  // namespace Varrow::Tindle::Tracing::Letter
