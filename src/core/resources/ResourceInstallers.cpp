/*
 * Binds the resource manager and hands out access tokens by container. Each injected token is made
 * by the provider, which remembers it until its own Dispose and then gives back what was loaded
 * through it.
 */
#include "core/resources/ResourceInstallers.h"

#include "core/resources/ResourceManager.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::ResourceManagement::ResourceManagementInstaller)
PLATFORM_REGISTER(Olm_Core::ResourceManagement::ResourceAccessInstaller)

namespace Olm_Core::ResourceManagement {

Token ResourceAccessTokenProvider::GetToken(std::string name) {
    return _tokens.emplace_back(std::make_shared<ResourceAccessToken>(_resourceManager, std::move(name)));
}

void ResourceAccessTokenProvider::Dispose() {
    Log::Info("Disposing ResourceAccessTokenProvider");
    // All tokens are retired before the first is disposed. A load that ends from now on is then
    // released by the resource manager, not recorded under a token that has been emptied.
    for (const Token& token : _tokens) token->Retire();
    for (const Token& token : _tokens) {
        Log::Info("Disposing ResourceAccessToken: " + token->ToString());
        token->Dispose();
    }
    _tokens.clear();
}

void ResourceManagementInstaller::InstallBindings(Container& container) {
    container.Bind<ResourceManager, IResourceManager>();
}

void ResourceAccessInstaller::InstallBindings(Container& container) {
    container.BindInterfacesAndSelf<ResourceAccessTokenProvider>();
    // The name tells consumers apart in the log: a member `_token` requested by `Menu` gives
    // "Menu::_token". The container is captured by reference and must outlive this binding.
    container.Bind<ResourceAccessToken>().From([&container](const Request& request) {
        return container.Resolve<ResourceAccessTokenProvider>()->GetToken(request.RequesterName() +
                                                                          "::" + request.member);
    });
}

}  // namespace Olm_Core::ResourceManagement
