/*
 * Checks the catalogues of activities and the records of what was played against a small set of
 * content. The fixture writes three activities, two themes and a project template as JSON, and the
 * installer in that template fills the container from which the tests create providers and
 * trackers. The trackers keep their history in the preferences, so a test proves that something
 * was saved by creating a second tracker and asking it. Another test feeds the featured list from
 * a configuration that it changes by hand.
 */
#include <gtest/gtest.h>

#include "app/catalogue/ActivityCatalogueProvider.h"
#include "app/catalogue/CatalogueInstaller.h"
#include "app/catalogue/FeaturedActivityCatalogueProvider.h"
#include "app/catalogue/PlayedNewActivitiesTracker.h"
#include "app/catalogue/RecentlyPlayedActivityTracker.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "support/Outcome.h"
#include "support/TestApp.h"

using namespace Varrow::Tindle::Activities;
using namespace Olm_Core::EnvCore::Activities;
using namespace Olm_Core::EnvCore::Activities::Catalogues;
using Olm_Core::Converter::DefaultJsonSerializer;
using testing::ElementsAre;

namespace {

class CatalogueTest : public testing::Test {
protected:
    // Activity a belongs to beach and train, b only to train, and c to no theme; the lookups below
    // rest on that. Content comes first, then the project that refers to it, and the serializer
    // and storage are bound before any test creates a tracker.
    CatalogueTest() {
        for (const char* const id : {"a", "b", "c"})
            app.Put(fmt::format("{}.data", id),
                    fmt::format(R"({{"$type": "ActivityData", "_identificator": "{}"}})", id));
        // The items are a raw JSON array naming the data of single activities.
        const auto put = [this](const std::string& tag, const std::string& items) {
            app.Put(tag + ".data", fmt::format(R"({{"$type": "TagActivityCatalogue", "_tagName": "{}",
                "_items": {}}})",
                                               tag, items));
        };
        put("Activity", R"(["a", "b", "c"])");
        put("beach", R"(["a"])");
        put("train", R"(["a", "b"])");
        // A level higher than the tags: its items are whole catalogues, which is how a search by
        // "theme" reaches beach and train.
        app.Put("theme.data",
                R"({"$type": "TagCatalogue", "_catalogueName": "theme", "_items": ["beach", "train"]})");
        app.Put("project.template", R"({"name": "Project", "components": [
            {"$type": "ProjectContext", "installers": ["."]},
            {"$type": "CatalogueInstaller", "_allActivitiesCatalogue": "Activity",
             "_allCategoriesCatalogue": ["beach", "train"], "_allTagCatalogues": ["theme"]}]})");
        container = &app.Copy("project")->Find<ProjectContext>()->GetContainer();
        container->Bind<DefaultJsonSerializer, Olm_Core::Converter::IDataSerializer>().Instance(
            std::make_shared<DefaultJsonSerializer>());
        container->Bind<Olm_Core::LocalStorage::PreferencesStorageService,
                        Olm_Core::LocalStorage::ILocalStorageService>();
    }

    // GetActivity answers null for an unknown identifier, so only a, b and c may be asked for
    // here.
    const IActivityInfo& Activity(const std::string& id) {
        return *container->Resolve<ActivityInfoProvider>()->GetActivity(id);
    }

    TestApp app;
    // Points into the project context in the app's world and owns nothing.
    Container* container = nullptr;
};

using Featured = Varrow::Tindle::Configs::MainMenu::FeaturedCategoryConfig;

struct FeaturedSection : Olm_Core::EnvCore::Configs::IConfigProvider<Featured> {
    std::shared_ptr<const Featured> Current() const override { return section; }
    Listeners<std::shared_ptr<const Featured>> OnUpdated() override { return Listeners(updated); }
    Task<> WaitUntilInitialized() override { return {}; }

    // Stays null until a test fills it, and that is a case of its own: no section at all, as
    // opposed to one without activities.
    std::shared_ptr<Featured> section;
    Signal<std::shared_ptr<const Featured>> updated;
};

}  // namespace

TEST_F(CatalogueTest, ActivitiesAndTheirTagsAreFoundFromBothSides) {
    const auto catalogues = container->Create<ActivityCatalogueProvider>();
    // With two matches the single lookup gives the first in the order of the theme's items, so
    // beach and not train.
    EXPECT_EQ(catalogues->GetActivityCatalogueByTag("a", "theme"), "beach");
    EXPECT_THAT(catalogues->GetActivityCataloguesByTag("a", "theme"), ElementsAre("beach", "train"));
    std::string theme = "old";
    EXPECT_FALSE(catalogues->TryGetActivityCatalogueByTag("c", "theme", theme));
    // A failed lookup also clears the text passed in; the old value does not survive.
    EXPECT_EQ(theme, "");
    EXPECT_EQ(catalogues->GetActivitiesByTags("theme", "train").Count(), 2);
    // Tags are compared with their case, so "Train" finds nothing.
    EXPECT_EQ(catalogues->GetActivitiesByTags("theme", "Train").Count(), 0);

    // An unknown tag name is logged and gives an empty text, not an exception. The identifier "A"
    // below fares alike, with null as the answer.
    app.Expect("No Tag found for tagName mechanics");
    EXPECT_EQ(catalogues->GetActivityCatalogueByTag("a", "mechanics"), "");
    app.Expect("No Activity found for identifier A");
    EXPECT_EQ(container->Resolve<ActivityInfoProvider>()->GetActivity("A"), nullptr);
}

TEST_F(CatalogueTest, WhatHasBeenPlayedIsRememberedTheLatestFirst) {
    const auto tracker = container->Create<RecentlyPlayedActivityTracker>();
    // The second b moves to the front instead of being listed twice: b a, then c b a, then b c a.
    for (const char* const id : {"a", "b", "c", "b"}) tracker->TrackActivity(Activity(id));
    // A new tracker knows nothing of the first except what was stored.
    const auto next = container->Create<RecentlyPlayedActivityTracker>();
    EXPECT_THAT(next->RecentlyPlayedActivitiesIds(), ElementsAre("b", "c", "a"));
    // Compares addresses: the tracker must give the very object of the provider, not an equal one.
    EXPECT_EQ(next->GetRecentlyPlayedActivities()[0].get(), &Activity("b"));
}

TEST_F(CatalogueTest, OnlyTheLastEightArePlayedRecently) {
    // Written before the tracker exists, as if left by an earlier run. The identifiers belong to
    // no activity here and are kept all the same.
    The<Preferences>().SetText("RecentlyPlayedData",
                               R"({"RecentlyPlayedActivityIds": ["1", "2", "3", "4", "5", "6", "7", "8"]})");
    const auto tracker = container->Create<RecentlyPlayedActivityTracker>();
    tracker->TrackActivity(Activity("a"));
    // The ninth entry pushes out the oldest, "8".
    EXPECT_THAT(tracker->RecentlyPlayedActivitiesIds(), ElementsAre("a", "1", "2", "3", "4", "5", "6", "7"));
}

TEST_F(CatalogueTest, HistoryThatDoesNotReadBeginsAnew) {
    // Three ways to be unreadable: JSON that breaks off, a list where an object belongs, and a
    // number where the list belongs.
    for (const char* const text : {"{\"Recent", "[1]", R"({"RecentlyPlayedActivityIds": 3})"}) {
        The<Preferences>().SetText("RecentlyPlayedData", text);
        const auto tracker = container->Create<RecentlyPlayedActivityTracker>();
        EXPECT_THAT(tracker->RecentlyPlayedActivitiesIds(), ElementsAre()) << text;
        // After a bad text the tracker must still be able to save, so the next one reads a proper
        // history again.
        tracker->TrackActivity(Activity("a"));
        EXPECT_THAT(container->Create<RecentlyPlayedActivityTracker>()->RecentlyPlayedActivitiesIds(),
                    ElementsAre("a"));
    }
    // The other tracker has its own entry in the preferences and has to get over a bad one in the
    // same way.
    The<Preferences>().SetText("PlayedNewActivitiesData", "?");
    const auto gifts = container->Create<PlayedNewActivitiesTracker>();
    EXPECT_FALSE(gifts->IsPlayed(Activity("a")));
    gifts->TrackActivity(Activity("a"));
    EXPECT_TRUE(container->Create<PlayedNewActivitiesTracker>()->IsPlayed(Activity("a")));
}

TEST_F(CatalogueTest, AFeaturedListIsTakenAsItStandsOrNotAtAll) {
    const auto config = std::make_shared<FeaturedSection>();
    // The container holds this same object, so changes to its section below reach the provider
    // without another binding.
    container->Bind<FeaturedSection, Olm_Core::EnvCore::Configs::IConfigProvider<Featured>>().Instance(
        config);
    const auto provider = container->Create<FeaturedActivityCatalogueProvider>();
    // Without a section the answer is no, and no message is announced for it; an empty section
    // also gives no, but with a message.
    EXPECT_FALSE(provider->TryCollectFeatureActivities());

    config->section = std::make_shared<Featured>();
    app.Expect("No activities available");
    EXPECT_FALSE(provider->TryCollectFeatureActivities());
    config->section->Activities = {"b", "a"};
    EXPECT_TRUE(provider->TryCollectFeatureActivities());
    // The order of the configuration is kept: b comes first although the catalogue has a first.
    EXPECT_EQ(provider->FeaturedActivities()[0].get(), &Activity("b"));
    // One unknown identifier spoils the whole list, even though a is known. Two messages come of
    // it, the first being the one an unknown identifier also gives in the lookup test.
    config->section->Activities = {"a", "x"};
    app.Expect("No Activity found for identifier x");
    app.Expect("Couldn't find activity info for x");
    EXPECT_FALSE(provider->TryCollectFeatureActivities());
}
