#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/assets/KeyedAssets.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Animator.h"
#include "support/PackedContent.h"
#include "support/Pictures.h"
#include "support/Printers.h"

using namespace platform;

namespace {

const std::vector<std::string> cast = {"Pip",  "Teo",    "TeosMother", "Mira", "Garrin",
                                       "Bodo", "Rabbit", "Hen",        "Pig",  "Cow"};

// The family of pictures, laid out on sheets to look at.
struct ArtTest : testing::Test {
    ArtTest() {
        content.PutOwn("world.json");
        content.PutOwn("art");
        content.Pack();
        The<KeyedAssets>().SetRuntimePath(content.Output());
        app.Runtime().GetAssets().Load("world");
        app.Put("sheet.scene", R"({ "objects": [{ "name": "Camera", "position": [0, 0, -10], "components": [
                                      { "$type": "Camera", "background": "#BFE8F5" }] }] })");
        app.Open("sheet");
    }

    Ref<Animator> Place(const std::string& friendName, float x, float y) {
        return app.Copy("art/" + friendName, {.position = Vector3{x, y, 0}})->Find<Animator>();
    }

    // The whole cast in a row, each with something in its paws.
    std::vector<Ref<Animator>> PlaceRow(float y) {
        std::vector<Ref<Animator>> row;
        for (size_t i = 0; i < cast.size(); ++i) {
            row.push_back(Place(cast[i], (float(i) - 4.5f) * 3, y));
            row.back()
                ->Object()
                .FindChild("Figure/Head/Food")
                ->Find<SpriteRenderer>()
                ->SetSprite(app.Runtime().GetAssets().Load<Sprite>("art/things/carrot"));
        }
        return row;
    }

    void Save(const std::string& name, float halfHeight) {
        Camera::Main()->SetOrthographicSize(halfHeight);
        The<Display>();
        app.Step();
        Picture::OfScreen().Save(name);
    }

    TestApp app{{.screenSize = {1920, 1200}}};
    PackedContent content;
};

}  // namespace

TEST_F(ArtTest, TheCastStandsTogether) {
    for (size_t i = 0; i < cast.size(); ++i) Place(cast[i], (float(i % 5) - 2) * 3.1f, i < 5 ? 0.6f : -4.2f);
    app.Run(0.1);
    Save("cast", 4.9f);
}

TEST_F(ArtTest, EveryFriendHasEveryFace) {
    const std::vector<std::string> faces = {"Awake", "Happy", "Surprised", "Asleep"};
    for (size_t row = 0; row < faces.size(); ++row)
        for (const Ref<Animator>& animator : PlaceRow(4.6f - 4.4f * float(row))) {
            animator->SetTrigger(faces[row]);
            animator->Update(0);
            animator->Update(0.5f);
            EXPECT_TRUE(animator->CurrentState(1).IsCalled(faces[row])) << animator->Object().Name();
        }
    Save("faces", 9.5f);
}

TEST_F(ArtTest, EveryFriendKnowsEveryMove) {
    const std::vector<std::pair<std::string, float>> moves = {
        {"Hop", 0.36f}, {"Wave", 0.65f}, {"Dance", 0.5f}, {"Eat", 0.4f}};
    for (size_t row = 0; row < moves.size(); ++row)
        for (const Ref<Animator>& animator : PlaceRow(4.6f - 4.4f * float(row))) {
            const auto& [move, seconds] = moves[row];
            animator->SetTrigger(move);
            animator->Update(0);
            animator->Update(seconds / animator->Speed());
            EXPECT_TRUE(animator->CurrentState(2).IsCalled(move)) << animator->Object().Name();
        }
    Save("moves", 9.5f);
}
