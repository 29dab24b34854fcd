/*
 * Plays a tiny scene from start to end: a tap removes the cloud, then a berry is dragged onto the
 * butterfly, which takes on its painted picture and rings a chime. The scene is packed and opened
 * as content, and its reactions are written as data in event triggers, apart from the dragging,
 * which the Carried component does. The outcome is judged by the colours on the screen and by the
 * sound.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/drawing/Display.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/ui/PointerEvents.h"
#include "support/Ears.h"
#include "support/Fingers.h"
#include "support/PackedContent.h"
#include "support/Pictures.h"

using testing::Contains;

namespace {

// Goes along with the finger.
class Carried : public Component, public IDrag {
public:
    // The finger's place is in screen pixels and has to be turned into world units. The depth is
    // set to zero, the plane of the other things in the scene, because the camera stands at -10.
    void OnDrag(PointerEvent& event) override {
        Vector3 place = Camera::Main()->ScreenToWorld(event.position);
        place.z = 0;
        Place().SetPosition(place);
    }
    BOOST_DESCRIBE_CLASS(Carried, (Component), (), (), ())
};
PLATFORM_REGISTER(Carried)

// Behind a cloud there is a butterfly without colours, and beside it lies a berry.
struct ButterflyTest : testing::Test {
    ButterflyTest() {
        for (const char* file :
             {"cloud.svg", "berry.svg", "page-plain.svg", "page-painted.svg", "sounds/chime.ogg"})
            content.PutOwn(std::string("senses/") + file);
        // The berry switches off its own collider when the drag begins. It stays under the finger
        // all the way, so otherwise it would lie between the finger and the butterfly, whose Enter
        // event is what changes the picture.
        content.Put("meadow.scene.json", R"({"objects": [
            {"name": "Camera", "position": [0, 0, -10], "components": [{"$type": "Camera", "background": "#FFF6E5"}]},
            {"name": "Fingers", "components": [{"$type": "EventSystem"}]},
            {"name": "Chime", "components": [{"$type": "AudioSource", "clip": "chime"}]},
            {"name": "Butterfly", "scale": [2, 2, 1], "components": [
                {"$type": "SpriteRenderer", "sprite": "page-plain"},
                {"$type": "BoxCollider", "size": [2.7, 2.1], "trigger": true},
                {"$type": "EventTrigger", "entries": [{"kind": "Enter", "called": [
                    {"on": ".", "call": "SetSprite", "with": "page-painted"}, {"on": "Chime", "call": "Play"}]}]}]},
            {"name": "Cloud", "scale": [2, 2, 1], "components": [
                {"$type": "SpriteRenderer", "sprite": "cloud", "sortingOrder": 1},
                {"$type": "BoxCollider", "size": [3, 1.5], "trigger": true},
                {"$type": "EventTrigger", "entries": [{"kind": "Click", "called": [
                    {"on": ".", "call": "SetActive", "with": false}]}]}]},
            {"name": "Berry", "position": [-5, -3], "scale": [2, 2, 1], "components": [
                {"$type": "SpriteRenderer", "sprite": "berry", "sortingOrder": 2},
                {"$type": "CircleCollider", "radius": 0.3, "trigger": true}, {"$type": "Carried"},
                {"$type": "EventTrigger", "entries": [{"kind": "BeginDrag", "called": [
                    {"on": ".", "call": "CircleCollider.SetEnabled", "with": false}]}]}]}]})");
        // The content must be packed before its output can be named as the runtime path, and both
        // must be done before the scene is opened.
        content.Pack();
        The<KeyedAssets>().SetRuntimePath(content.Output());
        The<Display>();
        app.Open("meadow");
    }
    // Runs after a failed test as well, so there is a picture to look at. The app still exists
    // here, since members are destroyed only after this body.
    ~ButterflyTest() override { Picture::OfScreen().Save("end"); }

    TestApp app;
    PackedContent content;
    Fingers fingers{app};
    Ears ears{app};
    const Colour berry = Colour32{0xE8, 0x60, 0x7A, 0xFF};
};

}  // namespace

TEST_F(ButterflyTest, ABerryBringsItsColour) {
    // The cloud has to go first, as it lies at the same place as the butterfly and is drawn above
    // it.
    fingers.Tap("Cloud");
    fingers.Drag("Berry", "Butterfly");
    // More than two hundredths of the screen must show the berry's colour.
    EXPECT_GT(Picture::OfScreen().Share(berry), 0.02f);
    EXPECT_THAT(ears.Playing(), Contains("chime"));
    EXPECT_GT(ears.Loudness(), 0.01f);
}
