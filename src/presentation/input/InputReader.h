#pragma once

#include "presentation/input/GestureReader.h"

namespace Fenn::Input {

// The one reader of the whole app. Once awake, it hears everything to its end.
class InputReader : public GestureReader {
public:
    Listeners<> BackPressed() { return Back(); }

    void OnWake() override;

private:
    BOOST_DESCRIBE_CLASS(InputReader, (GestureReader), (), (), ())
};

}  // namespace Fenn::Input

namespace Olm_Core::EnvCore::Input {

// The reader of one activity, which hears while it is enabled. It is patient with small hands.
class InputReader : public Fenn::Input::GestureReader {
public:
    InputReader();

    Listeners<> Return() { return Back(); }
    using GestureReader::EnableInput;

    void OnEnable() override { EnableInput(true); }
    void OnDisable() override { EnableInput(false); }

private:
    BOOST_DESCRIBE_CLASS(InputReader, (Fenn::Input::GestureReader), (EnableInput), (), ())
};

}  // namespace Olm_Core::EnvCore::Input
