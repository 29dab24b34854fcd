#pragma once

#include <vector>

#include "core/resources/ResourceAccessToken.h"
#include "platform/containers/Installer.h"

namespace Olm_Core::ResourceManagement {

// Makes the tokens of one container, and gives back all that they hold when it ends.
class ResourceAccessTokenProvider : public platform::Disposable {
public:
    explicit ResourceAccessTokenProvider(platform::Ref<IResourceManager> resourceManager)
        : _resourceManager(std::move(resourceManager)) {}

    Token GetToken(std::string name);
    void Dispose() override;

private:
    std::vector<Token> _tokens;
    platform::Ref<IResourceManager> _resourceManager;
};

// Both run in every context whose objects load assets, so that what they load ends with it.
class ResourceManagementInstaller : public platform::Installer {
public:
    void InstallBindings(platform::Container& container) override;

private:
    BOOST_DESCRIBE_CLASS(ResourceManagementInstaller, (platform::Installer), (), (), ())
};

class ResourceAccessInstaller : public platform::Installer {
public:
    void InstallBindings(platform::Container& container) override;

private:
    BOOST_DESCRIBE_CLASS(ResourceAccessInstaller, (platform::Installer), (), (), ())
};

}  // namespace Olm_Core::ResourceManagement
