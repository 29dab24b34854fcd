/*
 * Fetches the settings document, or falls back to the stored one, and applies it to the shared
 * settings if its version is not too low. InitializeAsync goes through FetchOrRemember, the quiet
 * moment and Take; TakeLastDocument goes straight to Take with the stored text. Both paths
 * therefore pass the same version check.
 */
#include "menu/settings/ProjectSettingsManager.h"

#include "backend/http/HttpErrors.h"
#include "core/app/DataAssetExtensions.h"
#include "platform/description/Records.h"

namespace Varrow::Tindle::Settings {

using namespace Fenn::Foundation::DataAssetExtensions;
using Fenn::Foundation::AppVersion::UpgradeConfigs;
using Fenn::Foundation::Storage::IStorageManager;
using Fenn::Foundation::Storage::StorageType;
using Fenn::GamingService::IConfigsService;

ProjectSettingsManager::ProjectSettingsManager(Ref<ProjectSettings> settings, Ref<IStorageManager> storage,
                                               Ref<IConfigsService> configs,
                                               Ref<Services::QuietMoment> moment)
    : projectSettings(std::move(settings)),
      configService(std::move(configs)),
      storageManager(std::move(storage)),
      quietMoment(std::move(moment)) {
    // The key is registered here, before the other methods load or save under it.
    constexpr bool enforceUniqueness = true;
    storageManager->RegisterKeys<std::string>(StorageType::Preferences, enforceUniqueness, {ConfigCacheKey});
}

Task<> ProjectSettingsManager::InitializeAsync() {
    const std::string json = co_await FetchOrRemember();
    co_await quietMoment->Wait();
    Take(json);
}

std::string ProjectSettingsManager::LastDocument() const {
    return storageManager->Load<std::string>(StorageType::Preferences, ConfigCacheKey);
}

void ProjectSettingsManager::TakeLastDocument() {
    // An empty text means that nothing is stored. This path does not wait for a quiet moment, so
    // the settings change during the call.
    if (const std::string json = LastDocument(); !json.empty()) Take(json);
}

void ProjectSettingsManager::Take(const std::string& json) {
    // An equal version is applied again. With local version 3, a document with 2 is refused and
    // one with 3 is taken; one without a number counts as 0 and is refused too.
    if (ReadVersionNumber(json) < projectSettings->VersionNumber())
        Log::Warning("Local version is newer than server version. Fetch aborted.");
    else
        Apply(json);
}

Task<std::string> ProjectSettingsManager::FetchOrRemember() {
    try {
        co_return co_await Fetch();
    } catch (const Fenn::Networking::ConnectionError&) {
        std::string json = LastDocument();
        // With nothing stored, the caller gets the connection error itself and can tell it from
        // other failures.
        if (json.empty()) throw;
        Log::Warning("Using cached configuration due to connection error.");
        co_return json;
    } catch (const std::exception& error) {
        // Other failures do not fall back to the stored document; they are logged and passed on.
        Log::Error(fmt::format("Exception while fetching config from server: {}", error.what()));
        throw;
    }
}

Task<std::string> ProjectSettingsManager::Fetch() {
    const auto config =
        co_await configService->GetConfigsByConfigCode(ConfigCode, ProjectSettings::FixedRemoteConfigVersion);
    // Checked before saving, so an answer that is no object leaves the stored document as it was.
    if (!config.Data.is_object()) throw FormatError("The answer has no settings.");
    std::string json = WriteJson(config.Data);
    // Saved before its version is compared, which is why Take has to check a remembered document
    // as well.
    storageManager->Save(StorageType::Preferences, ConfigCacheKey, json);
    co_return json;
}

// Works on a clone and assigns it to the shared settings in the last step. If reading any part
// throws, that assignment is not reached.
void ProjectSettingsManager::Apply(const std::string& json) {
    const std::shared_ptr<ProjectSettings> changed =
        Clone(std::static_pointer_cast<ProjectSettings>(projectSettings->shared_from_this()));
    const Json document = PopulateFromJson(*changed, json);
    // Gives a pointer into document, or null for a missing name, so its results are good only
    // while document lives.
    const auto find = [&](const char* name) {
        const auto member = document.find(name);
        return member == document.end() ? nullptr : &*member;
    };
    changed->upgradeConfigs = UpgradeConfigs::PopulateFrom(find("upgrade"));
    if (const Json* isLocked = find("isScreenLocked"))
        changed->SetIsScreenLocked(FromJson<bool>(*isLocked, DefaultRules()));
    // Comes after the reading: addresses the document set are kept, those still empty are filled,
    // and the deployment's credentials replace whatever was read.
    changed->CompleteWith(The<Configs::DeploymentSettings>());
    *projectSettings = *changed;
}

// Searches depth first, going into a value before looking at its later siblings: {"A":
// {"VersionNumber": 4}, "VersionNumber": 7} gives 4. The result points into json, which must
// outlive it.
static const Json* FindFirst(const Json& json, std::string_view name) {
    for (const auto& [key, value] : json.items()) {
        // Array elements come with their index as key, so names are compared in objects only.
        if (json.is_object() && key == name) return &value;
        if (!value.is_structured()) continue;
        if (const Json* found = FindFirst(value, name)) return found;
    }
    return nullptr;
}

int32_t ProjectSettingsManager::ReadVersionNumber(std::string_view json) {
    const Json document = ParseJson(json);
    const Json* const number = FindFirst(document, "VersionNumber");
    return number ? FromJson<int32_t>(*number, DefaultRules()) : 0;
}

}  // namespace Varrow::Tindle::Settings
