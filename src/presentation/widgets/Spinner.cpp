#include "presentation/widgets/Spinner.h"

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(Fenn::UI::Spinner)

namespace Fenn::UI {

void Spinner::Show() { Object().SetActive(true); }
void Spinner::Hide() { Object().SetActive(false); }

void Spinner::OnEnable() {
    targetTransform->SetRotation({});
    tween = platform::TurnTo(*targetTransform, axis * 360,
                             {.seconds = duration, .ease = ease, .rounds = platform::endless},
                             platform::Turning::Full);
}

void Spinner::OnDisable() { tween.Kill(); }

}  // namespace Fenn::UI
