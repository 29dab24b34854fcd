#pragma once

#include <string>

#include "platform/objects/Behaviour.h"

namespace Fenn::Foundation {

// Opens an address outside the app; for a button in the scene.
class GoToURL : public platform::Behaviour {
public:
    void Go();

private:
    std::string url;

    BOOST_DESCRIBE_CLASS(GoToURL, (platform::Behaviour), (Go), (), (url))
};

}  // namespace Fenn::Foundation
