#pragma once

#include "platform/base/Errors.h"
#include "platform/base/Text.h"
#include "platform/description/Services.h"
#include "platform/objects/Behaviour.h"

// What helps to build scenes and does nothing while the app runs.

namespace Olm_Core::Utils {

// A mark for a field that must hold something that implements an interface.
class ImplementsAttribute {
public:
    explicit ImplementsAttribute(const Contract* interfaceType) {
        if (!interfaceType) throw ArgumentError("interfaceType is missing.");
        if (!interfaceType->isInterface)
            throw ArgumentError(TypeName(*interfaceType->type) + " is not an interface.");
        InterfaceType = interfaceType->type;
    }

    const std::type_info* InterfaceType;
};

class AutoTemplateUnpack : public Behaviour {
    BOOST_DESCRIBE_CLASS(AutoTemplateUnpack, (Behaviour), (), (), ())
};

}  // namespace Olm_Core::Utils

namespace Fenn::Foundation {

class PreventPositionUpdates : public Behaviour {
    BOOST_DESCRIBE_CLASS(PreventPositionUpdates, (Behaviour), (), (), ())
};

// A free label for an object, set in the scene.
class CustomTagManager : public Behaviour {
public:
    const std::string& Tag() const { return customTag; }

private:
    std::string customTag;

    BOOST_DESCRIBE_CLASS(CustomTagManager, (Behaviour), (), (), (customTag))
};

}  // namespace Fenn::Foundation
