/*
 * Loads the app's real content and checks that its tables agree with each other: activities with
 * their templates, pictures and texts, and themes with the featured list. Nothing is played; a
 * failure names the activity, key or theme that lacks something.
 */
#include <gtest/gtest.h>

#include "app/catalogue/Catalogues.h"
#include "platform/drawing/Sprite.h"
#include "platform/locales/Locales.h"
#include "support/TestApp.h"

using namespace Olm_Core::EnvCore::Activities;
using namespace Olm_Core::EnvCore::Activities::Catalogues;

namespace {

struct ContentTest : testing::Test {
    // Has to happen before the first load, so it stands in the constructor.
    ContentTest() { app.UseOwnContent(); }
    TestApp app;
};

}  // namespace

TEST_F(ContentTest, EveryActivityHasATemplateAPictureAndItsNames) {
    const auto texts = The<Assets>().Load<TextTable>("TNDLocalisationStringTable");
    const auto activities = The<Assets>().Load<ActivityCatalogue>("Activities-data-Activity")->Items();
    // An empty catalogue would pass the loop below without checking anything.
    EXPECT_GT(activities.Count(), 0);
    for (const auto& activity : activities) {
        const std::string& id = activity->Identificator();
        EXPECT_TRUE(The<Assets>().Identify(activity->Reference())) << id;
        EXPECT_TRUE(The<Assets>().Load<Sprite>(activity->IconReference().RuntimeKey())) << id;
        // The name is stored under the identifier itself, the description under the same with a
        // suffix.
        for (const std::string& key : {id, id + "-description"}) {
            const auto* const languages = texts->Entries().Find(key);
            // An assertion, because the next line follows the pointer.
            ASSERT_TRUE(languages) << key;
            EXPECT_EQ(languages->size(), 2) << key;
        }
    }
}

TEST_F(ContentTest, EveryThemeHasAFeaturedActivity) {
    const auto featured = The<Assets>().Load<ActivityCatalogue>("Activities-featured");
    for (const auto& theme : The<Assets>().Load<TagCatalogue>("Activities-theme")->Items()) {
        const auto isOfTheme = [&](const auto& activity) {
            // Skips empty entries of the featured list before asking the theme for the identifier.
            return activity && theme->GetItem(activity->Identificator()) != nullptr;
        };
        EXPECT_TRUE(featured->Items().Find(isOfTheme)) << theme->TagName();
    }
}
