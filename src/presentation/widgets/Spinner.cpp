#include "presentation/widgets/Spinner.h"

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(Fenn::UI::Spinner)

namespace Fenn::UI {

void Spinner::Show() { Object().SetActive(true); }
void Spinner::Hide() { Object().SetActive(false); }

void Spinner::OnEnable() {
    targetTransform->SetRotation({});
    tween = TurnTo(*targetTransform, axis * 360, {.seconds = duration, .ease = ease, .rounds = endless},
                   Turning::Full);
}

void Spinner::OnDisable() { tween.Kill(); }

}  // namespace Fenn::UI
