#include <gmock/gmock.h>

#include "app/activities/ActivityManager.h"
#include "app/catalogue/Catalogues.h"
#include "app/flows/MenuFlow.h"
#include "platform/base/Files.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/locales/Locales.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"
#include "support/RealApp.h"

using namespace Olm_Core::EnvCore::Activities;

namespace {

struct EveryActivityTest : testing::Test, RealApp {
    static auto All() {
        return The<Assets>().Load<Catalogues::TagActivityCatalogue>("Activities-data-Activity")->Items();
    }
    Ref<IActivityManager> Manager() {
        return app.World().Find<ProjectContext>()->GetContainer().Resolve<IActivityManager>();
    }
};

}  // namespace

TEST_F(EveryActivityTest, StartsAndEndsInEachLanguageAndLeavesNothingBehind) {
    WaitForMenu();
    app.World().Find<Varrow::Tindle::Windows::ActivityMenuWindow>()->Object().SetActive(false);
    app.World().Find<Varrow::Tindle::Environment::MenuStage>()->Object().SetActive(false);
    for (const Ref<Locale>& locale : The<Locales>().Available()) {
        The<Locales>().Select(locale);
        for (const auto& activity : All()) {
            SCOPED_TRACE(activity->Identificator() + " in " + locale->Name());
            app.Run(0.5);
            const size_t objects = app.World().CountObjects();
            const auto playing = OutcomeOf(app, Manager()->StartActivity(activity, {}));
            app.Run(2);
            EXPECT_FALSE(playing->Result()) << "It ended by itself.";
            Save(activity->Identificator() + "-" + locale->Code());
            Manager()->StopCurrentActivity();
            app.Run(0.5);
            EXPECT_EQ(app.World().CountObjects(), objects);
        }
    }
}

TEST(VoiceTest, EachLineIsSpokenInEachLanguage) {
    TestApp app;
    app.UseOwnContent();
    for (const auto& file : std::filesystem::recursive_directory_iterator(PackedContent::OwnFolder())) {
        if (file.path().filename() != "lines.json") continue;
        const Json voice = Json::parse(*ReadFile(file.path()));
        for (const auto& [key, texts] : voice["lines"].items())
            for (const Ref<Locale>& locale : The<Locales>().Available()) {
                EXPECT_TRUE(texts.contains(locale->Code())) << file.path() << ": " << key;
                EXPECT_TRUE(exists(file.path().parent_path() / locale->Code() / (key + ".ogg")))
                    << file.path() << ": " << key << " is not spoken in " << locale->Name();
            }
    }
}
