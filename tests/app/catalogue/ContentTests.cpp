#include <gtest/gtest.h>

#include "app/activities/DeprecatedActivity.h"
#include "app/catalogue/Catalogues.h"
#include "platform/drawing/Sprite.h"
#include "platform/locales/Locales.h"
#include "platform/motion/Animator.h"
#include "support/Fingers.h"
#include "support/Outcome.h"
#include "support/Pictures.h"

using namespace Olm_Core::EnvCore::Activities;
using namespace Olm_Core::EnvCore::Activities::Catalogues;

namespace {

struct ContentTest : testing::Test {
    ContentTest() { app.UseOwnContent(); }
    TestApp app;
};

}  // namespace

TEST_F(ContentTest, EveryActivityHasATemplateAPictureAndItsNames) {
    const auto texts = The<Assets>().Load<TextTable>("TNDLocalisationStringTable");
    const auto activities = The<Assets>().Load<ActivityCatalogue>("Activities-data-Activity")->Items();
    EXPECT_GT(activities.Count(), 0);
    for (const auto& activity : activities) {
        const std::string& id = activity->Identificator();
        EXPECT_TRUE(The<Assets>().Identify(activity->Reference())) << id;
        EXPECT_TRUE(The<Assets>().Load<Sprite>(activity->IconReference().RuntimeKey())) << id;
        for (const std::string& key : {id, id + "-description"}) {
            const auto* const languages = texts->Entries().Find(key);
            ASSERT_TRUE(languages) << key;
            EXPECT_EQ(languages->size(), 2) << key;
        }
    }
}

TEST_F(ContentTest, EveryThemeHasAFeaturedActivity) {
    const auto featured = The<Assets>().Load<ActivityCatalogue>("Activities-featured");
    for (const auto& theme : The<Assets>().Load<TagCatalogue>("Activities-theme")->Items()) {
        const auto isOfTheme = [&](const auto& activity) {
            return activity && theme->GetItem(activity->Identificator()) != nullptr;
        };
        EXPECT_TRUE(featured->Items().Find(isOfTheme)) << theme->TagName();
    }
}

TEST_F(ContentTest, OnTheFarmFriendsHopWhenTheyAreTouchedAndTheHouseLeadsOut) {
    struct Counter : Varrow::Tindle::LegacySupport::Activities::IDeprecatedActivityRoundCounter {
        int32_t Rounds() const override { return 1; }
        void Increment() override {}
    };
    Container project("Project");
    project.Bind<Counter, Varrow::Tindle::LegacySupport::Activities::IDeprecatedActivityRoundCounter>()
        .Instance(std::make_shared<Counter>());
    const Ref<SceneObject> events = app.Copy("EventSystem");
    const auto farm = The<Assets>().Load<Template>("activities/radodarezo_sample/activity");
    const Ref<SceneObject> object = project.Copy(farm->Root());
    const Ref<Activity> activity = object->Find<Activity>();
    Detach(activity->Boot({}));
    const Task<ActivityResult> end = activity->WaitForCompletion();
    app.Run(0.2);

    Fingers fingers(app);
    fingers.Press("Cow's Place");
    app.Run(0.4);
    EXPECT_TRUE(app.Find("Farm/Cow's Place/Cow")->Find<Animator>()->CurrentState(2).IsCalled("Hop"));
    Picture::OfScreen().Save("hop");
    fingers.Lift();
    app.Step();

    EXPECT_FALSE(end.IsDone());
    fingers.Tap("Exit");
    EXPECT_EQ(OutcomeOf(app, end).finishReason, ActivityFinishReason::Exited);
    object->Destroy();
    app.Step();
}
