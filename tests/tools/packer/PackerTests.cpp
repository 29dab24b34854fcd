#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/base/Files.h"
#include "platform/description/Register.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/loading/AssetReference.h"
#include "platform/loading/Catalogue.h"
#include "platform/locales/LocalisedReference.h"
#include "support/PackedContent.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Refers to content in every way that there is.
class Shelfie : public Behaviour {
public:
    void Open() {}

    std::shared_ptr<Texture> picture;
    AssetReference later;
    LocalisedText label;

    BOOST_DESCRIBE_CLASS(Shelfie, (Behaviour), (Open, picture, later, label), (), ())
};
PLATFORM_REGISTER(Shelfie)

// Knows how many pixels of its picture are red.
class RedCount : public DataAsset {
public:
    bool OnPack() override {
        const auto pixels = std::dynamic_pointer_cast<PixelTexture>(picture);
        count = 0;
        for (const Colour32 pixel : pixels->Pixels()) count += pixel == Colour32{255, 0, 0, 255};
        return true;
    }

    std::shared_ptr<Texture> picture;
    int count = 0;

    BOOST_DESCRIBE_CLASS(RedCount, (DataAsset), (picture, count), (), ())
};
PLATFORM_REGISTER(RedCount)

struct PackerTest : testing::Test {
    TestApp app;
    PackedContent content;

    std::shared_ptr<const Catalogue> ReadCatalogue() {
        return Catalogue::Parse(ReadFile(content.Output() / "catalogue.json").value());
    }
    std::vector<std::string> Find(const std::string& key) {
        const std::shared_ptr<const Catalogue> catalogue = ReadCatalogue();
        std::vector<std::string> addresses;
        for (const PackedAsset* asset : catalogue->FindAll(key)) addresses.push_back(asset->address);
        return addresses;
    }
    std::map<std::string, std::string> ReadOutput() {
        std::map<std::string, std::string> files;
        for (const auto& file : std::filesystem::directory_iterator(content.Output()))
            files[file.path().filename()] = ReadFile(file.path()).value();
        return files;
    }
};

}  // namespace

TEST_F(PackerTest, DoesAgainOnlyWhatHasChanged) {
    content.Put("folder.json", R"({"art": {"as": "texture"}})");
    content.PutPicture("kite.svg");
    content.PutPicture("boat.svg");
    content.Put("toy.template.json",
                R"({"name": "Toy", "components": [{"$type": "Shelfie", "picture": "kite"}]})");
    content.Put("box.template.json", R"({"name": "Box", "children": [{"template": "toy"}]})");
    EXPECT_EQ(content.TryToPack().made, 4);
    const auto first = ReadOutput();
    EXPECT_EQ(content.TryToPack().made, 0);
    EXPECT_EQ(ReadOutput(), first);

    content.PutPicture("kite.svg", "#000000");
    EXPECT_EQ(content.TryToPack().made, 1);
    content.PutPicture("kite.svg");
    content.Put("toy.template.json",
                R"({"name": "Toy", "components": [{"$type": "Shelfie", "picture": "boat"}]})");
    EXPECT_EQ(content.TryToPack().made, 3);  // the drawing, and both templates
    EXPECT_NE(ReadOutput(), first);
}

TEST_F(PackerTest, WhatIsDamagedIsMadeAnew) {
    content.Put("kite.txt", "a kite");
    content.Pack();
    const auto whole = ReadOutput();
    for (const char* const folder : {"packed", "packed.cache"})
        for (const auto& file : std::filesystem::directory_iterator(content.Output().parent_path() / folder))
            if (file.path().extension() != ".json") WriteFile(file.path(), "a k");
    content.Pack();
    EXPECT_EQ(ReadOutput(), whole);
}

TEST_F(PackerTest, AllFaultsAreToldAtOnceAndNothingIsWritten) {
    content.PutPicture("kite.svg");
    content.PutPicture("more/kite.svg");
    content.Put("folder.json", R"({"files": {"more/kite.svg": {"pivot": [0.5, 0]}}})");
    content.Put("Texts.json", R"({"$type": "TextTable", "texts": {"Done": {"en": "Done", "de": "Fertig"},
                                                                  "Next": {"en": "Next"}}})");
    content.Put("bad.template.json", R"({"name": "Bad", "components": [
        {"$type": "Shelfei"}, {"$type": "Shelfie", "pictur": "kite", "later": "kit",
                               "label": {"table": "Texts", "entry": "Dnoe"}}]})");
    content.Put("worse.scene.json", R"({"objects": [{"name": "Hut", "template": "bad", "layer": "Defualt"},
                                                    {"name": "Den", "components": [{"$type": "Shelfie", "picture": "boat"}]}]})");
    content.Put("moves.json",
                R"({"$type": "AnimatorController", "parameters": [{"name": "Hop", "kind": "Trigger"}]})");
    content.Put("words.template.json", R"({"name": "Hare", "components": [
        {"$type": "Animator", "controller": "moves"}, {"$type": "Canvas", "$name": "meadow"},
        {"$type": "Button", "clicked": [{"on": ".", "call": "Animator.SetTrigger", "with": "Hpo"}]}],
        "set": {"medow.enabled": false}})");
    const packer::Report report = content.TryToPack();
    EXPECT_THAT(
        report.faults,
        testing::UnorderedElementsAre(
            HasSubstr("there is no animator's word 'Hpo'; did you mean 'Hop'?"),
            HasSubstr("words.template.json: Hare: Hare has no medow; did you mean 'meadow'?"),
            "more/kite.svg: kite.svg has the address 'kite', too",
            "folder.json: 'more/kite.svg' is no file of this folder",
            HasSubstr("bad.template.json: Bad: there is no type 'Shelfei'; did you mean 'Shelfie'?"),
            HasSubstr("bad.template.json: Bad: Shelfie: (anonymous namespace).Shelfie has no 'pictur'; did "
                      "you mean 'picture'?"),
            HasSubstr("Bad: Shelfie.later: there is no asset 'kit'; did you mean 'kite'?"),
            HasSubstr("Bad: Shelfie.label: there is no text in Texts 'Dnoe'; did you mean 'Done'?"),
            HasSubstr("worse.scene.json: Hut: layer: there is no layer 'Defualt'; did you mean 'Default'?"),
            HasSubstr("worse.scene.json: Den: There is no asset 'boat'")));
    EXPECT_THAT(report.warnings, ElementsAre("Texts.json: 'Next' is missing in 'de'"));
    EXPECT_FALSE(std::filesystem::exists(content.Output()));
}

TEST_F(PackerTest, DataNamesFilesFromItsOwnFolderOn) {
    content.Put("folder.json", R"({"address": "path"})");
    content.PutPicture("zoo/art/lion.svg");
    content.Put("zoo/art/folder.json", R"({"art": {"as": "texture"}})");
    content.Put("zoo/Tail.template.json", R"({"name": "Tail"})");
    content.Put("zoo/cage/Lion.template.json", R"({"name": "Lion", "components": [
        {"$type": "Shelfie", "picture": "../art/lion"}, {"$type": "Shelfie", "later": "../art/loin"}],
        "children": [{"template": "../Tail"}]})");
    content.Put("zoo/Gate.template.json",
                R"({"name": "Gate", "children": [{"template": "./Tail", "name": "Tail"}],
        "components": [{"$type": "Button", "clicked": [{"on": "./Tail", "call": "SetActive", "with": true}]}]})");
    EXPECT_THAT(content.TryToPack().faults,
                ElementsAre(HasSubstr("there is no asset 'zoo/art/loin'; did you mean 'zoo/art/lion'?")));
}

TEST_F(PackerTest, AFolderSaysHowItsAssetsAreFound) {
    content.Put("Locales.json",
                R"({"$type": "LocaleSettings", "locales": [{"code": "en"}, {"code": "de"}]})");
    content.Put("zoo/folder.json", R"({"bundle": "zoo", "address": "path", "labels": ["Common", "zoo"]})");
    content.Put("zoo/lion.txt", "a lion");
    content.Put("zoo/de/lion.txt", "ein Löwe");
    content.Put("names/Window.txt", "a window");
    content.Put("names/de/Window.txt", "ein Fenster");
    content.Pack();
    EXPECT_THAT(Find("zoo"), ElementsAre("zoo/lion"));
    EXPECT_THAT(Find("Common-de"), ElementsAre("zoo/de/lion"));
    EXPECT_THAT(Find("Window"), ElementsAre("Window"));
    EXPECT_THAT(Find("Window-de"), ElementsAre("Window-de"));
    EXPECT_THAT(Find(Guid::FromName("zoo/lion").ToText()), ElementsAre("zoo/lion"));
    EXPECT_THAT(Find("Common-fr"), IsEmpty());
    EXPECT_TRUE(ReadOutput().lower_bound("zoo-de-")->first.starts_with("zoo-de-"));
}

TEST_F(PackerTest, DataCanBeMadeFromThePixelsThatShip) {
    content.Put("folder.json", R"({"art": {"as": "texture"}})");
    content.PutPicture("page.svg", "#FF0000", 5);
    content.Put("count.json", R"({"$type": "RedCount", "picture": "page"})");
    content.Pack();
    The<KeyedAssets>().SetRuntimePath(content.Output());
    EXPECT_EQ(The<Assets>().Load<RedCount>("count")->count, 25);

    content.PutPicture("page.svg", "#FF0000", 3);
    content.Pack();
    The<KeyedAssets>().SetRuntimePath(content.Output());
    The<Assets>().ForgetUnused();
    EXPECT_EQ(The<Assets>().Load<RedCount>("count")->count, 9);
}
