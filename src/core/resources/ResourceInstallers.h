#pragma once

#include <vector>

#include "core/resources/ResourceAccessToken.h"
#include "platform/services/Installer.h"

namespace Olm_Core::ResourceManagement {

// Makes the tokens of one container, and gives back all that they hold when it ends.
class ResourceAccessTokenProvider : public Disposable {
public:
    explicit ResourceAccessTokenProvider(Ref<IResourceManager> resourceManager)
        : _resourceManager(std::move(resourceManager)) {}

    Token GetToken(std::string name);
    void Dispose() override;

private:
    std::vector<Token> _tokens;
    Ref<IResourceManager> _resourceManager;
};

// Both run in every context whose objects load assets, so that what they load ends with it.
class ResourceManagementInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    BOOST_DESCRIBE_CLASS(ResourceManagementInstaller, (Installer), (), (), ())
};

class ResourceAccessInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    BOOST_DESCRIBE_CLASS(ResourceAccessInstaller, (Installer), (), (), ())
};

}  // namespace Olm_Core::ResourceManagement
