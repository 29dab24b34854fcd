#pragma once

#include <string>

#include "core/resources/IResourceManager.h"
#include "platform/base/Text.h"
#include "platform/loading/AssetReference.h"
#include "platform/services/Container.h"

namespace Olm_Core::ResourceManagement {

// What a consumer loads assets with and gives them back by: one, or all at once. Everybody who has one
// injected gets his own. Most load through the functions below:
//
//     auto kite = co_await LoadAssetAsync<platform::Sprite>(_resourceAccessToken, "menu/kite", Lifetime());
class ResourceAccessToken : public Disposable, public std::enable_shared_from_this<ResourceAccessToken> {
public:
    ResourceAccessToken(Ref<IResourceManager> resourceManager, std::string name)
        : _resourceManager(std::move(resourceManager)), _name(std::move(name)) {}

    template <class T>
    Task<std::shared_ptr<T>> LoadAssetAsync(std::shared_ptr<IManagedResource> managedResource,
                                            CancellationToken cancellationToken = {},
                                            ProgressReporter progress = nullptr) {
        return As<T>(_resourceManager->LoadAssetAsync(std::move(managedResource), shared_from_this(),
                                                      std::string(SimpleName(TypeName(typeid(T)))),
                                                      std::move(cancellationToken), std::move(progress)));
    }

    // Whether something was loaded by this key; `asset` is none when that is no T.
    template <class T>
    bool TryGetLoadedAsset(const IResourceKey& key, std::shared_ptr<T>& asset) {
        const auto loaded = _resourceManager->TryGetLoadedAsset(key, shared_from_this());
        asset = loaded ? std::dynamic_pointer_cast<T>(*loaded) : nullptr;
        return loaded.has_value();
    }

    void ReleaseAsset(const std::shared_ptr<Asset>& asset) {
        _resourceManager->ReleaseAssetByToken(asset.get(), shared_from_this());
    }
    void ReleaseAsset(const IResourceKey& key) {
        _resourceManager->ReleaseAssetByToken(key, shared_from_this());
    }

    // Gives back everything. The token can be used again.
    void Dispose() override { _resourceManager->ReleaseAssetsByToken(shared_from_this()); }

    // Its consumer is gone: what loads still bring is given back at once.
    void Retire() { isRetired = true; }
    bool IsRetired() const { return isRetired; }

    const std::string& ToString() const { return _name; }

private:
    template <class T>
    static Task<std::shared_ptr<T>> As(Task<std::shared_ptr<Asset>> loading) {
        co_return std::dynamic_pointer_cast<T>(co_await std::move(loading));
    }

    Ref<IResourceManager> _resourceManager;
    std::string _name;
    bool isRetired = false;
};

// These throw an `ArgumentError` for a missing token or address.
void Require(const Ref<ResourceAccessToken>& token);
std::shared_ptr<const IResourceKey> KeyOf(const std::string& key);
std::shared_ptr<const IResourceKey> KeyOf(const AssetReference& assetReference);

// What the token has under the key already, or else what `begin` starts to load.
template <class T, class Begin>
Task<std::shared_ptr<T>> LoadOnce(const Ref<ResourceAccessToken>& token, const IResourceKey& key, Begin begin,
                                  CancellationToken cancellationToken, ProgressReporter progress) {
    std::shared_ptr<T> loaded;
    if (token->TryGetLoadedAsset(key, loaded)) return Completed(std::move(loaded));
    return token->template LoadAssetAsync<T>(begin(), std::move(cancellationToken), std::move(progress));
}

// By a text key or an `AssetReference`. What the token has loaded already is there at once.
template <class T, class Address>
    requires std::convertible_to<Address, std::string> || std::same_as<Address, AssetReference>
Task<std::shared_ptr<T>> LoadAssetAsync(const Ref<ResourceAccessToken>& token, const Address& address,
                                        CancellationToken cancellationToken = {},
                                        ProgressReporter progress = nullptr) {
    Require(token);
    const std::shared_ptr<const IResourceKey> key = KeyOf(address);
    const auto begin = [&] {
        return std::make_shared<ManagedResource>(The<KeyedAssets>().Load<T>(address), key);
    };
    return LoadOnce<T>(token, *key, begin, std::move(cancellationToken), std::move(progress));
}

template <class Address>
    requires std::convertible_to<Address, std::string> || std::same_as<Address, AssetReference>
void ReleaseAsset(const Ref<ResourceAccessToken>& token, const Address& address) {
    Require(token);
    token->ReleaseAsset(*KeyOf(address));
}

}  // namespace Olm_Core::ResourceManagement
