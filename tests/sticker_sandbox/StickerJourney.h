#pragma once

#include "sticker_sandbox/stickers/Sticker.h"
#include "support/RealApp.h"

// A child in a scene of stickers, in the real app. Slots of the tray are counted from the left.
struct StickerJourney : RealApp {
    using StickerRef = platform::Ref<Fenn::Sandbox::Stickers::Sticker>;

    explicit StickerJourney(const std::string& activity) {
        WaitForMenu();
        Play(activity);
    }

    static Spot At(platform::Vector2 place) { return Spot::InWorld(place); }

    std::vector<StickerRef> Stickers() {
        return app.Find("Stickers")->FindAllBelow<Fenn::Sandbox::Stickers::Sticker>();
    }
    // The last one of its kind that came out.
    StickerRef Find(const std::string& kind) {
        StickerRef last;
        for (const StickerRef& sticker : Stickers())
            if (sticker->Data() && sticker->Data()->Name() == kind) last = sticker;
        return last;
    }
    // Those of its kind that somebody wears or holds, or that lie in their places.
    int CountHeld(const std::string& kind) {
        int count = 0;
        for (const StickerRef& sticker : app.World().FindAll<Fenn::Sandbox::Stickers::Sticker>())
            count += sticker->HeldByZone() && sticker->Data() && sticker->Data()->Name() == kind;
        return count;
    }
    platform::Vector2 PlaceOf(size_t slot) {
        return At(app.Find("Slots")->Children()[slot]->Place().Position().XY()).Find();
    }

    void PickUp(const Spot& spot) {
        finger = spot.Find();
        fingers.Press(finger);
        app.Step();
    }
    void MoveTo(const Spot& spot, int frames = 12) {
        const platform::Vector2 to = spot.Find(), from = finger;
        for (int i = 1; i <= frames; ++i) {
            finger = platform::Lerp(from, to, float(i) / float(frames));
            fingers.Move(finger);
            app.Step();
        }
    }
    void LetGo(double seconds = 1) {
        fingers.Lift();
        app.Run(seconds);
    }

    void TakeOut(size_t slot) {
        PickUp(PlaceOf(slot));
        MoveTo(finger + platform::Vector2(0, 60), 3);
    }
    void Bring(size_t slot, platform::Vector2 to) {
        TakeOut(slot);
        MoveTo(At(to));
        LetGo();
    }
    void Tap(const std::string& object, double seconds = 1) {
        fingers.Tap(object);
        app.Run(seconds);
    }

    platform::Vector2 finger;  // where it was last
};
