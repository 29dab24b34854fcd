/*
 * Exercises the small core helpers, from cancellation, reflection and JSON filling to text,
 * versions and timing. The asset tests share Settings and BirdCage, whose descriptions and
 * registration let the helpers find members and base types at run time; Reply does the same for
 * the validator. Tests that need a world, a log or a clock build their own TestApp and run its
 * frames with Step.
 */
#include <gtest/gtest.h>

#include "core/app/ApplicationFocusListener.h"
#include "core/app/DataAssetExtensions.h"
#include "core/app/UpgradeConfig.h"
#include "core/checks/Logger.h"
#include "core/checks/PerformanceTester.h"
#include "core/checks/ReflectionUtils.h"
#include "core/checks/TypeValidator.h"
#include "core/tasks/AsyncExtensions.h"
#include "core/tasks/RoutineUtilities.h"
#include "core/values/Bounds.h"
#include "core/values/CollectionExtensions.h"
#include "core/values/StringExtensions.h"
#include "platform/description/Json.h"
#include "platform/description/Register.h"
#include "platform/tasks/Waits.h"
#include "support/Printers.h"
#include "support/TestApp.h"

using namespace Fenn::Foundation;
using namespace Olm_Core::Utils;

namespace {

// A template, so that the reflection test can search for it by bare name, without the int that
// BirdCage fills in.
template <class T>
struct ICage {
    virtual ~ICage() = default;
};

// The members differ in how they can be reached: described public ones, a described private one,
// one kept out of JSON, and volume, which is missing from the described list and known only
// through its property.
class Settings : public DataAsset {
public:
    int lives = 3;
    std::string colour = "red";
    std::shared_ptr<Settings> inner;
    std::vector<std::shared_ptr<Settings>> others;
    std::string password = "mine";

    float Volume() const { return volume; }
    void SetVolume(float value) { volume = value; }

private:
    int secret = 1;
    float volume = 1;
    BOOST_DESCRIBE_CLASS(Settings, (DataAsset), (lives, colour, inner, others, password), (), (secret))
    friend void Mark(Marks<Settings>& marks) {
        // A JSON name unlike the member's shows which of the two PopulateFromJson matches: it is
        // the member's own.
        marks(&Settings::lives).JsonName("other_name");
        marks(&Settings::password).NotInJson();
        marks.Property<float>("Volume", &Settings::Volume, &Settings::SetVolume);
    }
};
PLATFORM_REGISTER(Settings)

class BirdCage : public Settings, public ICage<int> {
    BOOST_DESCRIBE_CLASS(BirdCage, (Settings), (), (), ())
};
PLATFORM_REGISTER(BirdCage)

struct Reply {
    std::optional<std::string> name;
    std::optional<int> age;
    BOOST_DESCRIBE_CLASS(Reply, (), (name, age), (), ())
    friend void Mark(Marks<Reply>& marks) {
        // May not be null and holds at most 5 characters; age below gives just its type and may
        // stay empty.
        marks(&Reply::name).With(TypeValidatorAttribute(typeid(std::string), false, 5));
        marks(&Reply::age).With(TypeValidatorAttribute(typeid(int)));
    }
};
PLATFORM_REGISTER(Reply)

class Runner : public Behaviour {};

}  // namespace

TEST(AsyncExtensionsTest, LinkedSourcesAndCompletionsFollowTheirToken) {
    TestApp app;
    const CancellationSource parent;
    const CancellationSource linked = AsyncExtensions::CreateLinkedSource(parent);
    const auto waiting = AsyncExtensions::WithCancellation(CompletionSource<int>(), linked.Token()).Result();
    const auto done = AsyncExtensions::WithCancellation(CompletionSource<int>(), linked.Token());
    // Has to come before parent.Cancel(): a result that is already there survives the cancellation
    // of its token.
    done.Complete(4);
    parent.Cancel();
    EXPECT_TRUE(linked.IsCancelled());
    EXPECT_EQ(done.Result().Status(), TaskStatus::Completed);
    EXPECT_TRUE(AsyncExtensions::CreateLinkedSource(parent).IsCancelled());
}

TEST(ReflectionUtilsTest, FindsWhoDerivesFromWhat) {
    // Two, because the search counts the type itself: Settings and BirdCage.
    EXPECT_EQ(ReflectionUtils::GetDerivedTypes<Settings>().size(), 2u);
    const auto cages = ReflectionUtils::GetDerivedTypes("(anonymous namespace).ICage");
    ASSERT_EQ(cages.size(), 1u);
    EXPECT_EQ(cages[0]->SimpleName(), "BirdCage");

    Settings settings;
    settings.inner = std::make_shared<Settings>();
    ReflectionUtils::CleanReferences(&settings, *Registry::Find(typeid(Settings)));
    EXPECT_EQ(settings.inner, nullptr);
    EXPECT_EQ(settings.lives, 3);
}

TEST(DataAssetExtensionsTest, ADocumentFillsPublicMembersByTheirExactNames) {
    Settings settings;
    settings.colour = "blue";
    // Keys match member names, case included: lives takes 5 and not the 9 under its JSON name, and
    // Colour misses colour. Volume goes through its setter, password is shut out by its mark, the
    // empty inner gets a new object, and an unknown key is passed over.
    DataAssetExtensions::PopulateFromJson(
        settings, R"({"lives": 5, "other_name": 9, "Colour": "x", "secret": 7, "Volume": 0.5,
                      "password": "theirs", "inner": {"lives": 6}, "unknown": 1})");
    EXPECT_EQ(settings.lives, 5);
    EXPECT_EQ(settings.colour, "blue");
    EXPECT_EQ(settings.Volume(), 0.5f);
    EXPECT_EQ(settings.password, "mine");
    ASSERT_TRUE(settings.inner);
    EXPECT_EQ(settings.inner->lives, 6);

    const auto inner = settings.inner;
    const auto fill = [&](const char* json) { DataAssetExtensions::PopulateFromJson(settings, json); };
    // The 3 is no list, so the call throws, yet nothing is rolled back: inner keeps its new colour
    // and lives is 8. Whoever catches the error holds a partly filled asset.
    EXPECT_THROW(fill(R"({"inner": {"colour": "green"}, "others": 3, "lives": 8})"), FormatError);
    EXPECT_EQ(settings.inner, inner);  // filled in place
    EXPECT_EQ(inner->colour, "green");
    EXPECT_EQ(settings.lives, 8);
    EXPECT_THROW(fill("[]"), FormatError);
}

TEST(DataAssetExtensionsTest, ADeepCloneSharesNoNestedAsset) {
    const auto settings = std::make_shared<Settings>();
    settings->SetName("game");
    // The pointer says Settings but the object is a BirdCage, so a deep clone has to go by the
    // real type.
    settings->inner = std::make_shared<BirdCage>();
    settings->others = {settings->inner};
    const auto shallow = DataAssetExtensions::Clone(settings, false);
    EXPECT_EQ(shallow->inner, settings->inner);

    const auto deep = DataAssetExtensions::Clone(settings);
    EXPECT_EQ(deep->Name(), "game");
    EXPECT_NE(deep->inner, settings->inner);
    EXPECT_NE(deep->others[0], settings->inner);
    EXPECT_TRUE(std::dynamic_pointer_cast<BirdCage>(deep->inner));
    EXPECT_EQ(DataAssetExtensions::Clone(std::shared_ptr<Settings>()), nullptr);
}

TEST(StringExtensionsTest, DecodesReplacesAndShortens) {
    using namespace StringExtensions;
    EXPECT_EQ(Base64UrlDecode("WmnDqw"), "Zi\xC3\xAB");
    EXPECT_EQ(Base64UrlDecode("Pz8_"), "???");
    // Five characters leave one over after a group of four, too few for a byte. A wrong length is
    // an ArgumentError, a wrong character a FormatError.
    EXPECT_THROW(Base64UrlDecode("abcde"), ArgumentError);
    EXPECT_THROW(Base64UrlDecode("ab!d"), FormatError);

    const TextDictionary values = {{"gameCode", "{g1}"}, {"colour", "blue"}, {"size", "bïg"}};
    // Names without a value, empty braces, a-b and a brace left open stay as written. Of two
    // opening braces the inner one starts the placeholder, so {{colour} becomes {blue.
    EXPECT_EQ(ReplacePlaceholders("/Games/{gameCode}/{userId}/{}{a-b}{{colour}{", values),
              "/Games/{g1}/{userId}/{}{a-b}{blue{");
    EXPECT_EQ(Truncate("ëbcdëf", 4), "ëbcd...(omit 2 characters)");
    EXPECT_EQ(Truncate("abcd", 4), "abcd");
    EXPECT_EQ(DictionaryExtensions::ToKeyValueStringMaskKeys({{"colour", "blue"}, {"size", "bïg"}}, 512,
                                                             {"colour"}),
              "colour: ****\nsize: bïg\n");
}

TEST(TypeValidatorTest, TellsTheFirstFault) {
    const auto fault = [](const Reply& reply) {
        std::string error;
        EXPECT_EQ(TypeValidator::Validate(reply, error), error.empty());
        return error;
    };
    // Five characters but eight bytes, so the limit of 5 counts characters.
    EXPECT_EQ(fault({"Zoëëë", {}}), "");
    EXPECT_EQ(fault({"Zoëëëë", 4}), "Property name length should be between 0 and 5.");
    EXPECT_EQ(fault({}), "Property name should not be null.");
    std::string error;
    EXPECT_FALSE(TypeValidator::Validate(std::shared_ptr<Reply>(), error));
    EXPECT_TRUE(TypeValidator::Validate(5, error));
}

TEST(UpgradeConfigTest, VersionsComeFromTheGamesSettings) {
    const Json json = ParseJson(R"({"android": {"min_version": "1.2", "store_link": null}})");
    const auto configs = AppVersion::UpgradeConfigs::PopulateFrom(&json);
    EXPECT_EQ(configs.androidConfig.GetMinVersion().ToString(), "1.2");
    // A part left out ranks below a zero, so 1.2 comes before 1.2.0.
    EXPECT_LT(configs.androidConfig.GetMinVersion(), *AppVersion::Version::Parse("1.2.0"));
    EXPECT_EQ(AppVersion::UpgradeConfig{.MinVersion = "new"}.GetMinVersion().ToString(), "0.0.0");
    for (const char* odd : {"", "1", "1.-2", "1.2.3.4.5", "1.2x"})
        EXPECT_FALSE(AppVersion::Version::Parse(odd));
    const Json wrong = ParseJson(R"({"ios": []})");
    EXPECT_THROW(AppVersion::UpgradeConfigs::PopulateFrom(&wrong), FormatError);
}

TEST(SceneUtilitiesTest, FocusAndLowMemoryReachTheApp) {
    TestApp app;
    int changes = 0;
    // A gain adds 10 and a loss 1, so the final 2 means two losses, one from each listener, and no
    // gain.
    ApplicationFocusListener::OnFocusChanged().Add([&](bool hasFocus) { changes += hasFocus ? 10 : 1; });
    for (const char* name : {"a", "b"}) app.World().Make(name)->AddComponent<ApplicationFocusListener>();
    app.Step();
    The<Notices>().SetFocused(true);  // it was before
    The<Notices>().SetFocused(false);
    EXPECT_EQ(changes, 2);
    The<Notices>().TellLowMemory();
    EXPECT_TRUE(app.HasLogged("LOW MEMORY"));
    EXPECT_TRUE(app.HasLogged("Virtual Memory Usage: "));
}

TEST(SceneUtilitiesTest, AnActionWaitsForTheEndOfItsFrame) {
    TestApp app;
    const auto runner = app.World().Make("runner")->AddComponent<Runner>();
    int calls = 0;
    RoutineUtilities::RunAtEndOfFrame(*runner, [&] { ++calls; });
    EXPECT_EQ(calls, 0);
    app.Step();
    EXPECT_EQ(calls, 1);
    RoutineUtilities::RunAtEndOfFrame(*runner, [&] { ++calls; });
    // Switched off before the frame is over, so the waiting action is dropped and calls stays at
    // 1.
    runner->Object().SetActive(false);
    app.Step();
    EXPECT_EQ(calls, 1);
}

TEST(SmallToolsTest, DoWhatTheySay) {
    // Top is the larger y. The point is clamped to 5 and -2, while z passes unchanged.
    const Bounds bounds = {.Left = -5, .Right = 5, .Top = 2, .Bottom = -2};
    EXPECT_EQ(bounds.GetBoundedPosition(Vector3(7, -3, 1)), Vector3(5, -2, 1));
    EXPECT_EQ(PointListExtensions::LastPoint(std::vector<Vector3>()), Vector3());

    TestApp app;
    Olm_Core::Logging::Logger("Queue").Warning("late");
    EXPECT_EQ(app.Lines().back().text, "Queue: late");

    PerformanceTester tester("Packing");
    tester.StartTest();
    // Sleep takes seconds, and the test's clock moves by exactly that, hence 250 ms.
    The<Clock>().Sleep(0.25);
    tester.EndTest();
    EXPECT_TRUE(app.Lines().back().text.starts_with("Packing took: 250 ms, Memory used: "));
}
