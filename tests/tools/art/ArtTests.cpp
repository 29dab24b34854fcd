/*
 * Draws the app's characters and things on sheets and saves them as pictures for people to judge.
 * The content is packed once for the whole suite, then each test gets its own app that loads it
 * and opens a scene with nothing but a camera. Tests place copies by name, bring their animators
 * to a certain moment and call `Save`. Only the tests of faces and moves also check something
 * themselves, namely the animation state reached; the others fail through errors or assets left
 * over.
 */
#include <gtest/gtest.h>

#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/motion/Animator.h"
#include "support/PackedContent.h"
#include "support/Pictures.h"
#include "support/Printers.h"

namespace {

const std::vector<std::string> cast = {"Pip",  "Teo",    "TeosMother", "Mira", "Garrin",
                                       "Bodo", "Rabbit", "Hen",        "Pig",  "Cow"};

// The family of pictures, laid out on sheets to look at.
struct ArtTest : testing::Test {
    static void SetUpTestSuite() {
        // An app that lives only while the content is packed; the tests later make their own.
        const TestApp packing;
        // Static, so that the packed output outlasts this function and serves each test until the
        // suite ends.
        content = std::make_unique<PackedContent>();
        for (const char* const path :
             {"world.json", "art", "audio/folder.json", "audio/Mixer.json", "audio/sounds"})
            content->PutOwn(path);
        content->Pack();
    }
    static void TearDownTestSuite() { content = nullptr; }

    ArtTest() {
        // Must come before the first load, which looks for "world" in this packed output.
        The<KeyedAssets>().SetRuntimePath(content->Output());
        The<Assets>().Load("world");
        app.Put("sheet.scene", R"({ "objects": [{ "name": "Camera", "position": [0, 0, -10], "components": [
                                      { "$type": "Camera", "background": "#BFE8F5" }] }] })");
        app.Put("thing.template", R"({ "name": "Thing", "components": [{ "$type": "SpriteRenderer" }] })");
        app.Open("sheet");
    }

    // Gives the animator rather than the object, as that is what the tests drive.
    Ref<Animator> Place(const std::string& friendName, float x, float y) {
        return app.Copy("art/" + friendName, {.position = Vector3{x, y, 0}})->Find<Animator>();
    }

    void PlaceThing(const std::string& thing, float x, float y) {
        const Ref<SceneObject> object = app.Copy("thing", {.position = Vector3{x, y, 0}});
        object->Find<SpriteRenderer>()->SetSprite(The<Assets>().Load<Sprite>("art/" + thing));
    }

    // The whole cast in a row, each with something in its paws.
    std::vector<Ref<Animator>> PlaceRow(float y) {
        std::vector<Ref<Animator>> row;
        for (size_t i = 0; i < cast.size(); ++i) {
            // Ten friends stand 3 apart around the middle: the first at (0 - 4.5) * 3 = -13.5, the
            // last at 13.5. The widest sheets, with a half height of 9.5, show 9.5 * 1920 / 1200 =
            // 15.2 to each side, so the row fits.
            row.push_back(Place(cast[i], (float(i) - 4.5f) * 3, y));
            row.back()
                ->Object()
                .FindChild("Figure/Head/Food")
                ->Find<SpriteRenderer>()
                ->SetSprite(The<Assets>().Load<Sprite>("art/things/carrot"));
        }
        return row;
    }

    void Save(const std::string& name, float halfHeight) {
        Camera::Main()->SetOrthographicSize(halfHeight);
        The<Display>();
        // The picture is of what was shown last, so one step must draw with the new camera size
        // before it is taken.
        app.Step();
        Picture::OfScreen().Save(name);
    }

    // Made before the constructor's body runs, which already needs its services. The ratio of 1.6
    // decides how far a sheet reaches sideways.
    TestApp app{{.screenSize = {1920, 1200}}};
    static inline std::unique_ptr<PackedContent> content;
};

}  // namespace

TEST_F(ArtTest, TheCastStandsTogether) {
    // Two rows of five, with columns from -6.2 to 6.2. Number 7, the hen, has 7 % 5 = 2 and so
    // stands at x 0 in the lower row.
    for (size_t i = 0; i < cast.size(); ++i) Place(cast[i], (float(i % 5) - 2) * 3.1f, i < 5 ? 0.6f : -4.2f);
    app.Run(0.1);
    Save("cast", 4.9f);
}

TEST_F(ArtTest, SomeLookAside) {
    const std::vector<std::string> friends = {"PipAside",   "TeoAside",   "MiraAside",    "GarrinAside",
                                              "BodoTurned", "MiraTurned", "LeaningRabbit"};
    // Seven friends from -9 to 9; a half height of 6.6 shows about 10.6 to each side.
    for (size_t i = 0; i < friends.size(); ++i) Place(friends[i], (float(i) - 3) * 3, -1.2f);
    app.Run(0.1);
    Save("aside", 6.6f);
}

TEST_F(ArtTest, EveryFriendHasEveryFace) {
    const std::vector<std::string> faces = {"Awake", "Happy", "Surprised", "Asleep"};
    for (size_t row = 0; row < faces.size(); ++row)
        for (const Ref<Animator>& animator : PlaceRow(4.6f - 4.4f * float(row))) {
            // Each face has its own row, from the top down at 4.6, 0.2, -4.2 and -8.6.
            animator->SetTrigger(faces[row]);
            // The first update passes no time and only lets the trigger take effect; the second
            // then moves half a second on. Both drive the animator directly, so the app's own
            // clock stands still meanwhile.
            animator->Update(0);
            animator->Update(0.5f);
            // Faces are looked up on layer 1, while the test of moves asks layer 2.
            EXPECT_TRUE(animator->CurrentState(1).IsCalled(faces[row])) << animator->Object().Name();
        }
    Save("faces", 9.5f);
}

TEST_F(ArtTest, EveryFriendKnowsEveryMove) {
    // Each move with the moment, in seconds at normal speed, at which its picture is taken.
    const std::vector<std::pair<std::string, float>> moves = {
        {"Hop", 0.36f}, {"Wave", 0.65f}, {"Dance", 0.5f}, {"Eat", 0.4f}};
    for (size_t row = 0; row < moves.size(); ++row)
        for (const Ref<Animator>& animator : PlaceRow(4.6f - 4.4f * float(row))) {
            const auto& [move, seconds] = moves[row];
            animator->SetTrigger(move);
            animator->Update(0);
            // Divided by the animator's speed, so that quick and slow friends are caught at the
            // same moment of a move. At a speed of 0.8, 0.36 s become 0.45 s, which play as 0.36
            // again.
            animator->Update(seconds / animator->Speed());
            EXPECT_TRUE(animator->CurrentState(2).IsCalled(move)) << animator->Object().Name();
        }
    // The camera still draws one more frame here, so the picture is 1/60 s later than the moment
    // checked.
    Save("moves", 9.5f);
}

TEST_F(ArtTest, ThereIsAWorldToPlayIn) {
    PlaceThing("scenery/hills-far", 0, -2.4f);
    PlaceThing("scenery/hills-near", 0, -2.6f);
    PlaceThing("scenery/meadow", 0, -5);
    PlaceThing("things/sun", -6, 3.3f);
    PlaceThing("things/cloud", -2.6f, 3.6f);
    PlaceThing("things/cloud", 4.4f, 3.2f);
    PlaceThing("things/tree", 5.8f, -1.7f);
    PlaceThing("things/bush", 3.6f, -1.8f);
    // Pieces stand 2.44 apart; keep that step when the fence grows.
    for (const float x : {-6.4f, -3.96f, -1.52f}) PlaceThing("things/fence", x, -1.85f);
    const std::vector<std::string> food = {"carrot", "apple", "lettuce", "corn", "bread", "hay"};
    // Six kinds of food from x -1 to 6.5, in steps of 1.5.
    for (size_t i = 0; i < food.size(); ++i) PlaceThing("things/" + food[i], -1 + 1.5f * float(i), -4);
    const std::vector<std::string> signs = {"button-home", "button-play", "button-speak",
                                            "star",        "heart",       "sparkle"};
    // The last sign stands at -2.2 + 1.7 * 5 = 6.3.
    for (size_t i = 0; i < signs.size(); ++i) PlaceThing("things/" + signs[i], -2.2f + 1.7f * float(i), 1.6f);
    PlaceThing("things/flower-berry", -7, -3.9f);
    PlaceThing("things/flower-cream", -6.2f, -4.2f);
    PlaceThing("things/flower-plum", -2.2f, -4.4f);
    PlaceThing("things/grass", -5.4f, -4.3f);
    Place("Teo", -4, -3.3f);
    Place("Rabbit", 1.2f, -2.8f);
    Place("Garrin", -1.3f, -2.9f);
    app.Run(0.1);
    // A half height of 5 shows 8 to each side, so the outermost things, at -7 and 6.5, have their
    // middle on the sheet.
    Save("world", 5);
}
