#include <gtest/gtest.h>

#include "backend/http/HttpErrors.h"
#include "menu/settings/ProjectSettingsManager.h"
#include "support/Outcome.h"

using namespace Fenn::Foundation::Storage;
using Fenn::Networking::ConnectionError;
using Varrow::Tindle::Settings::ProjectSettings;
using Varrow::Tindle::Settings::ProjectSettingsManager;

namespace {

// A backend that has one document, or no connection.
struct Documents : Fenn::GamingService::ConfigsService {
    Documents() : ConfigsService(nullptr, nullptr, nullptr) {}
    Task<Fenn::GamingService::Configs::GameConfigModelDto> GetConfigsByConfigCode(
        std::string code, std::string version) override {
        EXPECT_EQ(code + " " + version, "game 1.0.1");
        if (!document) throw ConnectionError("offline");
        co_return {.Data = *document};
    }
    std::optional<Json> document;
};

struct ProjectSettingsTest : testing::Test {
    ProjectSettingsTest() {
        The<Varrow::Tindle::Configs::DeploymentSettings>().ApiUrl = "https://here";
        settings->gamingServiceSettings = std::make_shared<Fenn::GameService::GamingServiceSettings>();
    }

    Task<> Update() {
        return std::make_shared<ProjectSettingsManager>(settings, storage, documents, quietMoment)
            ->InitializeAsync();
    }
    void Update(const char* document) {
        documents->document = ParseJson(document);
        OutcomeOf(app, Update());
    }
    std::string Cached() { return storage->Load<std::string>(StorageType::Preferences, "cachedConfigJson"); }
    std::string MinVersion() { return settings->upgradeConfigs.iOSConfig.MinVersion; }

    TestApp app;
    std::shared_ptr<EnvironmentPrefixProvider> prefix = std::make_shared<EnvironmentPrefixProvider>();
    std::shared_ptr<Fenn::Foundation::SharedGUIDManager> guids =
        std::make_shared<Fenn::Foundation::SharedGUIDManager>();
    std::shared_ptr<StorageManager> storage = std::make_shared<StorageManager>(prefix, guids);
    std::shared_ptr<Documents> documents = std::make_shared<Documents>();
    std::shared_ptr<ProjectSettings> settings = std::make_shared<ProjectSettings>();
    std::shared_ptr<Varrow::Tindle::Services::QuietMoment> quietMoment =
        std::make_shared<Varrow::Tindle::Services::QuietMoment>();
};

}  // namespace

TEST_F(ProjectSettingsTest, ADocumentChangesWhatItNamesExactly) {
    Update(R"({"SessionResetDuration": 60, "sessionresetduration": 5, "targetFramerate": 1, "unknown": [],
               "IsScreenLocked": false, "isScreenLocked": true,
               "gamingServiceSettings": {"gameCode": "other"}, "networkSettings": {"MaxRetryDelay": 7},
               "upgrade": {"ios": {"min_version": "2.0.0"}}})");
    EXPECT_EQ(settings->SessionResetDuration(), 60);
    EXPECT_EQ(settings->TargetFrameRate(), 30);
    EXPECT_TRUE(settings->IsScreenLocked());
    EXPECT_EQ(settings->gamingServiceSettings->gameCode, "other");
    EXPECT_EQ(settings->gamingServiceSettings->apiUrl, "https://here");
    EXPECT_EQ(settings->networkSettings->MaxRetryDelay, 7);
    EXPECT_EQ(MinVersion(), "2.0.0");

    Update(R"({"gamingServiceSettings": {"apiUrl": ""}})");
    EXPECT_EQ(settings->gamingServiceSettings->apiUrl, "https://here");
    EXPECT_EQ(settings->gamingServiceSettings->gameCode, "other");
    EXPECT_EQ(MinVersion(), "0.0.0");
}

TEST_F(ProjectSettingsTest, AnOlderDocumentIsKeptButChangesNothing) {
    Update(R"({"VersionNumber": 3, "ContactUsURL": "new"})");
    Update(R"({"deep": [{"VersionNumber": 2}], "VersionNumber": 9, "ContactUsURL": "old"})");
    EXPECT_EQ(settings->ContactUsURL(), "new");
    EXPECT_NE(Cached().find("old"), std::string::npos);
    EXPECT_TRUE(app.HasLogged("Local version is newer than server version. Fetch aborted."));
}

TEST_F(ProjectSettingsTest, WithoutAConnectionTheLastDocumentServes) {
    FailureOf<ConnectionError>(app, Update());
    Update(R"({"ContactUsURL": "known"})");
    settings->SetContactUsURL("");
    documents->document.reset();
    OutcomeOf(app, Update());
    EXPECT_EQ(settings->ContactUsURL(), "known");
    EXPECT_TRUE(app.HasLogged("Using cached configuration due to connection error."));
}

TEST_F(ProjectSettingsTest, WhatCannotBeReadChangesNothing) {
    Update(R"({"ContactUsURL": "good"})");
    documents->document = ParseJson(R"({"ContactUsURL": "half", "SessionResetDuration": "long"})");
    FailureOf<FormatError>(app, Update());
    EXPECT_EQ(settings->ContactUsURL(), "good");

    const std::string before = Cached();
    documents->document = Json();
    app.Expect("Exception while fetching config from server: ");
    FailureOf<FormatError>(app, Update());
    EXPECT_EQ(Cached(), before);
}
