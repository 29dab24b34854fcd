/*
 * Fetches the configuration document for a game version and falls back step by step: the backend's
 * answer, the copy saved for that version, the default document. A fetched model is saved whole
 * and unwrapped by GetConfigFromModel, which a derived class supplies, so fresh and saved models
 * take the same path. SerializedRemoteConfigsService adds that step and reads the default from
 * JSON text in an asset. The methods that get, create, update and delete single documents go past
 * the cache and hand their answers to ValueOf, which turns a failure into an empty value.
 */
#pragma once

#include <optional>
#include <vector>

#include <fmt/format.h>

#include "backend/api/records/ConfigRecords.h"
#include "backend/configs/ApiUrlConfigs.h"
#include "backend/configs/DefaultConfigsAsset.h"
#include "backend/configs/IConfigProvider.h"
#include "backend/configs/IRemoteConfigsService.h"
#include "backend/olm_core/IAccountService.h"
#include "backend/olm_core/IApiService.h"
#include "core/json/IDataSerializer.h"
#include "core/storage/ILocalStorageService.h"
#include "platform/base/Log.h"

namespace Olm_Core::EnvCore::RemoteConfigs::Data {

using Fenn::GamingService::Configs::ConfigOverrideDto;
using Fenn::GamingService::Configs::ConfigUpdateModelDto;
using Fenn::GamingService::Configs::CreateConfigRequestDto;

}  // namespace Olm_Core::EnvCore::RemoteConfigs::Data

namespace Olm_Core::EnvCore::Configs {

// Gets documents from the game backend and keeps a copy of the last one for each version. `TModel` is what
// the backend wraps them in.
template <class TConfig, class TModel>
class RemoteConfigsService : public IRemoteConfigsService<TConfig>, public Living {
public:
    using UrlProvider = IConfigProvider<Networking::Data::IConfigsApiUrlConfig>;
    using Document = std::shared_ptr<const TConfig>;
    using Model = std::optional<TModel>;

    // The strings come by value because a coroutine keeps its own copy of such parameters across a
    // wait, where a reference could be left dangling.
    Task<Document> LoadConfigs(std::string gameVersion, CancellationToken token) override {
        const Model remote = co_await TryLoadConfigsFromRemote(gameVersion, std::move(token));
        const Document config = FindConfig(remote);
        // Leaving before Save keeps an earlier copy from being overwritten by an answer that holds
        // no configuration.
        if (!config) co_return LoadKnownConfigs(gameVersion);
        // The whole model is saved, not just the document in it, since LoadKnownConfigs reads a
        // model back and unwraps it again.
        _localStorageService->Save(KeyFor(gameVersion), *remote);
        co_return config;
    }
    // Does not ask the backend, so it needs no waiting. The default is loaded only when the saved
    // copy is missing, unreadable or holds no document.
    Document LoadKnownConfigs(const std::string& gameVersion) override {
        const Document config = FindConfig(TryGetConfigsFromLocal(KeyFor(gameVersion)));
        return config ? config : this->LoadDefaultConfigs();
    }

    // For those who look after the documents. Each gives none when it fails, and logs why.
    Task<Model> GetConfigsByConfigCode(std::string gameCode, std::string configCode,
                                       std::string gameVersion) {
        // The code of the document is a further step in the path; the game version and the client
        // go into the query.
        const std::string url = GetUrlByGameCode(gameCode) + "/" + configCode;
        return ValueOf("get config by code", _apiService->Get<TModel>({{url}, QueryFor(gameVersion)}));
    }
    Task<Model> CreateGameConfig(std::string gameCode, RemoteConfigs::Data::CreateConfigRequestDto config) {
        const ApiRequest request = {.Url = GetUrlByGameCode(gameCode), .IsAuthorized = true};
        return ValueOf("create config", _apiService->Post<TModel>(BodyRequest{request, std::move(config)}));
    }
    Task<Model> UpdateGameConfig(std::string gameCode, std::string configCode, std::string configVersion,
                                 RemoteConfigs::Data::ConfigUpdateModelDto config) {
        // The body takes the second place in the request, so the version of the document is
        // written into the address here, while DeleteGameConfig hands it over as a query.
        const ApiRequest request = {
            .Url = GetUrlByGameCode(gameCode) + "/" + configCode + "?configVersion=" + configVersion,
            .IsAuthorized = true};
        return ValueOf("update config", _apiService->Patch<TModel>(BodyRequest{request, std::move(config)}));
    }
    Task<std::optional<std::string>> DeleteGameConfig(std::string gameCode, std::string configCode,
                                                      std::string configVersion) {
        const ApiRequest request = {.Url = GetUrlByGameCode(gameCode) + "/" + configCode,
                                    .IsAuthorized = true};
        return ValueOf("delete config",
                       _apiService->Delete<std::string>({request, {{"configVersion", configVersion}}}));
    }

protected:
    RemoteConfigsService(Ref<Account::IAccountService> accountService,
                         Ref<Networking::IApiService> apiService,
                         Ref<LocalStorage::ILocalStorageService> localStorageService,
                         Ref<UrlProvider> configsApiUrlProvider)
        : _accountService(std::move(accountService)),
          _apiService(std::move(apiService)),
          _localStorageService(std::move(localStorageService)),
          _configsApiUrlProvider(std::move(configsApiUrlProvider)) {}

    // Called by FindConfig for models from the backend and from the cache alike. A null result
    // makes the caller go on to its next source.
    virtual Document GetConfigFromModel(const TModel& model) const = 0;  // none when it holds none

private:
    using ApiRequest = Networking::ApiRequest;
    template <class T>
    using BodyRequest = Networking::BodyRequest<T>;

    // Version "1.4" is kept under "Configs_1.4", so a copy made for one version is not read for
    // another.
    static std::string KeyFor(const std::string& gameVersion) { return "Configs_" + gameVersion; }
    // Joins two cases, no model and a model without a document, into one null that callers can
    // test.
    Document FindConfig(const Model& model) const { return model ? GetConfigFromModel(*model) : nullptr; }

    // The backend answers with a list, of which the first entry counts. An empty list gives an
    // empty model, which sends LoadConfigs to what is known already.
    Task<Model> TryLoadConfigsFromRemote(std::string gameVersion, CancellationToken token) {
        const auto urls = _configsApiUrlProvider->Current();
        const std::string url = urls ? GetUrlByGameCode(urls->GameCode()) : "";
        const Networking::Result<std::vector<TModel>> models =
            co_await _apiService->Get<std::vector<TModel>>({{url}, QueryFor(gameVersion)}, std::move(token));
        co_return models.Value().empty() ? Model() : models.Value().front();
    }

    // A copy that no longer reads counts as none.
    Model TryGetConfigsFromLocal(const std::string& key) const {
        try {
            return _localStorageService->Load<Model>(key);
        } catch (const std::exception& error) {
            // Only a warning, as the default document can still take the place of the copy.
            Log::Warning(fmt::format("The cached configuration is left aside: {}", error.what()));
            return {};
        }
    }

    // Asks the provider anew on each call, so a change in the configured address is picked up.
    // Nothing is put between address and path: the slash has to be in one of the two. Without a
    // configuration the result is empty.
    std::string GetUrlByGameCode(const std::string& gameCode) const {
        const auto urls = _configsApiUrlProvider->Current();
        if (!urls) return {};
        return urls->ApiUrl() + Fenn::Foundation::StringExtensions::ReplacePlaceholders(
                                    urls->ConfigsPath(), {{"gameCode", gameCode}});
    }
    Fenn::Foundation::TextDictionary QueryFor(const std::string& gameVersion) const {
        return {{"clientId", _accountService->ClientId().ToText()}, {"gameVersion", gameVersion}};
    }

    // Waits for an answer and drops the error after logging it, so callers can tell that a request
    // failed but not why. Both parameters are held by value, as the methods that call this return
    // its task without waiting for it.
    template <class T>
    static Task<std::optional<T>> ValueOf(std::string what, Task<Networking::Result<T>> answer) {
        const Networking::Result<T> result = co_await std::move(answer);
        if (result) co_return result.Value();
        Log::Error(fmt::format("Failed to {}: {}", what, result.Errors().ToString()));
        co_return std::nullopt;
    }

    Ref<Account::IAccountService> _accountService;
    Ref<Networking::IApiService> _apiService;
    Ref<LocalStorage::ILocalStorageService> _localStorageService;
    Ref<UrlProvider> _configsApiUrlProvider;
};

// With the default document in an asset.
template <class TConfig, class TModel>
class SerializedRemoteConfigsService : public RemoteConfigsService<TConfig, TModel> {
    using Base = RemoteConfigsService<TConfig, TModel>;

public:
    // The references are copied into the base. In the initialiser of dataSerializer the inner name
    // means the parameter, not the member that is being filled.
    SerializedRemoteConfigsService(Ref<Account::IAccountService> accountService,
                                   Ref<Networking::IApiService> apiService,
                                   Ref<LocalStorage::ILocalStorageService> localStorageService,
                                   Ref<Converter::IDataSerializer> dataSerializer,
                                   std::shared_ptr<DefaultConfigsAsset> defaultConfigsAsset,
                                   Ref<typename Base::UrlProvider> configsApiUrlProvider)
        : Base(accountService, apiService, localStorageService, configsApiUrlProvider),
          dataSerializer(std::move(dataSerializer)),
          _defaultConfigsAsset(std::move(defaultConfigsAsset)) {}

    // The text has to be a JSON list in the same shape as the backend's answer, even for a single
    // document. With an empty list at(0) throws, as there is nothing left to fall back on.
    typename Base::Document LoadDefaultConfigs() override {
        const std::string& text = _defaultConfigsAsset->jsonAsset->Text();
        return GetConfigFromModel(dataSerializer->Deserialize<std::vector<TModel>>(text).at(0));
    }

protected:
    typename Base::Document GetConfigFromModel(const TModel& model) const override { return model.Data(); }

private:
    Ref<Converter::IDataSerializer> dataSerializer;
    std::shared_ptr<DefaultConfigsAsset> _defaultConfigsAsset;
};

}  // namespace Olm_Core::EnvCore::Configs
