/*
 * Sets up a small painting scene from JSON text and generated images, moves fingers over it and
 * reads back what was painted. The constructor stores the images that the scene refers to, so they
 * exist before Set writes and opens it. Tool and Brush make the text that Set takes as its tools,
 * Stroke then paints, and Paper and Screen return the texture of the page or the whole screen as a
 * picture.
 */
#pragma once

#include "colouring/daubery/LxPaintDecal2D.h"
#include "colouring/daubery/LxPaintableSprite.h"
#include "colouring/painting/LxPaintableManager.h"
#include "colouring/painting/LxStateManager.h"
#include "platform/drawing/Display.h"
#include "support/Fingers.h"
#include "support/Pictures.h"
#include "support/Printers.h"

constexpr Colour cream(1, 0.965f, 0.898f), plum(0.42f, 0.306f, 0.608f), leaf(0.424f, 0.749f, 0.42f);

// A page of 5 by 4 units in the middle of a screen of 12.8 by 8, at 100 pixels a unit.
class EaselTest : public testing::Test {
protected:
    EaselTest() {
        PutSprite("page", {500, 400}, [](Vector2) { return cream; });
        // A white disc with a soft rim: the distance is in pixels from the middle, so alpha is 1
        // up to 31, 0.5 at 31.5 and 0 from 32 on.
        PutTexture("round", {64, 64}, [](Vector2 at) {
            const float distance = (at - Vector2{0.5f, 0.5f}).Length() * 64;
            return Colour(1, 1, 1, std::clamp(32 - distance, 0.0f, 1.0f));
        });
        The<Display>();
    }

    using Painter = std::function<Colour(Vector2 at)>;  // from 0 to 1
    void PutSprite(const std::string& name, Vector2Int size, const Painter& paint) {
        app.Put(name + ".sprite", Packed(size, paint));
    }
    void PutTexture(const std::string& name, Vector2Int size, const Painter& paint) {
        app.Put(name + ".texture", Packed(size, paint));
    }

    // With a camera, a page and what the test adds.
    void Set(const std::string& tools, const std::string& page = R"("undoRedo": "FullTextureCopy")",
             const std::string& place = {}) {
        // The arguments are pasted in as raw JSON. A place must end with its own comma, a page
        // must not be empty because a comma already stands before it, and several tools need
        // commas between them.
        app.Put("easel.scene", R"({"objects": [
            {"name": "Camera", "components": [{"$type": "Camera", "orthographicSize": 4}]},
            {"name": "Page", )" + place +
                                   R"("components": [{"$type": "SpriteRenderer", "sprite": "page"},
                {"$type": "LxPaintableSprite"}, {"$type": "LxPaintableSpriteTexture", )" +
                                   page + "}]}" + (tools.empty() ? "" : ", ") + tools + "]}");
        app.Open("easel");
        app.Step();
    }

    // A tool that fingers and the mouse can use.
    static std::string Tool(const std::string& name, const std::string& source, const std::string& decal) {
        // The source is the inside of a second component, so it has to name its own $type. The
        // decal follows a comma and must not be empty.
        return R"({"name": ")" + name +
               R"(", "components": [{"$type": "LxPaintDecal2D", "shape": "round", )" + decal + "}, {" +
               source +
               R"(}, {"$type": "LxPointerTouch"}, {"$type": "LxPointerMouse", "keys": ["Mouse0"]}]})";
    }
    // The default colour #6B4E9B is plum: 0x6B is 107, and 107 / 255 is 0.42.
    static std::string Brush(const std::string& decal = R"("radius": 0.2, "color": "#6B4E9B")") {
        return Tool(
            "Brush",
            R"("$type": "LxHitScreen2D", "_paintableArea": "Page", "connector": {"connectHits": true})",
            decal);
    }

    Ref<Daubery::LxPaintableSpriteTexture> Layer() {
        return app.Find("Page")->Find<Daubery::LxPaintableSpriteTexture>();
    }
    Picture Paper(const std::string& name = {}) {
        const Picture picture(*Layer()->Current());
        if (!name.empty()) picture.Save(name);
        return picture;
    }
    Picture Screen(const std::string& name) {
        const Picture picture = Picture::OfScreen();
        picture.Save(name);
        return picture;
    }

    // From one pixel of the screen to another, in one frame each.
    void Stroke(std::initializer_list<Vector2> places, int finger = 1) {
        // The list needs at least one place. The loop begins with that place again, so the finger
        // rests there for 25 frames before it moves on; two places take 52 frames with the press
        // and the lift.
        fingers.Press(*places.begin(), finger);
        app.Step();
        for (const Vector2 place : places) {
            fingers.Move(place, finger);
            for (int i = 0; i < 25; ++i) app.Step();  // until the brush has caught up
        }
        fingers.Lift(finger);
        app.Step();
    }

    // Declared before the app and so destroyed after it: a listener may still write here while the
    // app shuts down.
    std::string told;  // what listeners have heard, until the app ends
    TestApp app;
    Fingers fingers{app};

private:
    static std::string Packed(Vector2Int size, const Painter& paint) {
        std::string bytes = fmt::format("{{\"width\": {}, \"height\": {}}}\n", size.x, size.y);
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x) {
                // The painter is asked at the middle of each pixel: with a width of 64, x runs
                // from 0.5 / 64 to 63.5 / 64 and does not reach 0 or 1.
                const Colour32 pixel =
                    paint({(float(x) + 0.5f) / float(size.x), (float(y) + 0.5f) / float(size.y)}).To32();
                bytes.append({char(pixel.r), char(pixel.g), char(pixel.b), char(pixel.a)});
            }
        return bytes;
    }
};
