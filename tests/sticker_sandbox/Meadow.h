/*
 * Builds a small sticker scene out of JSON put into the app at run time, and gives tests the hands
 * to work it. The constructor binds the analytics and writes the kinds, Begin writes a scene
 * around them, and Open copies a scene into the world and finds its hands. Putting stickers needs
 * an open scene, since it goes through those hands. PullOut and PickUp leave the finger down until
 * LetGo, while Drag is a whole gesture.
 */
#pragma once

#include "app/activities/DeprecatedActivity.h"
#include "app/analytics/AnalyticsService.h"
#include "engines/OlderActivity.h"
#include "platform/drawing/Camera.h"
#include "sticker_sandbox/managers/StickerManager.h"
#include "support/Ears.h"
#include "support/Printers.h"

using Fenn::Sandbox::Stickers::Sticker;
using Fenn::Sandbox::Stickers::StickerData;
using Fenn::Sandbox::Stickers::Managers::StickerInput;
using Fenn::Sandbox::Stickers::Managers::StickerManager;
using Fenn::Sandbox::Stickers::Managers::UserAdded;

// Keeps what the scene tells of itself.
struct Diary : Olm_Core::EnvCore::Analytics::IAnalyticsAdapter {
    // Adds "name=value " for each parameter to one running text. Nothing marks where one event
    // ends and the next begins.
    void Fire(const Olm_Core::EnvCore::Analytics::AnalyticParameters& parameters) override {
        for (const auto& [name, value] : parameters)
            std::visit(
                [&, &name = name](const auto& plain) {
                    // Dates are left out at compile time, so they are never formatted and the text
                    // does not hang on the clock.
                    if constexpr (!std::is_same_v<std::decay_t<decltype(plain)>, DateTime>)
                        text += fmt::format("{}={} ", name, plain);
                },
                value);
    }
    std::string text;
};

struct RoundCounter : Varrow::Tindle::LegacySupport::Activities::IDeprecatedActivityRoundCounter {
    void Increment() override { ++rounds; }
    int32_t Rounds() const override { return rounds; }
    int32_t rounds = 0;
};

// The stage that all sandbox scenes stand on, without scenery. Its kinds are boxes, 1.5 wide and high, that
// stand on their place: "box", and "hay", which piles up. The floor reaches from -2.85 to 0.25, the view from
// -8 to 8.
struct Meadow : OlderActivity {
    Meadow() : OlderActivity(Content::Own) {
        using namespace Olm_Core::EnvCore::Analytics;
        // The project gets the same object that tests read through diary, so what is fired shows
        // up there at once.
        project.Bind<IAnalyticsAdapter>().Instance(std::static_pointer_cast<IAnalyticsAdapter>(diary));
        AnalyticsEventsInstaller::Install(project);
        project
            .Bind<RoundCounter, Varrow::Tindle::LegacySupport::Activities::IDeprecatedActivityRoundCounter>();
        // The origin is the middle of the lower edge: unscaled, a box at (2, -1) covers x from
        // 1.25 to 2.75 and y from -1 to 0.5.
        app.Put("Box.template", R"({"name": "Picture", "components": [{"$type": "PolygonCollider",
            "paths": [[[-0.75, 0], [0.75, 0], [0.75, 1.5], [-0.75, 1.5]]]}]})");
        PutKind("box");
        PutKind("hay", R"(, "stacksWith": ["hay"])");
    }

    // The body runs before any member goes, so the scene is taken down while diary and ears still
    // exist.
    ~Meadow() {
        if (stage) Leave();
    }

    // The text in more goes straight behind the last value and so must begin with a comma, as for
    // "hay". When it is empty, the object closes there.
    void PutKind(const std::string& name, const std::string& more = {}) {
        app.Put(name + ".data", fmt::format(R"({{"$type": "StickerData", "visual": "art/things/hay",
            "templateObject": "Box", "audioClip": "audio/sounds/plop"{}}})",
                                            more));
    }

    // The settings join the "set" object and need a leading comma; the children are list entries,
    // separated by commas but without one in front.
    void Begin(const std::string& children = {}, const std::string& settings = {}) {
        app.Put("meadow.template",
                fmt::format(R"({{"template": "activities/common/sandbox/Stage", "name": "Meadow",
            "set": {{"Hands/StickerManager.trayStickers": ["box", "hay"], "Hands/SandboxGameManager.theme": "FARM",
                "Sounds/MusicEventManager.audioClip": "audio/songs/farm"{}}},
            "children": [{}]}})",
                            settings, children));
        Open("meadow");
    }
    // Call Leave before opening another scene: stage is overwritten, and the destructor takes down
    // just the last one.
    void Open(const std::string& scene) {
        stage = app.World().Copy(Root(scene));
        app.Run(0.1);
        hands = app.Find("Hands");
    }
    // Neither stage nor hands is cleared here, so hands is of no use until the next Open.
    void Leave() {
        stage->Destroy();
        app.Run(0.1);
    }

    static Spot At(Vector2 place) { return Spot::InWorld(place); }
    std::shared_ptr<StickerData> Kind(const std::string& name) {
        return The<Assets>().Load<StickerData>(name);
    }

    // Placed by nobody's hand; it hops for a moment.
    Ref<Sticker> Put(const std::string& kind, Vector2 place) {
        return hands->Find<StickerManager>()->SpawnSticker(Kind(kind), place, UserAdded::No);
    }

    Ref<Sticker> PutAtRest(const std::string& kind, Vector2 place) {
        const Ref<Sticker> sticker = Put(kind, place);
        app.Run(0.5);
        return sticker;
    }

    // The middle of a picture in the strip.
    Vector2 Slot(int index) {
        // Slots count from 0 in the order of the children. The index is not checked, and the
        // result is a point on the screen, not in the world.
        const auto& slots = app.Find("Slots")->Children();
        return Camera::Main()->WorldToScreen(slots[size_t(index)]->Place().Position()).XY();
    }
    // Leaves the finger down, with the sticker under it.
    Ref<Sticker> PullOut(int slot, Vector2 to) {
        fingers.Press(Slot(slot));
        app.Step();
        // Up out of the strip first, which is where the sticker comes out; the way to the target
        // follows as a second move.
        fingers.Move(Slot(slot) + Vector2(0, 40));
        app.Step();
        // Read before the finger goes on. The last entry is taken as the new sticker, so null
        // tells of a failed pull only while no others are out.
        const auto stickers = app.Find("Stickers")->FindAllBelow<Sticker>();
        fingers.Move(At(to));
        app.Step();
        return stickers.empty() ? nullptr : stickers.back();
    }
    // By its middle; leaves the finger down.
    void PickUp(const Ref<Sticker>& sticker, Vector2 to) {
        // The middle is above the foot, so a box held at a point has its foot lower than that, by
        // 0.75 when unscaled.
        fingers.Press(At(sticker->CentrePoint().XY()));
        app.Step();
        fingers.Move(At(to));
        app.Step();
    }
    void LetGo(double seconds = 1) {
        fingers.Lift();
        app.Run(seconds);
    }
    // From its middle.
    void Drag(const Ref<Sticker>& sticker, Vector2 to, double seconds = 1) {
        fingers.Drag(At(sticker->CentrePoint().XY()), At(to));
        app.Run(seconds);
    }
    static Vector2 Foot(const Ref<Sticker>& sticker) { return sticker->Place().Position().XY(); }

    std::shared_ptr<Diary> diary = std::make_shared<Diary>();
    // Both are empty until Open.
    Ref<SceneObject> stage, hands;
    Ears ears{app};
};
