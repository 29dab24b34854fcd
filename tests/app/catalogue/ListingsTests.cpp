/*
 * Packs small sets of source files and checks what the packer makes of the listing that lies
 * beside each activity. The fixture writes the files all packs share, and each test adds
 * activities with PutActivity and then packs. One test loads the packed result through the asset
 * system, one reads the packed catalogue as text, and one looks at the faults reported for a wrong
 * listing.
 */
#include <gtest/gtest.h>

#include "app/catalogue/ActivityCatalogueProvider.h"
#include "app/catalogue/Catalogues.h"
#include "backend/progress/GameDataConfig.h"
#include "platform/base/Files.h"
#include "platform/locales/Locales.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"

using namespace platform;
using namespace Olm_Core::EnvCore::Activities::Catalogues;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class ListingsTest : public testing::Test {
protected:
    // These are the tables that listings refer to or add to: a theme, a mechanic or a skill in a
    // listing is a name from GameDataConfig. Two locales are declared, and the names in the
    // listings come in both.
    ListingsTest() {
        content.Put("folder.json", R"({"address": "path"})");
        content.Put("Locales.json",
                    R"({"$type": "LocaleSettings", "locales": [{"code": "en"}, {"code": "de"}],
            "texts": ["TNDLocalisationStringTable"]})");
        for (const char* const table : {"TNDLocalisationStringTable", "GameDataStringTable"})
            content.Put(std::string(table) + ".json",
                        R"({"$type": "TextTable", "texts": {"Done": {"en": "Done", "de": "Fertig"}}})");
        content.Put("DefaultConfigsDocument.text.json", R"([{"data": {}}])");
        content.Put("GameDataConfig.json", R"({"$type": "GameDataConfig",
            "ActivityTypes": [{"Name": "puzzle"}, {"Name": "runner"}], "SkillTypes": [{"Name": "Thinking"}],
            "Themes": [{"Name": "beach"}, {"Name": "train"}]})");
    }

    // Gives an activity the three files it needs: a template, a picture and the listing, which is
    // passed as raw JSON so that a test can leave out or misspell what it likes.
    void PutActivity(const std::string& id, const std::string& listing) {
        const std::string folder = "activities/" + id + "/";
        content.Put(folder + "activity.template.json", R"({"name": "Activity"})");
        content.PutPicture(folder + "icon.svg");
        content.Put(folder + "listing.json", listing);
    }

    // Keeps the order of the catalogue, which the comparisons below depend on.
    static std::vector<std::string> IdsOf(const std::string& catalogue) {
        std::vector<std::string> ids;
        for (const auto& activity : The<Assets>().Load<ActivityCatalogue>(catalogue)->Items())
            ids.push_back(activity->Identificator());
        return ids;
    }

    TestApp app;
    PackedContent content;
};

}  // namespace

TEST_F(ListingsTest, TheListingsOfTwoActivitiesFillAllTables) {
    PutActivity("beach_puzzle", R"({"theme": "beach", "mechanics": "puzzle", "skills": ["Thinking"],
        "featured": true, "name": {"en": "Castle", "de": "Burg"},
        "parentsName": {"en": "Beach puzzles", "de": "Strandpuzzles"}})");
    // Has no skills, no featured mark and no name for parents, so it shows what a listing may
    // omit.
    PutActivity("beach_second", R"({"theme": "beach", "mechanics": "puzzle", "status": "new",
        "name": {"en": "Boat", "de": "Boot"}})");
    // The runtime path points at the output of the pack, so packing comes first and loading last.
    content.Pack();
    The<KeyedAssets>().SetRuntimePath(content.Output());

    EXPECT_THAT(IdsOf("Activities-data-Activity"), ElementsAre("beach_puzzle", "beach_second"));
    EXPECT_THAT(IdsOf("Activities-theme-beach"), ElementsAre("beach_puzzle", "beach_second"));
    // No activity has this theme, and its catalogue still exists and loads as an empty one.
    EXPECT_THAT(IdsOf("Activities-theme-train"), ElementsAre());
    EXPECT_THAT(IdsOf("Activities-mechanics-puzzle"), ElementsAre("beach_puzzle", "beach_second"));
    EXPECT_THAT(IdsOf("Activities-status-new"), ElementsAre("beach_second"));
    EXPECT_THAT(IdsOf("Activities-featured"), ElementsAre("beach_puzzle"));
    // All three statuses are there, although the listings use only "new".
    EXPECT_EQ(The<Assets>().Load<TagCatalogue>("Activities-status")->Items().Count(), 3);
    EXPECT_THAT(The<Assets>().Load<TextAsset>("DefaultConfigsDocument")->Text(), HasSubstr("beach_puzzle"));

    const auto activity = The<Assets>().Load<ActivityCatalogue>("Activities-data-Activity")->Items()[1];
    // The second item is the boat, shown in English.
    EXPECT_EQ(activity->NameLocale().GetLocalizedString(), "Boat");

    // Both are one activity for the parents.
    const auto config = The<Assets>().Load<Fenn::GameData::GameDataConfig>("GameDataConfig");
    // Theme 0 is beach. Its two puzzles are merged into a single entry, and the size is asserted
    // because the lines below read entry 0.
    ASSERT_EQ(config->Themes[0].Activities.size(), 1);
    EXPECT_EQ(config->Themes[0].Activities[0].Type, "puzzle");
    EXPECT_THAT(config->Themes[0].Activities[0].Skills, ElementsAre("Thinking"));
    const auto texts = The<Assets>().Load<TextTable>("GameDataStringTable");
    // The configuration holds a key, and the text behind it is in another table. It is the
    // parents' name from the first listing; the second has none.
    EXPECT_EQ(texts->Text(config->Themes[0].Activities[0].Name), "Beach puzzles");
}

TEST_F(ListingsTest, ThePackedMenuNeedsNoBundleOfAnActivity) {
    PutActivity("beach_puzzle",
                R"({"theme": "beach", "mechanics": "puzzle", "name": {"en": "a", "de": "b"}})");
    // Marks the activity's folder as remote, so its template goes to the server while the menu
    // still needs its icon and data.
    content.Put("activities/beach_puzzle/folder.json", R"({"remote": true})");
    content.Pack("http://localhost/content");
    const auto own = ReadFile(content.Output() / "catalogue.json").value();
    EXPECT_THAT(own, HasSubstr("activities/beach_puzzle/icon"));
    EXPECT_THAT(own, HasSubstr("activities/beach_puzzle/data"));
    // The local catalogue must not mention the template itself, or the menu would depend on a
    // bundle that may not have been fetched yet.
    EXPECT_THAT(own, testing::Not(HasSubstr("activities/beach_puzzle/activity")));
}

TEST_F(ListingsTest, AWrongListingTellsWhatItMeansToSay) {
    PutActivity("beach_puzzle",
                R"({"theme": "beech", "mechanics": "puzzle", "name": {"en": "a", "de": "b"}})");
    // Returns the faults for inspection. Others may be among them; the test asks only for this
    // one, which names the file, the wrong word and the nearest known theme.
    const packer::Report report = content.TryToPack();
    EXPECT_THAT(report.faults,
                testing::Contains("activities/beach_puzzle/listing.json: there is no theme 'beech'; did you "
                                  "mean 'beach'?"));
}
