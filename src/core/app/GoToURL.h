#pragma once

#include <string>

#include "platform/objects/Behaviour.h"

namespace Fenn::Foundation {

// Opens an address outside the app; for a button in the scene.
class GoToURL : public Behaviour {
public:
    void Go();

private:
    std::string url;

    BOOST_DESCRIBE_CLASS(GoToURL, (Behaviour), (Go), (), (url))
};

}  // namespace Fenn::Foundation
