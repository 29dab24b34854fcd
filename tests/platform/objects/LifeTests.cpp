/*
 * Runs small scenes, written as JSON or made in code, through a test app and checks the order in
 * which objects and components live, from waking to destruction. Components report their steps
 * with Note into one shared story. TakeStory returns that story and empties it, so a comparison
 * covers what happened since the last take. Files must be Put before a scene that uses them is
 * opened. Waking happens inside the call that makes or activates something, while starting waits
 * for a frame or for news from the app, so the place of Step between two checks matters.
 */
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/objects/SceneEvent.h"
#include "platform/objects/TreeText.h"
#include "platform/objects/World.h"
#include "platform/scenes/SceneBuilder.h"
#include "platform/services/Installer.h"
#include "platform/tasks/Waits.h"
#include "support/Printers.h"
#include "support/Story.h"
#include "support/TestApp.h"

namespace {

// Tells its whole life.
class Diary : public Behaviour {
public:
    ~Diary() override { alive = false; }
    void OnWake() override { Note(Name() + ":wake"); }
    void OnEnable() override { Note(Name() + ":enable"); }
    void OnStart() override { Note(Name() + ":start"); }
    void OnUpdate() override { Note(Name() + ":update"); }
    void OnDisable() override { Note(Name() + ":disable"); }
    void OnDestroy() override { Note(Name() + ":destroy"); }

    bool alive = true;

    BOOST_DESCRIBE_CLASS(Diary, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Diary)

class Music {
public:
    std::string tune = "lullaby";
};

// Uses a service, an object and a method from the scene's data.
class Bell : public Behaviour {
public:
    // Reads the tune through the service, so music must be filled before the first ring. Ring(2)
    // on Red notes "Red:rings 2 lullaby".
    void Ring(int times) { Note(Name() + ":rings " + std::to_string(times) + " " + music->tune); }
    // The 2 reaches listeners whose JSON entry has no "with". An entry with its own value gets
    // that instead, like the 7 in the first test.
    void OnStart() override { rung.Raise(2); }

    int size = 1;
    Ref<Diary> friendly;
    SceneEvent<int> rung;
    Service<Music> music;

    // JSON keys and event calls are matched against this list, so a member left out of it can't be
    // named in a scene. The mark below gives size a second key, "bigness", which the Tower uses.
    BOOST_DESCRIBE_CLASS(Bell, (Behaviour), (size, friendly, rung, music, Ring), (), ())
    friend void Mark(Marks<Bell>& marks) { marks(&Bell::size).Formerly("bigness"); }
};
PLATFORM_REGISTER(Bell)

class MusicInstaller : public Installer {
public:
    // The note shows when the bindings are made. In the first test that is before any Diary wakes.
    void InstallBindings(Container& container) override {
        Note("install");
        container.Bind<Music>();
    }
    BOOST_DESCRIBE_CLASS(MusicInstaller, (Installer), (), (), ())
};
PLATFORM_REGISTER(MusicInstaller)

struct LifeTest : testing::Test {
    // The body runs after app has been constructed, so it drops the notes of an earlier test as
    // well as those made while the app came up.
    LifeTest() { story.clear(); }
    TestApp app;
};

}  // namespace

TEST_F(LifeTest, ASceneLivesFromItsFileToTheLastDestroyStep) {
    app.Put("string.template", R"({"name": "String", "components": [{"$type": "Diary"}]})");
    // "String" is resolved inside the template's own tree, so each copy of the kite points to its
    // own child.
    app.Put("kite.template", R"({"name": "Kite", "components": [{"$type": "Bell", "friendly": "String"}],
                                 "children": [{"template": "string"}]})");
    // Red is a copy of the kite with another name, place and size, and its Diary is added behind
    // the template's Bell. The Tower has no Diary, so its own steps leave no notes.
    app.Put("park.scene", R"({"objects": [
        {"name": "Context", "components": [{"$type": "MusicInstaller"},
                                           {"$type": "SceneContext", "installers": ["Context"]}]},
        {"template": "kite", "name": "Red", "position": [1, 2], "set": {"Bell.size": 3},
         "components": [{"$type": "Diary"}]},
        {"name": "Tower", "components": [{"$type": "Bell", "bigness": 9, "friendly": "Red/String",
            "rung": [{"on": "Red", "call": "Ring"}, {"on": "Red", "call": "Bell.Ring", "with": 7},
                     {"on": "Red/String", "call": "SetActive", "with": false}]}]}]})");
    app.Open("park");
    // Opening wakes the whole tree, parents first, before anything is enabled. No start is told
    // yet, as that waits for the next step.
    EXPECT_EQ(TakeStory(), "install Red:wake String:wake Red:enable String:enable");
    EXPECT_EQ(app.Find("Red")->Place().Position(), Vector3(1, 2));
    EXPECT_EQ(app.Find("Red")->Find<Bell>()->size, 3);
    // A search by base type returns the first component that fits. Bell comes from the template
    // and so stands before the Diary added by the scene.
    EXPECT_EQ(app.Find("Red")->Find(TypeOf<Behaviour>()), app.Find("Red")->Find<Bell>());
    EXPECT_EQ(app.Find("Tower")->Find<Bell>()->size, 9);
    EXPECT_EQ(app.Find("Red")->Find<Bell>()->friendly, app.Find("Tower")->Find<Bell>()->friendly);

    app.Step();
    // The Tower's start raises rung, whose entries run in file order: Ring with the raised 2, Ring
    // with its own 7, then SetActive(false) on String. All starts precede the updates, so String
    // is off before its first update and has none.
    EXPECT_EQ(TakeStory(),
              "Red:start String:start Red:rings 2 lullaby Red:rings 7 lullaby String:disable Red:update");

    app.Put("empty.scene", R"({"objects": []})");
    app.Open("empty");
    // The old scene gets one more update while the new one is opened. String was switched off
    // before, so it has no second disable, yet its destroy step still comes.
    EXPECT_EQ(TakeStory(), "Red:update Red:disable Red:destroy String:destroy");
    EXPECT_EQ(app.World().CountObjects(), 0u);
}

TEST_F(LifeTest, WakeComesInsideTheActivatingCallAndMaySwitchOthersOff) {
    class Strict : public Behaviour {
    public:
        // Children()[0] is Quiet because it was made before Lively. Swapping the two Make calls in
        // the test would switch off the other one.
        void OnWake() override { Object().Children()[0]->SetActive(false); }
    };
    const Ref<SceneObject> parent = app.World().Make("Parent");
    parent->SetActive(false);
    const Ref<SceneObject> quiet = app.World().Make("Quiet", {.parent = parent.Get()});
    const Ref<SceneObject> lively = app.World().Make("Lively", {.parent = parent.Get()});
    quiet->AddComponent<Diary>();
    lively->AddComponent<Diary>();
    parent->AddComponent<Strict>();
    // Components added below an inactive parent don't wake, so nothing has been told so far.
    EXPECT_EQ(TakeStory(), "");
    parent->SetActive(true);
    // Strict wakes first and switches Quiet off while the parent is still being activated. Quiet's
    // turn then passes without a wake or an enable.
    EXPECT_EQ(TakeStory(), "Lively:wake Lively:enable");
    parent->SetActive(false);
    EXPECT_EQ(TakeStory(), "Lively:disable");
}

TEST_F(LifeTest, DestroyedAndMadeAnewInOneFrame) {
    class LastLook : public Behaviour {
    public:
        // Relies on the children still being there when the parent has its destroy step.
        void OnDestroy() override { Note("sees " + Object().FindChild("Egg")->Name()); }
    };
    const Ref<SceneObject> old = app.World().Make("Nest");
    app.World().Make("Egg", {.parent = old.Get()})->AddComponent<Diary>();
    old->AddComponent<LastLook>();
    TakeStory();

    old->Destroy();
    const Ref<SceneObject> fresh = app.World().Make("Nest");
    // A destroyed object is out of every search at once, though its references stay valid until
    // the frame ends. That lets a new "Nest" take the name in the same frame.
    EXPECT_EQ(app.Find("Nest"), fresh);
    EXPECT_TRUE(old);
    EXPECT_EQ(app.World().FindAll<Diary>().size(), 0u);
    app.Step();
    // The parent's destroy step comes before the child's, so LastLook can still read Egg's name.
    EXPECT_EQ(TakeStory(), "Egg:disable sees Egg Egg:destroy");
    EXPECT_FALSE(old);
    EXPECT_THROW(old->Name(), NullReferenceError);
}

TEST_F(LifeTest, WhatADestroyStepMakesInADyingTreeNeverWakes) {
    class Heir : public Behaviour {
    public:
        void OnDestroy() override {
            // Makes a child below an object that is already being destroyed. The Ghost must go
            // with its parent, or the count below wouldn't be 0, and its Diary must not tell a
            // wake.
            The<World>().Make("Ghost", {.parent = &Object()})->AddComponent<Diary>();
        }
    };
    const Ref<SceneObject> object = app.World().Make("Old");
    object->AddComponent<Heir>();
    object->Destroy();
    app.Step();
    EXPECT_EQ(TakeStory(), "");
    EXPECT_EQ(app.World().CountObjects(), 0u);
}

TEST_F(LifeTest, AnErrorInOneStepLeavesTheOthersAlone) {
    class Clumsy : public Behaviour {
    public:
        void OnWake() override { throw Error("tripped"); }
    };
    // Has to be announced before the component is added, because OnWake throws inside
    // AddComponent. The error doesn't travel on to the caller, else the test would end there.
    app.Expect("Pair [");
    const Ref<SceneObject> pair = app.World().Make("Pair");
    pair->AddComponent<Clumsy>();
    pair->AddComponent<Diary>();
    EXPECT_EQ(TakeStory(), "Pair:wake Pair:enable");
}

TEST_F(LifeTest, RoutinesEndWithTheirObjectAndTasksKeepTheirMemory) {
    class Busy : public Behaviour {
    public:
        Routine Hum() {
            while (true) {
                Note("hum");
                co_await NextFrame();
            }
        }
        // A Task isn't bound to the life of its object as a Routine is. It reads number after
        // Destroy, so the component's memory has to last as long as the task does.
        Task<> Think() {
            co_await NextFrame();
            co_await NextFrame();
            Note("thought " + std::to_string(number));  // its object is gone by now
        }
        // Switching the object off doesn't cut the routine at that line. It runs on to its next
        // co_await and ends there, even though the awaited task is already done.
        Routine SwitchOffMyself() {
            Object().SetActive(false);
            Note("last line");
            co_await Task<>();  // has nothing to wait for
            Note("never");
        }
        // Ends together with the routine it waits for, so the line after co_await isn't reached.
        Routine SwitchOffFromWithin() {
            co_await SwitchOffMyself();
            Note("never");
        }
        Routine Paced() {
            FramePace pace;
            while (true) co_await pace.Next();
        }
        int number = 42;
    };
    const Ref<SceneObject> bee = app.World().Make("Bee");
    const Ref<Busy> busy = bee->AddComponent<Busy>();
    busy->StartRoutine(busy->Hum());
    // Disabling the component doesn't stop its routines: Hum notes once when started and once more
    // in the step that follows.
    busy->SetEnabled(false);
    app.Step();
    EXPECT_EQ(TakeStory(), "hum hum");
    // Think passes its first NextFrame in the coming step and its second in Run, after the bee has
    // been destroyed.
    Detach(busy->Think());
    busy->StartRoutine(busy->Paced());
    busy->StartRoutine(busy->SwitchOffFromWithin());
    app.Step();
    // No further "hum" appears, as switching the object off ended Hum and Paced along with the
    // routine that did it.
    EXPECT_EQ(TakeStory(), "last line");
    bee->Destroy();
    app.Run(0.1);
    EXPECT_EQ(TakeStory(), "thought 42");
}

TEST_F(LifeTest, TheTreeOfTheRunningScenesCanBeRead) {
    const Ref<SceneObject> kite = app.World().Make("Kite", {.position = Vector3(1.5f, 2)});
    kite->AddComponent<Diary>()->SetEnabled(false);
    app.World().Make("Tail", {.parent = kite.Get()})->SetActive(false);
    // Brackets mark what is switched off, here a component and a whole object. Each level is
    // indented by two more spaces.
    EXPECT_NE(TreeText().find("  Kite 1.5 2: Transform (Diary)\n    (Tail) "), std::string::npos)
        << TreeText();
}

TEST_F(LifeTest, FaultsInAFileAreAllToldAtOnceWithTheNearestName) {
    // Holds six faults of different kinds: an unknown key on the object, an unknown field, a value
    // of the wrong type, a missing object, a missing method and an unknown type.
    app.Put("bad.scene", R"({"objects": [{"name": "Hut", "positoin": [1, 1], "components": [
        {"$type": "Bell", "szie": 3, "size": "big", "friendly": "Hat",
         "rung": [{"on": "Hut", "call": "Rign"}]}, {"$type": "Dairy"}]}]})");
    app.Put("broken.scene", "{\n  \"objects\": [}\n");
    try {
        app.Open("bad");
        FAIL();
    } catch (const FormatError& error) {
        const std::string text = error.what();
        // One error has to carry all the messages. EXPECT rather than ASSERT lets the loop report
        // each missing part.
        for (const char* part :
             {"bad.scene: Hut: positoin: an object has no 'positoin'; did you mean 'position'?",
              "Bell has no 'szie'; did you mean 'size'?", "Bell.size: a whole number is expected",
              "there is no object 'Hat'; did you mean 'Hut'?", "has no method 'Rign'; did you mean 'Ring'?",
              "there is no type 'Dairy'; did you mean 'Diary'?"})
            EXPECT_NE(text.find(part), text.npos) << part << "\n is missing in\n" << text;
    }
    try {
        app.Open("broken");
        FAIL();
    } catch (const FormatError& error) {
        // Columns count from 1. In the second line the bracket "[" is character 14 and the "}"
        // that can't stand there is character 15.
        EXPECT_STREQ(error.what(), "broken.scene: line 2, column 15: this is no JSON");
    }
}

TEST_F(LifeTest, ASceneThatCannotBeMadeLeavesTheOldOneAlone) {
    app.Put("park.scene", R"({"objects": [{"name": "Tree"}]})");
    app.Put("bad.scene", R"({"objects": [{"name": "Hut", "layer": "Nowhere"}]})");
    const Ref<Scene> park = app.Open("park");
    // The unknown layer makes the opening fail. The old scene stays active and nothing of the
    // half-made one can be found.
    EXPECT_THROW(app.Open("bad"), FormatError);
    EXPECT_EQ(app.World().ActiveScene(), park);
    EXPECT_TRUE(app.Find("Tree"));
    EXPECT_FALSE(app.Find("Hut"));
}

TEST_F(LifeTest, AScenesContextIsFoundBehindThatOfAnObject) {
    // Stall is a sibling of Bell, not a parent, so its ObjectContext must not serve Bell. The
    // search has to go on to the scene's context, which itself sits below All.
    app.Put("park.scene", R"({"objects": [{"name": "All", "children": [
        {"name": "Stall", "components": [{"$type": "ObjectContext"}]},
        {"name": "Context", "components": [{"$type": "MusicInstaller"},
                                           {"$type": "SceneContext", "installers": ["Context"]}]},
        {"name": "Bell", "components": [{"$type": "Bell"}]}]}]})");
    app.Open("park");
    EXPECT_TRUE(app.Find("Bell")->Find<Bell>()->music);
}

TEST_F(LifeTest, NewsOfTheAppStartsNobodyWhoIsSwitchedOff) {
    class Listener : public Diary {
    public:
        void OnFocus(bool) override { Note(Name() + ":focus"); }
    };
    app.World().Make("Near")->AddComponent<Listener>();
    app.World().Make("Asleep")->AddComponent<Listener>()->SetEnabled(false);
    TakeStory();
    The<Notices>().SetFocused(false);
    // No step has run yet, so Near gets its start just before the news. Asleep is disabled and
    // gets neither.
    EXPECT_EQ(TakeStory(), "Near:start Near:focus");
}

TEST_F(LifeTest, WhatIsDestroyedWhileTheAppQuitsHasItsDestroyStep) {
    class Tidy : public Behaviour {
    public:
        // Destroys another object's component in the middle of quitting. Its disable and destroy
        // steps must still be told.
        void OnQuit() override { diary->Destroy(); }
        Ref<Diary> diary;
    };
    app.Put("park.scene", R"({"objects": [{"name": "Tree", "components": [{"$type": "Diary"}]}]})");
    app.Open("park");
    app.World().Make("Tidy")->AddComponent<Tidy>()->diary = app.Find("Tree")->Find<Diary>();
    TakeStory();
    app.Quit();
    EXPECT_EQ(TakeStory(), "Tree:start Tree:disable Tree:destroy");
}

TEST_F(LifeTest, PlacesAreKeptUnderMirroredAndFlattenedParents) {
    const Ref<SceneObject> parent = app.World().Make("Parent");
    const Ref<SceneObject> child = app.World().Make("Child");
    parent->Place().SetPosition({3, 1});
    // The negative x mirrors and the 0 flattens z. A child's depth can't be kept under a z scale
    // of 0, so the checks on the child compare XY.
    parent->Place().SetLocalScale({-2, 2, 0});
    parent->Place().SetLocalRotation(Quaternion::Flat(90));
    child->Place().SetPosition({5, 5, 1});
    child->Place().SetRotation(Quaternion::Flat(30));
    child->SetParent(parent.Get());
    EXPECT_EQ(child->Place().Position().XY(), Vector2(5, 5));
    EXPECT_EQ(child->Place().Rotation(), Quaternion::Flat(30));
    // The point (1, 2) is scaled to (-2, 4), turned by 90 degrees to (-4, -2) and moved to (-1,
    // -1). The way back must give (1, 2) again.
    EXPECT_EQ(parent->Place().PointToLocal(parent->Place().PointToWorld({1, 2})), Vector3(1, 2));
    parent->Place().SetPosition({4, 1});
    EXPECT_EQ(child->Place().Position().XY(), Vector2(6, 5));
    EXPECT_NEAR(parent->Place().EulerAngles().z, 90, 1e-3);
    // An object can't go below its own child, as that would close a ring.
    EXPECT_THROW(parent->SetParent(child.Get()), ArgumentError);
}

TEST_F(LifeTest, TheProjectsServicesOutliveEverythingElse) {
    class Fan : public Behaviour {
    public:
        void OnDestroy() override { Note("still hears a " + music->tune); }
        Ref<Music> music;
    };
    app.Put("project.template", R"({"name": "Project", "components": [
        {"$type": "MusicInstaller"}, {"$type": "ProjectContext", "installers": ["."]}]})");
    // The project's context must exist before the park is opened, since Bell's music comes from it
    // and the park has no installer of its own.
    app.Copy("project");
    app.Put("park.scene", R"({"objects": [{"name": "Bell", "components": [{"$type": "Bell"}]}]})");
    app.Open("park");
    app.Step();
    const Ref<Fan> fan = app.World().Make("Fan")->AddComponent<Fan>();
    fan->Object().KeepAcrossScenes();
    // Fan takes the same Music that Bell was given. Its destroy step during Quit reads the tune,
    // so the service has to outlive even an object kept across scenes.
    fan->music = app.Find("Bell")->Find<Bell>()->music;
    TakeStory();
    app.Quit();
    EXPECT_EQ(TakeStory(), "still hears a lullaby");
}
