#pragma once

#include "activity_framework/base/Operation.h"
#include "support/Outcome.h"
#include "support/Story.h"
#include "support/TestApp.h"

using namespace Olm_Core::Templates::Base;
using Operations::Operation;

class Say : public Operation {
    void Do() override { story += word; }

    std::string word;

    BOOST_DESCRIBE_CLASS(Say, (Operation), (), (), (word))
};

// Falls silent when it is cancelled.
class SayLater : public Operation {
    Task<> Execute(CancellationToken ct) override {
        for (int frame = 0; frame < frames; ++frame) co_await NextFrame(ct);
        story += word;
    }

    std::string word;
    int frames = 1;

    BOOST_DESCRIBE_CLASS(SayLater, (Operation), (), (), (word, frames))
};

class Stumble : public Operation {
    void Do() override { throw StateError("stumbled"); }

    BOOST_DESCRIBE_CLASS(Stumble, (Operation), (), (), ())
};

PLATFORM_REGISTER(Say, SayLater, Stumble)

// Plays small scenes that are written in the test. An operation that is to be played stands on "Stage".
class StageTest : public testing::Test {
protected:
    StageTest() { story.clear(); }

    void Set(const std::string& objects) {
        app.Put("stage.scene", R"({"objects": [)" + objects + "]}");
        app.Open("stage");
    }
    static std::string Stage(const std::string& operation) {
        return R"({"name": "Stage", "components": [)" + operation + "]}";
    }

    Task<> Begin(CancellationToken ct = {}) {
        return SafeExecute(app.Find("Stage")->Find<Operation>(), std::move(ct));
    }
    std::string Play(const std::string& operation) {
        Set(Stage(operation));
        return PlayAgain();
    }
    std::string PlayAgain() {
        OutcomeOf(app, Begin());
        return TakeStory();
    }

    TestApp app;
};
