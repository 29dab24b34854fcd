/*
 * Pushes a localised text into the components of its object that can show one. While in service it
 * listens for changes of the locale, and each path ends in Fill, which looks the text up anew.
 */
#include "platform/locales/LocalisedLabel.h"

#include "platform/description/Register.h"
#include "platform/locales/Locales.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::LocalisedLabel)

namespace platform {

void LocalisedLabel::SetText(LocalisedText newText) {
    text = std::move(newText);
    // Out of service the text is only stored; EnterService shows it later.
    if (IsInService()) Fill();
}

void LocalisedLabel::EnterService() {
    The<Locales>().SelectedChanged().Add(this, &LocalisedLabel::OnLocaleChanged);
    Fill();
}

void LocalisedLabel::LeaveService() {
    The<Locales>().SelectedChanged().Remove(this, &LocalisedLabel::OnLocaleChanged);
}

void LocalisedLabel::Fill() {
    if (text.IsEmpty()) return;
    for (const auto& component : Object().Components()) {
        const Type* const type = component->Kind().FindType();
        const Method* const method = type ? type->FindMethod("SetText") : nullptr;
        // The call passes an untyped pointer, so the method must take exactly one std::string.
        if (!method || method->parameters.size() != 1 || *method->parameters[0]->type != typeid(std::string))
            continue;
        std::string shown = text.Text();
        void* const argument = &shown;
        // dynamic_cast to void* yields the address of the complete object, not of its Component
        // part.
        method->Call(dynamic_cast<void*>(component.get()), {const_cast<void**>(&argument), 1});
    }
}

}  // namespace platform
