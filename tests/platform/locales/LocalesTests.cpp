/*
 * Checks how a language is chosen, how texts and assets are looked up in it, and what a change of
 * language does. A fixture builds a TestApp with a system language and launch options, then puts
 * the settings and two tables into it. The tests reach the locales through The<Locales>() and
 * compare texts, log entries or references before and after Select(). A load needs a step before
 * its result can be read, which Listen() sees to.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/locales/Locales.h"
#include "platform/locales/LocalisedLabel.h"
#include "support/TestApp.h"

using testing::ElementsAre;

namespace {

class Sign : public Component {
public:
    void SetText(std::string text) { shown.push_back(std::move(text)); }
    std::vector<std::string> shown;
    BOOST_DESCRIBE_CLASS(Sign, (Component), (SetText), (), ())
};
PLATFORM_REGISTER(Sign)

// An app that speaks three languages.
struct Polyglot {
    explicit Polyglot(const std::string& language = "de_AT", std::vector<std::string> options = {})
        : app([&] {
              Facts facts;
              facts.systemLanguageCode = language;
              facts.launchArguments = std::move(options);
              return facts;
          }()) {
        // The order counts: "fr" stands first, and is what remains when neither the option nor the
        // system language fits.
        app.Put("Locales.data", R"({"$type": "LocaleSettings", "locales": [
            {"code": "fr"}, {"code": "en"}, {"code": "de", "fallbacks": ["en"]}],
            "texts": ["Texts"], "assets": ["Voices"]})");
        app.Put("Texts.data", R"({"$type": "TextTable", "texts": {
            "Hi": {"en": "Hello {0}, {1}", "de": "Hallo {0}, {1}"}, "Bye": {"en": "Goodbye"}}})");
        app.Put("Voices.data", R"({"$type": "AssetTable", "assets": {
            "Hi": {"en": "hello", "de": "hallo"}, "Bye": {"en": "goodbye"}}})");
        for (const char* voice : {"hello", "hallo", "goodbye"}) app.Put(std::string(voice) + ".text", voice);
    }
    Locales& locales() { return The<Locales>(); }
    // A load that finds no asset also ends as Succeeded, with an empty result, so "nothing" means
    // that the table has no entry for the language.
    std::string Listen(const AssetHandle<TextAsset>& handle) {
        app.Step();
        EXPECT_EQ(handle.Status(), LoadStatus::Succeeded);
        return handle.Result() ? handle.Result()->Text() : "nothing";
    }

    TestApp app;
};

struct LocalesTest : testing::Test, Polyglot {};

}  // namespace

TEST_F(LocalesTest, TheFirstLocaleFitsTheOptionThenTheSystem) {
    EXPECT_EQ(locales().Selected()->Code(), "de");
    EXPECT_EQ(locales().Available().size(), 3u);
    // The<Locales>() names no app, so this one quits before the next is built. The two below are
    // temporaries, each gone at the end of its statement.
    app.Quit();
    EXPECT_EQ(Polyglot("en", {"--locale=fr"}).locales().Selected()->Code(), "fr");
    EXPECT_EQ(Polyglot("xx").locales().Selected()->Code(), "fr");
}

TEST_F(LocalesTest, TextsFallBackAndFinallyShowTheirKey) {
    const std::vector<std::string> one = {"Pip"};
    // The one argument fills {0}; {1} has none and stays as it is written.
    EXPECT_EQ(locales().Text("Texts", "Hi", one), "Hallo Pip, {1}");
    EXPECT_EQ(locales().Text("Texts", TableEntry(TableEntry::IdOf("Bye"))), "Goodbye");
    EXPECT_EQ(locales().Text("Texts", "Nothing"), "Nothing");
    EXPECT_TRUE(app.HasLogged("Texts has no text 'Nothing'"));
    EXPECT_TRUE(locales().FindTextTable("Texts")->Has("Bye"));
    EXPECT_FALSE(locales().FindTextTable("Texts")->Has("Nothing"));
}

TEST_F(LocalesTest, LabelsFollowTheLanguageAtOnce) {
    app.Put("park.scene", R"({"objects": [{"name": "Sign", "components": [
        {"$type": "Sign"}, {"$type": "LocalisedLabel", "text": "Texts/Bye"}]}]})");
    app.Put("Texts.data", R"({"$type": "TextTable", "texts": {"Bye": {"en": "Goodbye", "de": "Tschüss"}}})");
    app.Open("park");
    std::string heard;
    // When a listener runs, Text() must already answer in the new language.
    locales().SelectedChanged().Add([&](Ref<Locale>) { heard = locales().Text("Texts", "Bye"); });
    locales().Select(locales().Find("en"));
    EXPECT_EQ(heard, "Goodbye");
    // The sign keeps each text it is given, so this also proves that the label set it just once
    // per language, without a step after Select().
    EXPECT_THAT(app.Find("Sign")->Find<Sign>()->shown, ElementsAre("Tschüss", "Goodbye"));
}

TEST_F(LocalesTest, ATableHoldsItsAssetsUntilTheLanguageChanges) {
    const LocalisedReference hello{"Voices", "Hi"}, goodbye{"Voices", "Bye"};
    EXPECT_EQ(locales().FindAssetTable("Voices")->Find("Hi")->RuntimeKey(), Guid::FromName("hallo").ToText());
    const auto hallo = hello.Load<TextAsset>();
    EXPECT_EQ(hallo, hello.Load<TextAsset>());
    EXPECT_EQ(Listen(hallo), "hallo");
    EXPECT_EQ(Listen(goodbye.Load<TextAsset>()), "nothing");  // assets do not fall back

    hallo.Acquire();
    locales().Select(locales().Find("en"));
    // The table dropped its own reference in Select(); the one from Acquire() is left.
    EXPECT_EQ(hallo.References(), 1);
    hallo.Release();
    EXPECT_EQ(Listen(hello.Load<TextAsset>()), "hello");
    EXPECT_EQ(Listen(goodbye.Load<TextAsset>()), "goodbye");
    locales().FindAssetTable("Voices")->Release("Hi");
    // A second release of the same key does nothing: of the loads for "hello" and "goodbye", one
    // stays held.
    locales().FindAssetTable("Voices")->Release("Hi");
    EXPECT_EQ(The<KeyedAssets>().HeldLoads().size(), 1u);
    locales().ReleaseAssets();
    EXPECT_TRUE(The<KeyedAssets>().HeldLoads().empty());
}
