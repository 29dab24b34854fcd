#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/loading/AssetReference.h"
#include "platform/tasks/Waits.h"
#include "support/PackedContent.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Shelf : public Behaviour {
public:
    std::vector<std::shared_ptr<TextAsset>> books;
    BOOST_DESCRIBE_CLASS(Shelf, (Behaviour), (books), (), ())
};
PLATFORM_REGISTER(Shelf)

// A library with two books, a shelf for them and a scene, in two bundles.
struct KeyedAssetsTest : testing::Test {
    KeyedAssetsTest() {
        content.Put("books/folder.json", R"({"bundle": "books", "labels": ["Books"]})");
        content.Put("books/fairy.txt", "Once upon a time");
        content.Put("books/animals.txt", "The lion");
        content.Put(
            "shelf.template.json",
            R"({"name": "Shelf", "components": [{"$type": "Shelf", "books": ["fairy", "animals"]}]})");
        content.Put("room.scene.json", R"({"objects": [{"template": "shelf", "name": "Left"}]})");
        content.Pack();
        assets.SetRuntimePath(content.Output());
    }
    ~KeyedAssetsTest() override { EXPECT_THAT(assets.HeldLoads(), IsEmpty()); }

    std::vector<std::string> Find(std::vector<std::string> keys, MergeMode mode) {
        const auto handle = assets.Locate(std::move(keys), mode);
        app.Step();
        std::vector<std::string> ids;
        for (const auto& location : handle.Result()) ids.push_back(location->internalId);
        return ids;
    }

    TestApp app;
    PackedContent content;
    KeyedAssets& assets = The<KeyedAssets>();
};

Task<std::string> Read(AssetHandle<TextAsset> handle, CancellationToken token) {
    const std::shared_ptr<TextAsset> text = co_await handle.OrCancelled(token);
    co_return text ? text->Text() : "none";
}

}  // namespace

TEST_F(KeyedAssetsTest, AnAssetAnswersToAddressGuidAndLabel) {
    const std::string guid = Guid::FromName("fairy").ToText();
    EXPECT_THAT(Find({"fairy"}, MergeMode::Union), ElementsAre("fairy"));
    EXPECT_THAT(Find({guid}, MergeMode::Union), ElementsAre("fairy"));
    EXPECT_THAT(Find({"fairy", "Books"}, MergeMode::Union), ElementsAre("fairy", "animals"));
    EXPECT_THAT(Find({"Books", "fairy"}, MergeMode::Intersection), ElementsAre("fairy"));
    EXPECT_THAT(Find({"Books", "shelf"}, MergeMode::First), ElementsAre("animals", "fairy"));
    EXPECT_THAT(Find({"Books-de"}, MergeMode::Union), IsEmpty());
    EXPECT_THAT(Find({"Books", "nothing"}, MergeMode::Intersection), IsEmpty());

    const auto byAddress = assets.Load<TextAsset>("fairy");
    const auto byGuid = assets.Load<TextAsset>(guid);
    const auto byReference = assets.Load<TextAsset>(AssetReference::To("fairy"));
    EXPECT_EQ(byAddress.Status(), LoadStatus::None);
    app.Step();
    EXPECT_EQ(byAddress.Result()->Text(), "Once upon a time");
    EXPECT_EQ(byAddress, byGuid);
    EXPECT_EQ(byAddress, byReference);
    for (const auto& handle : {byAddress, byGuid}) handle.Release();
    EXPECT_TRUE(byReference.IsValid());
    byReference.Release();
    EXPECT_FALSE(byAddress.IsValid());
}

TEST_F(KeyedAssetsTest, ATemplateHasAllThatItRefersTo) {
    const auto handle = assets.Load<Template>("shelf");
    app.Step();
    ASSERT_EQ(handle.Status(), LoadStatus::Succeeded) << DescribeChain(*handle.OperationException());
    const Ref<SceneObject> copy = app.World().Copy(handle.Result()->Root());
    handle.Release();
    app.Step();
    // Unloaded, and still there for whoever shows it.
    EXPECT_EQ(copy->Find<Shelf>()->books.at(1)->Text(), "The lion");
    const std::weak_ptr<TextAsset> book = copy->Find<Shelf>()->books.at(1);
    copy->Destroy();
    app.Step();
    EXPECT_TRUE(book.expired());
}

TEST_F(KeyedAssetsTest, AnAssetOfAnotherKindReadsAsNoneAndAnUnknownKeyFails) {
    const auto other = assets.Load<Template>("fairy");
    const auto unknown = assets.Load<TextAsset>("fariy");
    app.Step();
    EXPECT_EQ(other.Status(), LoadStatus::Succeeded);
    EXPECT_EQ(other.Result(), nullptr);
    EXPECT_EQ(unknown.Status(), LoadStatus::Failed);
    other.Release();
    unknown.Release();
    EXPECT_NE(FindInChain<InvalidKeyError>(unknown.OperationException().get()), nullptr);
}

TEST_F(KeyedAssetsTest, ACancelledWaitLeavesTheLoadToTheOthers) {
    const CancellationSource source;
    const auto first = assets.Load<TextAsset>("fairy");
    const auto second = assets.Load<TextAsset>("fairy");
    const Task<std::string> given = Read(first, source.Token()), kept = Read(second, {});
    source.Cancel();
    first.Release();
    app.Step();
    EXPECT_TRUE(given.IsDone());
    EXPECT_EQ(kept.Status(), TaskStatus::Completed);
    second.Release();

    const auto third = assets.Load<TextAsset>("animals");
    const Task<std::string> left = Read(third, {});
    third.Release();
    app.Step();
    EXPECT_TRUE(left.Error());  // nobody waits for ever
}

TEST_F(KeyedAssetsTest, AssetsOfALabelCanBeGivenBackOneByOne) {
    std::vector<std::string> told;
    const auto books = assets.LoadAll<TextAsset>(
        "Books", [&](const std::shared_ptr<TextAsset>& book) { told.push_back(book->Name()); });
    const auto fairy = assets.Load<TextAsset>("fairy");
    app.Step();
    EXPECT_THAT(told, ElementsAre("animals", "fairy"));
    const std::vector<std::shared_ptr<TextAsset>> list = books.Result();
    assets.Release(list.at(1));
    EXPECT_EQ(fairy.References(), 1);
    assets.Release(list.at(0));
    assets.Release(list.at(0));  // no longer loaded: nothing happens
    EXPECT_EQ(books.Result().size(), 1u);
    assets.Release(list.at(1));
    EXPECT_FALSE(books.IsValid());
}

TEST_F(KeyedAssetsTest, ALoadOutlivesItsHandles) {
    assets.Load<TextAsset>("fairy");
    app.Run(0.1);
    const auto fairy = assets.Load<TextAsset>("fairy");
    EXPECT_EQ(fairy.References(), 2);
    const std::shared_ptr<TextAsset> text = fairy.Result();
    assets.Release(text);
    assets.Release(text);
    EXPECT_FALSE(fairy.IsValid());
}

TEST_F(KeyedAssetsTest, ScenesComeAndGoByTheirHandles) {
    const auto room = assets.LoadScene("room");
    app.RunUntil([&] { return room.IsDone(); });
    EXPECT_EQ(room.Result().scene->Name(), "room");
    EXPECT_EQ(app.Find("Left")->Find<Shelf>()->books.at(0)->Text(), "Once upon a time");
    const auto end = assets.UnloadScene(room);
    app.RunUntil([&] { return end.IsDone(); });
    EXPECT_FALSE(app.Find("Left"));
    EXPECT_FALSE(room.IsValid());

    const auto late = assets.LoadScene("room");
    late.Release();
    app.Run(0.1);
    EXPECT_FALSE(app.Find("Left"));
}

TEST_F(KeyedAssetsTest, SettingsAreReadAnewThroughTheIdTransform) {
    std::vector<std::string> asked;
    assets.SetInternalIdTransform([&](const std::string& id) {
        asked.push_back(id);
        return id;
    });
    const auto settings = assets.LoadRuntimeSettings();
    app.Step();
    EXPECT_EQ(settings.Result().catalogLocations.at(0).internalId, "catalogue.json");
    EXPECT_THAT(asked, ElementsAre((content.Output() / "settings.json").string()));
}
