/*
 * Feeds the rating tracker with made-up activity endings and counts how often it asks for a
 * rating. Plays stands in for the activity manager and raises the completion signal on demand,
 * while Prompts counts the requests in place of showing them. The tracker gets both from the
 * container together with the preferences storage, and a second tracker checks that the answer
 * outlasts the first.
 */
#include <gtest/gtest.h>

#include "app/catalogue/ActivityData.h"
#include "app/rating/FirstActivityRateAppTracker.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "support/TestApp.h"

using namespace Olm_Core::EnvCore::Activities;
using Varrow::Tindle::Activities::FirstActivityRateAppTracker;

namespace {

struct Plays : IActivityManager {
    Listeners<const IActivityInfo&, const ActivityLoadMetaData&> OnActivityStart() override {
        return Listeners(started);
    }
    Listeners<const IActivityInfo&, const ActivityResult&> OnActivityComplete() override {
        return Listeners(completed);
    }
    ActivityInfo CurrentActivityData() const override { return nullptr; }
    // A coroutine that returns at once hands back a finished task with no activity, since nothing
    // is started here.
    Task<std::shared_ptr<IActivity>> StartActivity(ActivityInfo, CancellationToken) override {
        co_return nullptr;
    }
    void StopCurrentActivity() override {}

    void End(ActivityFinishReason reason) { completed.Raise(ActivityData(), {1, reason}); }

    Signal<const IActivityInfo&, const ActivityLoadMetaData&> started;
    Signal<const IActivityInfo&, const ActivityResult&> completed;
};

struct Prompts : Varrow::Tindle::Services::IRateAppService {
    void ShowRate(CancellationToken) override { ++count; }
    int count = 0;
};

}  // namespace

TEST(FirstActivityRateAppTrackerTest, ARatingIsAskedForOnceAfterTheFirstActivityThatWentWell) {
    using Olm_Core::Converter::DefaultJsonSerializer;
    TestApp app;
    // The test and the container share these objects, so an ending raised here reaches the tracker
    // and its prompts can be counted.
    const auto plays = std::make_shared<Plays>();
    const auto prompts = std::make_shared<Prompts>();
    Container container("Project");
    container.Bind<DefaultJsonSerializer, Olm_Core::Converter::IDataSerializer>().Instance(
        std::make_shared<DefaultJsonSerializer>());
    container.Bind<Olm_Core::LocalStorage::PreferencesStorageService,
                   Olm_Core::LocalStorage::ILocalStorageService>();
    container.Bind<Plays, IActivityManager>().Instance(plays);
    container.Bind<Prompts, Varrow::Tindle::Services::IRateAppService>().Instance(prompts);

    auto tracker = container.Create<FirstActivityRateAppTracker>();
    // An activity that broke down must neither ask for a rating nor use up the one chance.
    plays->End(ActivityFinishReason::Exception);
    EXPECT_EQ(prompts->count, 0);
    plays->End(ActivityFinishReason::Exited);
    // Leaving early and finishing are both tried after the failure, and the two together bring
    // exactly one prompt.
    plays->End(ActivityFinishReason::Completed);
    EXPECT_EQ(prompts->count, 1);

    // The new tracker is made before the assignment releases the old one, and has no state from it
    // but what went into storage. Without that record the next completed activity would raise the
    // count to 2.
    tracker = container.Create<FirstActivityRateAppTracker>();  // the next start of the app
    plays->End(ActivityFinishReason::Completed);
    EXPECT_EQ(prompts->count, 1);
}
