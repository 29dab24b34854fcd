#pragma once

#include "backend/auth/GamingServicesFactory.h"

namespace Varrow::Tindle::Services {

class IAuthorizationStatusProvider {
public:
    virtual ~IAuthorizationStatusProvider() = default;
    virtual bool IsAuthorised() const = 0;
    virtual bool IsAuthorisedAsRealAccount() const = 0;  // not as an anonymous one
};

class AuthorizationStatusProvider : public IAuthorizationStatusProvider {
public:
    explicit AuthorizationStatusProvider(Ref<Fenn::GamingService::GamingServicesFactory> factory)
        : _gamingServicesFactory(std::move(factory)) {}

    bool IsAuthorised() const override { return _gamingServicesFactory->IsAuthorised(); }
    bool IsAuthorisedAsRealAccount() const override {
        return _gamingServicesFactory->IsAuthorisedAsRealAccount();
    }

private:
    Ref<Fenn::GamingService::GamingServicesFactory> _gamingServicesFactory;
};

}  // namespace Varrow::Tindle::Services
