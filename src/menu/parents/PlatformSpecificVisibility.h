#pragma once

namespace Varrow::Tindle::UI {

// Hides its object on some phones. Elsewhere it changes nothing.
class PlatformSpecificVisibility : public Behaviour {
public:
    void OnStart() override;

private:
    bool _hideOnAndroid = false;
    bool _hideOnIOS = false;

    BOOST_DESCRIBE_CLASS(PlatformSpecificVisibility, (Behaviour), (), (), (_hideOnAndroid, _hideOnIOS))
};

}  // namespace Varrow::Tindle::UI
