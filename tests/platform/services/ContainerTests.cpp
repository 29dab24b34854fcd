/*
 * Checks the container that makes services, hands them to those who need them and ends them again,
 * and the bus that carries signals. The small types above the tests form chains of need: a soprano
 * needs a singer, a stage needs a voice, and a hen and an egg need each other. Several of them
 * write into a story string when they end, so that the order of endings can be compared as text.
 */
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/services/Container.h"
#include "platform/services/SignalBus.h"
#include "support/TestApp.h"

namespace {

struct IVoice {
    virtual ~IVoice() = default;
    virtual std::string Speak() = 0;
};

class Singer {
public:
    virtual ~Singer() = default;
    std::string language = "en";
};

// Can be asked for as a voice or as itself, and also derives from Singer, which it needs as its
// teacher too. The song and the story are no services and must be given with the binding.
class Soprano : public Singer, public IVoice, public Disposable {
public:
    Soprano(Ref<Singer> teacher, std::string song, std::string* story)
        : teacher(teacher), song(song), story(story) {}
    std::string Speak() override { return song + " " + teacher->language; }
    void Dispose() override { *story += "soprano gone;"; }

private:
    Ref<Singer> teacher;
    std::string song;
    std::string* story;
};

// Gets its voice through Construct, and the other two services straight into the described fields.
// Waking already uses the voice, so everything must have been handed over before.
class Stage : public Behaviour {
public:
    void Construct(Service<IVoice> given) { voice = given; }
    void OnWake() override { spoken = voice->Speak(); }

    Ref<IVoice> voice;
    OptionalService<Singer> understudy;
    std::vector<Service<IVoice>> all;
    std::string spoken;

    BOOST_DESCRIBE_CLASS(Stage, (Behaviour), (understudy, all, Construct), (), ())
};
PLATFORM_REGISTER(Stage)

class Hen;
// Each of these two wants the other in its constructor, so neither can be made first.
class Egg {
public:
    explicit Egg(Ref<Hen>) {}
};
class Hen {
public:
    explicit Hen(Ref<Egg>) {}
};

struct ContainerTest : testing::Test {
    TestApp app;
    std::string story;
};

}  // namespace

TEST_F(ContainerTest, AChildAnswersExactlyForWhatItNamesAndAsksItsParentForTheRest) {
    const auto project = std::make_shared<Container>("Project");
    project->Bind<Singer>();
    // The child gets only a plain pointer to its parent, so the parent has to outlive it.
    const auto activity = std::make_shared<Container>("Activity", project.get());
    activity->BindInterfacesAndSelf<Soprano>().With(std::string("Aria"), &story);

    EXPECT_EQ(activity->Resolve<IVoice>()->Speak(), "Aria en");
    EXPECT_EQ(activity->Resolve<IVoice>().Get(), activity->Resolve<Soprano>().Get());
    // Binding the interfaces and the class itself leaves out the base class. Asking for a Singer
    // therefore goes on to the parent, though a Soprano is one as well.
    EXPECT_NE(activity->Resolve<Singer>().Get(), activity->Resolve<Soprano>().Get());
    EXPECT_FALSE(project->Find<IVoice>());

    const Ref<IVoice> voice = activity->Resolve<IVoice>();
    // Closing ends what the child made and empties references to it, but leaves the parent's
    // singer alone.
    activity->Close();
    EXPECT_EQ(story, "soprano gone;");
    EXPECT_FALSE(voice);
    EXPECT_TRUE(project->Find<Singer>());
}

TEST_F(ContainerTest, ComponentsAreServedBeforeTheyWakeAndToldWhatIsMissing) {
    const auto container = std::make_shared<Container>("Hall");
    container->Bind<Singer>();
    container->Bind<Soprano, IVoice>().With(std::string("Song"), &story);
    const Ref<SceneObject> object = app.World().Make("Object", {.injector = container.get()});
    const Ref<Stage> stage = object->AddComponent<Stage>();
    EXPECT_EQ(stage->spoken, "Song en");
    EXPECT_EQ(stage->all.size(), 1u);

    // Two messages are expected: one for the missing service, and one from waking, which then uses
    // an empty voice. The component itself stays.
    app.Expect("Stage needs what Empty does not know: ");
    app.Expect("Stage].OnWake");
    const auto empty = std::make_shared<Container>("Empty");
    const Ref<Stage> lost = app.World().Make("Lost", {.injector = empty.get()})->AddComponent<Stage>();
    EXPECT_TRUE(lost);
}

TEST_F(ContainerTest, ABindingMayDependOnWhoAsks) {
    const auto container = std::make_shared<Container>("Hall");
    container->Bind<Singer>().WhenInjectedInto<Stage>();
    // Nobody in particular is asking here, so a binding meant for Stage alone does not answer.
    EXPECT_FALSE(container->Find<Singer>());

    container->Bind<std::string>().From([](const Request& request) {
        return std::make_shared<std::string>(request.RequesterName() + "::" + request.member);
    });
    // A direct question has neither a requester nor a member, so only the colons between them are
    // left.
    EXPECT_EQ(*container->Resolve<std::string>(), "::");
}

TEST_F(ContainerTest, WhatItMadeEndsBeforeWhatThatUses) {
    struct Choir {
        explicit Choir(std::shared_ptr<const Singer> first) : first(std::move(first)) {}
        std::shared_ptr<const Singer> first;
    };
    struct Echo {
        explicit Echo(Ref<Choir> choir) : choir(choir) {}
        // Reads through the choir to its singer while it ends, so both must still exist at that
        // moment.
        ~Echo() { *story += "echo of " + choir->first->language + ";"; }
        Ref<Choir> choir;
        std::string* story = nullptr;
    };
    class Conductor : public Behaviour {
    public:
        void OnDestroy() override { *story += "conductor of " + choir->first->language + ";"; }
        Ref<Choir> choir;
        std::string* story = nullptr;
    };
    const auto container = std::make_shared<Container>("Hall");
    container->Bind<Singer>();
    container->Bind<Choir>();
    container->Bind<Echo>();
    container->Bind<Conductor>().OnNewObject("Conductor");
    // Making the echo brings the singer and the choir into being before it, and the conductor
    // comes last.
    container->Resolve<Echo>()->story = &story;
    const Ref<Conductor> conductor = container->Resolve<Conductor>();
    conductor->choir = container->Resolve<Choir>();
    conductor->story = &story;

    container->Close();
    // The endings run against the order of making. Had the choir gone first, neither text could
    // have been written.
    EXPECT_EQ(story, "conductor of en;echo of en;");
    EXPECT_FALSE(conductor);
}

TEST_F(ContainerTest, ACycleIsToldAsAChain) {
    const auto container = std::make_shared<Container>("Farm");
    container->Bind<Hen>();
    container->Bind<Egg>();
    try {
        container->Resolve<Hen>();
        FAIL();
    } catch (const StateError& error) {
        // The message has to show the way round, beginning with the type that was asked for.
        EXPECT_NE(std::string(error.what()).find("Hen → "), std::string::npos) << error.what();
    }
}

TEST_F(ContainerTest, SignalsReachTheirListenersAsLongAsTheyLive) {
    struct Rain {
        int drops = 3;
    };
    SignalBus bus;
    // A signal must be declared before it is fired, even when nobody listens.
    EXPECT_THROW(bus.Fire(Rain()), ArgumentError);
    bus.Declare<Rain>();
    const Ref<SceneObject> umbrella = app.World().Make("Umbrella");
    int drops = 0;
    // The listener is bound to the umbrella. Once that is destroyed and a step has passed, the
    // second rain is not heard, so the sum stays at 3 instead of 6.
    bus.Fired<Rain>().Add(umbrella.Get(), [&](const Rain& rain) { drops += rain.drops; });
    bus.Fire(Rain());
    umbrella->Destroy();
    app.Step();
    bus.Fire(Rain());
    EXPECT_EQ(drops, 3);
}
