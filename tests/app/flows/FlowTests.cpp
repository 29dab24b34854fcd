/*
 * Drives a FlowMaster through flows that halt at a gate until the test opens it, and checks which
 * tokens get cancelled and who resumes. A Step writes its progress to the shared story and leaves
 * itself in a static pointer, so a test can reach a flow that the master created. The fixture
 * clears the story before it starts First, because the vector outlives a single test.
 */
#include <gmock/gmock.h>

#include "app/flows/Flow.h"
#include "support/TestApp.h"

using namespace Olm_Core::Flows;
using testing::ElementsAre;

namespace {

std::vector<std::string> story;

// Begins, and goes on as soon as the test says so.
template <int name>
struct Step : Flow<VoidFlowData> {
    using Flow::Flow;
    // The tests read current and token straight after a start, with no frame in between, so this
    // has to reach the gate within the starting call.
    Task<> Process(VoidFlowData, CancellationToken ct) override {
        story.push_back(fmt::format("{} begins", name));
        token = ct;
        current = this;
        co_await go.Result();
        story.push_back(fmt::format("{} goes on", name));
    }
    void OnFinish() override { story.push_back(fmt::format("{} is told", name)); }

    using Flow::FinishAndSwitchTo;
    using Flow::Return;
    using Flow::RunSubFlow;
    CompletionSource<> go;
    CancellationToken token;
    static inline Step* current;
};
using First = Step<1>;
using Second = Step<2>;
using Third = Step<3>;

struct FlowTest : testing::Test {
    FlowTest() {
        story.clear();
        master.StartWith<First>();
    }
    TestApp app;
    Container container{"Flows"};
    FlowMaster master{Ref<Container>(&container)};
};

}  // namespace

TEST_F(FlowTest, ASuccessorTakesThePlaceAndTheOldOneIsCancelled) {
    // The static pointer owns nothing. This share keeps the flow alive once the switch has taken
    // it off the stack, as it is still used below.
    const auto first = std::static_pointer_cast<First>(First::current->shared_from_this());
    first->FinishAndSwitchTo<Second>();
    EXPECT_TRUE(first->token.IsCancelled());
    EXPECT_FALSE(Second::current->token.IsCancelled());
    EXPECT_EQ(story.back(), "2 begins");

    // Off the stack it can still switch, and then replaces everything.
    first->FinishAndSwitchTo<Third>();
    EXPECT_TRUE(Second::current->token.IsCancelled());
    EXPECT_EQ(story.back(), "3 begins");
    first->go.Complete();
}

TEST_F(FlowTest, WhoeverStartedASubFlowWaitsForItsSuccessorsToo) {
    const Task<> waiting = First::current->RunSubFlow<Second>({});
    Second::current->FinishAndSwitchTo<Third>();
    EXPECT_FALSE(waiting.IsDone());
    Third::current->go.Complete();
    // Third took Second's place, so the task handed out for Second ends with Third.
    EXPECT_TRUE(waiting.IsDone());
    EXPECT_FALSE(First::current->token.IsCancelled());
    EXPECT_THAT(story, testing::Contains("3 goes on"));
}

TEST_F(FlowTest, AFlowThatReturnsTakesDownOnlyWhatIsAboveIt) {
    Ignore(First::current->RunSubFlow<Second>({}));
    // Second comes in as a parameter, not a capture: the coroutine frame keeps its own copy after
    // the temporary lambda has gone. The token check stops a flow that is being taken down from
    // switching, which would replace First as well.
    Detach([](Second* second) -> Task<> {
        co_await second->RunSubFlow<Third>({});
        if (!second->token.IsCancelled()) second->FinishAndSwitchTo<Third>();
    }(Second::current));
    Second::current->Return();
    EXPECT_TRUE(Second::current->token.IsCancelled());
    EXPECT_FALSE(First::current->token.IsCancelled());
}
