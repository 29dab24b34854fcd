#pragma once

#include <string_view>

#include "app/services/QuietMoment.h"
#include "backend/api/ConfigsService.h"
#include "core/storage/StorageManager.h"
#include "menu/settings/ProjectSettings.h"

namespace Varrow::Tindle::Settings {

class IProjectSettingsManager {
public:
    virtual ~IProjectSettingsManager() = default;
    virtual Task<> InitializeAsync() = 0;
};

// Has the settings changed by the backend's "game" document; without a connection, by the last one that came.
class ProjectSettingsManager : public IProjectSettingsManager, public Living {
public:
    static constexpr const char* ConfigCode = "game";
    static constexpr const char* ConfigCacheKey = "cachedConfigJson";

    ProjectSettingsManager(Ref<ProjectSettings> projectSettings,
                           Ref<Fenn::Foundation::Storage::IStorageManager> storageManager,
                           Ref<Fenn::GamingService::IConfigsService> configService,
                           Ref<Services::QuietMoment> quietMoment);

    // The document counts from the next quiet moment on; one that cannot be read changes nothing.
    Task<> InitializeAsync() override;

    void TakeLastDocument();  // if there is one

    // The first one in the order of the text, however deep it stands; 0 when there is none.
    static int32_t ReadVersionNumber(std::string_view json);

private:
    Task<std::string> Fetch();
    Task<std::string> FetchOrRemember();
    std::string LastDocument() const;
    void Take(const std::string& json);
    void Apply(const std::string& json);

    Ref<ProjectSettings> projectSettings;
    Ref<Fenn::GamingService::IConfigsService> configService;
    Ref<Fenn::Foundation::Storage::IStorageManager> storageManager;
    Ref<Services::QuietMoment> quietMoment;
};

}  // namespace Varrow::Tindle::Settings
