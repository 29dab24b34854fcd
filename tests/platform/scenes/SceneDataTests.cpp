/*
 * Checks how templates and data files written as JSON become objects, components and assets with
 * links between them. The tests put small files into the app under a key, copy or load that key,
 * and read the links back as text. Step, Walk and Block exist only to be named by such data, which
 * their description and registration make possible. Faulty data is judged by the words of its
 * error.
 */
#include <gmock/gmock.h>

#include "platform/loading/AssetLink.h"
#include "support/TestApp.h"

namespace {

struct Step : Component {
    int32_t length = 0;
    BOOST_DESCRIBE_CLASS(Step, (Component), (), (length), ())
};
PLATFORM_REGISTER(Step)

struct Walk : Component {
    std::vector<Ref<Step>> steps;
    // Writes each step as its length and the name of its object, so "3@Duck " is a step of length
    // 3 on Duck. The text shows which component a link found.
    std::string Text() const {
        std::string text;
        for (const Ref<Step>& step : steps) text += fmt::format("{}@{} ", step->length, step->Name());
        return text;
    }
    BOOST_DESCRIBE_CLASS(Walk, (Component), (), (steps), ())
};
PLATFORM_REGISTER(Walk)

// Blocks stack on each other, and on their own kind.
struct Block : DataAsset {
    // This link does not keep the other block alive, so two blocks may point at each other,
    // whereas the look below is owned.
    AssetLink<Block> below;
    std::shared_ptr<Template> look;
    BOOST_DESCRIBE_CLASS(Block, (DataAsset), (), (below, look), ())
};
PLATFORM_REGISTER(Block)

struct SceneDataTest : testing::Test {
    std::string Walked(const std::string& key) { return app.Copy(key)->Find<Walk>()->Text(); }
    // Puts the data under one and the same key, copies it and gives back the error's words. If the
    // copy succeeds the answer is "none", in which no expected text is found.
    std::string FaultOf(const std::string& data) {
        app.Put("wrong.template", data);
        try {
            app.Copy("wrong");
        } catch (const std::exception& error) {
            return error.what();
        }
        return "none";
    }
    TestApp app;
};

}  // namespace

TEST_F(SceneDataTest, AComponentCanBeWrittenWhereItIsUsed) {
    app.Put("walk.template", R"({"name": "Duck", "components": [
        {"$type": "Walk", "steps": [{"$type": "Step", "$name": "long", "length": 3}, {"$type": "Step", "length": 1},
                                    "Duck#long"]}]})");
    // The last entry names the first step again instead of making one, so there are three links
    // but only two components.
    EXPECT_EQ(Walked("walk"), "3@Duck 1@Duck 3@Duck ");
    const Ref<SceneObject> duck = app.Copy("walk");
    EXPECT_EQ(duck->FindAll<Step>().size(), 2);

    // A copy that sets the field anew takes the old ones off, but for those that others may name.
    app.Put("hop.template",
            R"({"template": "walk", "set": {"Walk.steps": [{"$type": "Step", "length": 7}]}})");
    EXPECT_EQ(Walked("hop"), "7@Duck ");
    // The two are the new step of length 7 and the old one called long. The nameless step of
    // length 1 is gone.
    EXPECT_EQ(app.Copy("hop")->FindAll<Step>().size(), 2);
}

TEST_F(SceneDataTest, ACopyChangesPartsOfItsTemplate) {
    app.Put("duck.template", R"({"name": "Duck", "children": [
        {"name": "Hat"}, {"name": "Foot", "components": [{"$type": "Step", "length": 1}]}]})");
    // Parts are found by the child's name, and what they say is added to the template's child. The
    // new Walk on Foot therefore finds the Step that came with the duck.
    app.Put("bare.template", R"({"template": "duck", "parts": {
        "Hat": {"active": false}, "Foot": {"components": [{"$type": "Walk", "steps": ["Foot"]}]}}})");
    const Ref<SceneObject> duck = app.Copy("bare");
    EXPECT_FALSE(duck->FindChild("Hat")->IsActive());
    EXPECT_EQ(duck->FindBelow<Walk>()->Text(), "1@Foot ");

    app.Put("pond/duck.template", R"({"name": "Duck", "children": [
        {"name": "Foot", "components": [{"$type": "Step", "length": 5}]}]})");
    app.Put("guest.template", R"({"components": [{"$type": "Walk", "steps": ["@pond/duck/Foot"]}]})");
    // The path leads into the other template, so the length is 5 and not the 1 of the duck above.
    EXPECT_EQ(Walked("guest"), "5@Foot ");
}

TEST_F(SceneDataTest, WhatCouldMeanSeveralThingsIsAnError) {
    // Three faults follow: an object with two fitting components, a name borne by two children,
    // and a component of the wrong type written in place.
    EXPECT_THAT(FaultOf(R"({"name": "Duck", "components": [{"$type": "Step"}, {"$type": "Step"},
        {"$type": "Walk", "steps": ["Duck"]}]})"),
                testing::HasSubstr("could be its"));
    EXPECT_THAT(FaultOf(R"({"name": "Duck", "children": [{"name": "Foot"}, {"name": "Foot"}], "components": [
        {"$type": "Walk", "steps": ["Foot"]}]})"),
                testing::HasSubstr("there are several objects called 'Foot'"));
    EXPECT_THAT(
        FaultOf(R"({"name": "Duck", "components": [{"$type": "Walk", "steps": [{"$type": "Walk"}]}]})"),
        testing::HasSubstr("is wanted"));
}

TEST_F(SceneDataTest, AWrongNameIsToldWithItsFileAndPlace) {
    EXPECT_THAT(
        FaultOf(R"({"name": "Duck", "components": [{"$type": "Walk", "steps": [{"$type": "Stepp"}]}]})"),
        testing::AllOf(testing::HasSubstr("wrong.template: Duck"),
                       testing::HasSubstr("did you mean 'Step'")));
}

TEST_F(SceneDataTest, DataMayReferInCirclesAndKeepsItsTemplates) {
    app.Put("look.template", R"({"name": "Wooden"})");
    app.Put("one.data", R"({"$type": "Block", "below": "two", "look": "look"})");
    app.Put("two.data", R"({"$type": "Block", "below": "one"})");
    const auto one = The<Assets>().Load<Block>("one");
    // Loading one block does not load the block it links to, so the link is empty until somebody
    // loads that one.
    EXPECT_FALSE(one->below);
    auto two = The<Assets>().Load<Block>("two");
    EXPECT_EQ(one->below.Get(), two.get());
    EXPECT_EQ(two->below.Get(), one.get());
    // This was the last owner of the second block. The link empties itself, while the look, held
    // by a shared pointer, is still there.
    two = nullptr;
    EXPECT_FALSE(one->below);
    EXPECT_EQ(one->look->Root().Name(), "Wooden");
}
