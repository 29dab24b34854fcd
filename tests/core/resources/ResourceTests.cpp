/*
 * Loads templates, sprites and sound clips through access tokens and checks that each reference
 * taken is given back. The fixture opens a scene whose Shelf is injected with two tokens; the
 * tests load with them by key, reference or localised reference, and References() counts what the
 * shared KeyedAssets still holds. Most cases therefore end by disposing a token or releasing an
 * asset and expecting a count of zero. The last test stands apart and turns an AssetReference into
 * JSON and back.
 */
#include <gtest/gtest.h>

#include "core/json/DefaultJsonSerializer.h"
#include "core/resources/AssetLoading.h"
#include "core/resources/AssetReferenceJsonConverter.h"
#include "core/resources/LocalizedResources.h"
#include "core/resources/ResourceInstallers.h"
#include "platform/description/Register.h"
#include "platform/drawing/Sprite.h"
#include "platform/locales/Locales.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/VorbisWriter.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"

using namespace Olm_Core::ResourceManagement;
using namespace Olm_Core::ResourceManagement::LocalizationSupport;

namespace {

class Shelf : public Behaviour {
public:
    // Two fields of one type let a test compare tokens and hold the same asset twice. The field's
    // name is also part of the token's text, as in "Shelf::toys".
    Service<ResourceAccessToken> toys;
    Service<ResourceAccessToken> sounds;

    BOOST_DESCRIBE_CLASS(Shelf, (Behaviour), (toys, sounds), (), ())
};
PLATFORM_REGISTER(Shelf)

class ResourceTest : public testing::Test {
protected:
    // The templates are stored before the scene opens, and the scene carries both installers that
    // the Shelf needs for its tokens. Each test gets a new app and so starts with nothing loaded.
    ResourceTest() {
        app.Put("kite.template", R"({"name": "kite"})");
        app.Put("ball.template", R"({"name": "ball"})");
        app.Put("room.scene", R"({"objects": [{"name": "Room", "components": [
            {"$type": "SceneContext", "installers": ["Room#ResourceManagementInstaller", "Room#ResourceAccessInstaller"]},
            {"$type": "ResourceManagementInstaller"}, {"$type": "ResourceAccessInstaller"}, {"$type": "Shelf"}]}]})");
        app.Open("room");
        shelf = app.World().Find<Shelf>();
    }

    // Starts a load and waits for its end, so a failed load throws here; tests that need a load
    // still under way call LoadAssetAsync themselves.
    template <class T, class... Arguments>
    std::shared_ptr<T> Load(const Ref<ResourceAccessToken>& token, const Arguments&... arguments) {
        return Result(LoadAssetAsync<T>(token, arguments...));
    }
    template <class T>
    T Result(Task<T> loading) {
        return OutcomeOf(app, std::move(loading));
    }

    // References that the asset system holds, over all loads.
    int References() {
        // A handle that is no longer valid adds 0, so the sum counts live references and not past
        // loads.
        int count = 0;
        for (const auto& handle : The<KeyedAssets>().HeldLoads()) count += handle.IsValid();
        return count;
    }

    TestApp app;
    Ref<Shelf> shelf;
};

}  // namespace

TEST_F(ResourceTest, EveryInjectedTokenIsItsOwn) {
    EXPECT_NE(shelf->toys, shelf->sounds);
    EXPECT_EQ(shelf->toys->ToString(), "(anonymous namespace).Shelf::toys");
}

TEST_F(ResourceTest, WhatATokenHasIsThereAtOnce) {
    const auto kite = Load<Template>(shelf->toys, "kite");
    EXPECT_EQ(kite->Root().Name(), "kite");
    // The token already has "kite" as a Template, so the task is done on return, without a step of
    // the app.
    const auto again = LoadAssetAsync<Template>(shelf->toys, "kite");
    EXPECT_TRUE(again.IsDone());
    // The same key with a type that does not fit gives null and does not throw.
    EXPECT_EQ(Load<DataAsset>(shelf->toys, "kite"), nullptr);

    // A reference to the same asset is another key.
    EXPECT_EQ(Load<Template>(shelf->toys, AssetReference::To("kite")), kite);
    // The token now has the kite under two keys. Releasing the text key leaves the one taken by
    // reference, so the count stays above zero until the asset itself is released.
    ReleaseAsset(shelf->toys, "kite");
    EXPECT_GT(References(), 0);
    shelf->toys->ReleaseAsset(kite);
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, AnAssetStaysAsLongAsATokenHasIt) {
    const auto kite = Load<Template>(shelf->toys, "kite");
    // The second token takes a reference of its own, which is why disposing the first one leaves
    // the kite loaded.
    Load<Template>(shelf->sounds, "kite");
    shelf->toys->Dispose();
    EXPECT_GT(References(), 0);
    // A second Dispose is allowed: it releases nothing and only logs the message below.
    shelf->toys->Dispose();
    EXPECT_TRUE(app.HasLogged(
        "Token (anonymous namespace).Shelf::toys not used in resource manager or already released"));
    shelf->sounds->Dispose();
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, TwoLoadsUnderWayAreBothReleased) {
    // Both loads start before either is waited for. They give the same asset, yet each counts as a
    // load, and one Dispose has to give back both.
    const auto first = LoadAssetAsync<Template>(shelf->toys, "kite");
    const auto second = LoadAssetAsync<Template>(shelf->toys, "kite");
    EXPECT_EQ(Result(first), Result(second));
    shelf->toys->Dispose();
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, ACancelledLoadGivesNone) {
    const CancellationSource source;
    const auto loading = LoadAssetAsync<Template>(shelf->toys, "kite", source.Token());
    // The first load is cancelled under way, the second gets a token that was cancelled before it
    // began. Both end with null instead of an exception and keep no reference.
    source.Cancel();
    EXPECT_EQ(Result(loading), nullptr);
    EXPECT_EQ(Load<Template>(shelf->toys, "ball", source.Token()), nullptr);
    EXPECT_TRUE(app.HasLogged("Cancelled to load asset of type Template"));
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, TemplatesSpritesAndClipsComeByKeyReferenceAndLocale) {
    PackedContent content;
    content.Put("Locales.json", R"({"$type": "LocaleSettings", "assets": ["Voices"],
        "locales": [{"code": "en", "name": "English"}, {"code": "de", "name": "Deutsch"}]})");
    // "Bye" has no German entry, so it gives null once "de" is selected, while "Hello" changes
    // from the clip "hello" to "hallo".
    content.Put("Voices.json", R"({"$type": "AssetTable", "assets": {
        "Hello": {"en": "hello", "de": "hallo"}, "Bye": {"en": "hello"}}})");
    content.Put("toys/folder.json", R"({"bundle": "toys", "labels": ["Toys"]})");
    content.Put("toys/top.template.json", R"({"name": "top"})");
    content.Put("toys/drum.template.json", R"({"name": "drum"})");
    content.PutPicture("star.svg");
    const AudioClip::Samples silence = {.values = std::vector<int16_t>(4800)};
    // Both clips hold the same silence, so only their names tell which one was loaded.
    for (const char* voice : {"hello.ogg", "hallo.ogg"}) content.Put(voice, WriteVorbis(silence));
    // Everything has to be put in before Pack, and the packed output has to exist before
    // KeyedAssets is pointed at it.
    content.Pack();
    The<KeyedAssets>().SetRuntimePath(content.Output());

    EXPECT_EQ(Load<Template>(shelf->toys, "top")->Root().Name(), "top");
    EXPECT_EQ(Load<Sprite>(shelf->toys, AssetReference::To("star"))->Rectangle().width, 16);
    const LocalisedReference hello = {"Voices", "Hello"}, bye = {"Voices", "Bye"};
    EXPECT_EQ(Load<AudioClip>(shelf->toys, hello)->Name(), "hello");
    EXPECT_TRUE(LoadAssetAsync<AudioClip>(shelf->toys, hello).IsDone());
    // The English clip is let go before the locale changes; the next load with the same key then
    // gives the German one.
    ReleaseAsset(shelf->toys, hello);

    auto& locales = The<Locales>();
    locales.Select(locales.Find("de"));
    EXPECT_EQ(Load<AudioClip>(shelf->toys, hello)->Name(), "hallo");
    EXPECT_EQ(Load<AudioClip>(shelf->toys, bye), nullptr);

    // The label stands in the folder's description and so covers both templates in it, top and
    // drum. No token keeps these loads, so each asset is released by hand.
    const auto toys = Result(Olm_Core::EnvCore::Utils::AssetLoading::LoadAssets<Template>("Toys"));
    EXPECT_EQ(toys.size(), 2u);
    for (const auto& toy : toys) Olm_Core::EnvCore::Utils::AssetLoading::ReleaseAsset(toy);

    shelf->toys->Dispose();
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, BadKeysAreErrors) {
    // The expected log message is announced before the load that causes it. The exception wraps
    // its cause, so the test looks for InvalidKeyError along the chain.
    app.Expect("Failed to load asset of type Template");
    try {
        Load<Template>(shelf->toys, "kit");
        ADD_FAILURE();
    } catch (const ResourceLoadException& error) {
        EXPECT_TRUE(FindInChain<InvalidKeyError>(&error));
    }
    app.Expect("There is no table of assets 'Nowhere'.");
    EXPECT_THROW(Load<Template>(shelf->toys, LocalisedReference{"Nowhere", "Hello"}), ResourceLoadException);
    // An empty key, an empty reference and a null token are errors of the caller: ArgumentError
    // comes without waiting for the task, and no reference is left behind.
    EXPECT_THROW(Ignore(LoadAssetAsync<Template>(shelf->toys, "")), ArgumentError);
    EXPECT_THROW(Ignore(LoadAssetAsync<Template>(shelf->toys, AssetReference())), ArgumentError);
    EXPECT_THROW(Ignore(LoadAssetAsync<Template>(Ref<ResourceAccessToken>(), "kite")), ArgumentError);
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, NothingOutlastsItsContainer) {
    Load<Template>(shelf->toys, "kite");
    std::optional<Task<std::shared_ptr<Template>>> late;
    The<Phases>().At(Phase::Drawing).Add([&] {  // the scene goes at the end of this frame
        // The phase comes round in each frame, and the check limits this to one load, begun while
        // the old scene is about to go.
        if (!late) late = LoadAssetAsync<Template>(shelf->sounds, "ball");
    });
    app.Put("garden.scene", R"({"objects": []})");
    app.Open("garden");
    // The load is still open when the new scene is there. It then ends with null, because the
    // container of its token is gone, and after one more step its reference is given back too.
    EXPECT_FALSE(late->IsDone());
    EXPECT_EQ(Result(*late), nullptr);
    app.Step();
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, GroupsGiveEachAssetAReference) {
    using namespace Olm_Core::EnvCore::Utils;
    // A plain key works as a group of one. The caller owns one reference for each asset in the
    // result.
    const auto kites = Result(AssetLoading::LoadAssets<Template>("kite"));
    ASSERT_EQ(kites.size(), 1u);
    AssetLoading::ReleaseAsset(kites[0]);
    EXPECT_EQ(References(), 0);

    const CancellationSource source;
    const auto loading = AssetLoading::LoadAsset<Template>("kite", nullptr, source.Token());
    source.Cancel();
    // Without an access token a cancelled load throws OperationCancelled, whereas the token's
    // loads above end with null.
    EXPECT_THROW(Result(loading), OperationCancelled);
    EXPECT_EQ(References(), 0);
}

TEST_F(ResourceTest, OperationsAreReleasedOnceAndThenFail) {
    using namespace Olm_Core::AssetUtils::AssetOperationExtensions;
    // This key does not exist, so the load is bound to fail. The progress watcher and
    // ProcessHandleSafely share the handle: the latter releases it and rethrows, and the watcher
    // must then end by itself.
    const auto handle = The<KeyedAssets>().Load<Template>("kit");
    std::vector<float> told;
    const auto watching =
        UpdateOverallOperationProgress(handle, [&](float share) { told.push_back(share); }, {});
    EXPECT_THROW(Result(ProcessHandleSafely(handle, {})), InvalidKeyError);
    EXPECT_FALSE(handle.IsValid());
    app.Run(0.1);
    EXPECT_TRUE(watching.IsDone());
    // A failed load never reports a full share; the list may also be empty.
    for (const float share : told) EXPECT_LT(share, 1);
}

TEST(AssetReferenceJsonConverterTest, KeepsBothParts) {
    using namespace Olm_Core::Converter;
    const DefaultJsonSerializer serializer(
        CachedConvertersContractResolver({std::make_shared<JsonConverters::AssetReferenceJsonConverter>()},
                                         {}),
        {}, {});
    const AssetReference kite("0f8fad5b-d9cb-469f-a165-70867728950e", "tail");
    EXPECT_EQ(serializer.Serialize(kite),
              R"({"AssetGUID":"0f8fad5b-d9cb-469f-a165-70867728950e","SubObjectName":"tail"})");
    EXPECT_EQ(serializer.Deserialize<AssetReference>(serializer.Serialize(kite)), kite);
    try {
        // An array stands where an object is expected, and the message names both the type wanted
        // and the kind of value found.
        serializer.Deserialize<AssetReference>("[1]");
        ADD_FAILURE();
    } catch (const FormatError& error) {
        EXPECT_STREQ(error.what(),
                     "Failed to read type 'AssetReference'. Expected object start, got 'array' <>");
    }
}
