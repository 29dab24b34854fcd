#pragma once

#include "app/catalogue/ILocale.h"
#include "platform/loading/AssetReference.h"

namespace Olm_Core::EnvCore::Activities {

class IHaveIdentificator {
public:
    virtual ~IHaveIdentificator() = default;
    virtual const std::string& Identificator() const = 0;
};

// What the menu shows of an activity, and what it takes to start it.
class IActivityInfo : public IHaveIdentificator {
public:
    virtual const std::string& Reference() const = 0;  // the key of its template or scene
    virtual const AssetReference& IconReference() const = 0;
    virtual const ILocale& NameLocale() const = 0;
    virtual const ILocale& DescriptionLocale() const = 0;
};

}  // namespace Olm_Core::EnvCore::Activities
