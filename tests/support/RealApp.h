#pragma once

#include "support/Backends.h"
#include "support/Ears.h"
#include "support/Fingers.h"
#include "support/Manners.h"
#include "support/Pictures.h"

// The app as it is delivered, from its start on, and the way of a child through it. Everything is touched and
// found by the names of objects. An activity's test adds its own moves:
//
//     struct Puzzle : testing::Test, RealApp {};
//
//     TEST_F(Puzzle, …) {
//         WaitForMenu();
//         Play("beach_puzzle");
//         fingers.Drag("Sail", "Sail's Slot");
//         …
//         Leave();
//     }
//
// Each journey is made in every language: in English by small hands, in German before a wide or a narrow
// display, so that places on the screen come from the scene or from `OnScreen`. Nobody may be interrupted but
// by the child: see `Manners`.
struct RealApp {
    explicit RealApp(platform::Facts facts = {});

    void WaitForMenu();

    // From the menu: swipes to the theme, opens it, touches the picture, unwraps it where it is a gift, and
    // waits until it can be played.
    void Play(const std::string& id);

    void Leave();  // by the exit button
    void LeaveByKey();

    // From the menu past the gate, as somebody who was born 35 years ago.
    void EnterParentsArea();

    // By shares of the screen, from its lower left corner.
    static Spot OnScreen(float x, float y);

    // Seen, and under no other thing.
    bool CanTouch(const std::string& object) const;
    void Save(const std::string& picture) const;

    // What the server has received under this name ("puzzle_end"), in order.
    std::vector<platform::Json> Records(const std::string& name) const;

    GameBackend backend;
    EventsAndFilesHost host;
    TestApp app;
    Fingers fingers{app};
    Ears ears{app};
    std::shared_ptr<Manners> manners = std::make_shared<Manners>();

private:
    platform::Task<> opening;
};
