/*
 * Checks that a SpriteResolver shows the sprite which the SpriteLibrary above it holds for a
 * category and label. Two sets share the label "Red" but give it different sprites, and one of
 * them lacks "Blue", so changing the set shows both a new dress and a missing label. No step is
 * run in between: each change must show at once.
 */
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/SpriteLibrary.h"
#include "support/TestApp.h"

TEST(SpriteLibraryTest, DressesACharacterAndReportsUnknownLabels) {
    TestApp app;
    // Each file is a line of JSON, a line break and the four bytes of a single pixel.
    for (const char* name : {"red", "blue", "red hat"})
        app.Put(std::string(name) + ".sprite", R"({"width": 1, "height": 1})"
                                               "\nRGBA");
    app.Put("summer.data",
            R"({"$type": "SpriteSet", "categories": {"Rocket": {"Red": "red", "Blue": "blue"}}})");
    app.Put("winter.data", R"({"$type": "SpriteSet", "categories": {"Rocket": {"Red": "red hat"}}})");
    app.Put("rocket.template",
            R"({"name": "Rocket", "components": [{"$type": "SpriteLibrary", "sprites": "summer"}],
        "children": [{"name": "Hull", "components": [{"$type": "SpriteRenderer"},
            {"$type": "SpriteResolver", "category": "Rocket", "label": "Red"}]}]})");

    const Ref<SceneObject> rocket = app.Copy("rocket");
    const Ref<SpriteLibrary> library = rocket->Find<SpriteLibrary>();
    const Ref<SpriteResolver> resolver = rocket->FindBelow<SpriteResolver>();
    const auto shown = [&] { return rocket->FindBelow<SpriteRenderer>()->GetSprite()->Name(); };
    // The labels keep the order of the data; sorted, "Blue" would come first.
    EXPECT_EQ(library->Sprites()->Labels("Rocket"), (std::vector<std::string>{"Red", "Blue"}));
    EXPECT_EQ(shown(), "red");
    library->SetSprites(The<Assets>().Load<SpriteSet>("winter"));
    EXPECT_EQ(shown(), "red hat");
    // A label that the set lacks is refused, and the sprite shown before stays.
    EXPECT_FALSE(resolver->Choose("Rocket", "Blue"));
    EXPECT_EQ(shown(), "red hat");
    library->SetSprites(The<Assets>().Load<SpriteSet>("summer"));
    EXPECT_TRUE(resolver->Choose("Rocket", "Blue"));
    EXPECT_EQ(shown(), "blue");
}
