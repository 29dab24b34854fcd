#pragma once

#include <string>
#include <vector>

#include "platform/locales/LocalisedReference.h"
#include "platform/objects/Component.h"

namespace platform {

class Locale;

// Fills the label beside it with a text of the selected locale, and anew at every change of the language. A
// label is any component of the object with a method `SetText`.
class LocalisedLabel : public Component {
public:
    const LocalisedText& GetText() const { return text; }
    void SetText(LocalisedText newText);

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    void Fill();
    void OnLocaleChanged(Ref<Locale>) { Fill(); }

    LocalisedText text;

    BOOST_DESCRIBE_CLASS(LocalisedLabel, (Component), (), (), (text))
};

}  // namespace platform
