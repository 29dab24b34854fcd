/*
 * Checks when the manager probes the network and what it makes of the answers. Begin hands it a
 * start status and a probe that counts itself, takes probeSeconds and then reports what the
 * fixture's fields say; app.Run lets the time pass in between. The probe counts therefore tell
 * which interval was in use.
 */
#include <gtest/gtest.h>

#include "backend/http/ConnectionStatusManager.h"
#include "platform/tasks/Waits.h"
#include "support/Outcome.h"

using namespace Fenn::Networking;
using Status = InternetConnectionStatus;

namespace {

struct ConnectionStatusTest : testing::Test {
    void Begin(Status status, const NetworkSettings& settings = {}) {
        // Probe is a static coroutine that gets the fixture as a parameter, because parameters are
        // copied into the coroutine's frame, while the captures of a lambda live no longer than
        // the lambda.
        manager->InternalInitialize(status, [this] { return Probe(this); }, settings);
    }
    static Task<Status> Probe(ConnectionStatusTest* test) {
        // Counted before the delay, so probes is the number of probes begun, not of those ended.
        // The result is read after the delay.
        ++test->probes;
        co_await Delay(test->probeSeconds);
        if (test->isBroken) throw Error("no probe");
        co_return test->network;
    }
    bool IsConnected() { return OutcomeOf(app, manager->IsConnectedToInternet()); }

    TestApp app;
    std::shared_ptr<ConnectionStatusManager> manager = std::make_shared<ConnectionStatusManager>();
    Status network = Status::Online;
    double probeSeconds = 0;
    bool isBroken = false;
    int probes = 0;
};

}  // namespace

TEST_F(ConnectionStatusTest, ProbesComeMoreOftenWhileOffline) {
    std::vector<Status> told;
    manager->Status().Watch(manager.get(), [&](Status status) { told.push_back(status); });
    EXPECT_FALSE(IsConnected());
    app.Run(40);
    EXPECT_EQ(probes, 0);

    Begin(Status::Online);
    EXPECT_TRUE(IsConnected());
    app.Run(29);
    EXPECT_EQ(probes, 0);
    network = Status::Offline;
    app.Run(2);
    EXPECT_EQ(probes, 1);
    EXPECT_FALSE(IsConnected());
    app.Run(10);
    EXPECT_EQ(probes, 3);
    network = Status::Online;
    // Offline probes come 5 s apart, at 30, 35 and 40 s. The fourth, at 45 s, finds the network,
    // and the next is not due before 75 s, after this run has ended at 71 s.
    app.Run(30);
    EXPECT_EQ(probes, 4);
    // Three probes in a row gave Offline, yet it is told once: only changes reach the watcher.
    EXPECT_EQ(told, (std::vector{Status::Unknown, Status::Online, Status::Offline, Status::Online}));
}

TEST_F(ConnectionStatusTest, ASlowProbeIsNeverOvertaken) {
    probeSeconds = 12;
    Begin(Status::Offline);
    // The probe begins at 5 s and lasts 12. Without waiting for it, others would have begun at 10
    // and 15 s.
    app.Run(16);
    EXPECT_EQ(probes, 1);
    app.Run(5);  // it has ended online at 17 s
    EXPECT_TRUE(IsConnected());
    EXPECT_EQ(probes, 1);

    Begin(Status::Offline);
    app.Run(6);
    Begin(Status::Offline);  // what is under way belongs to the past
    // The first Begin's probe ends with Online 11 s into this run, the second's only after 17 s.
    // Still being offline shows that the older result was dropped.
    app.Run(12);
    EXPECT_FALSE(IsConnected());
}

TEST_F(ConnectionStatusTest, FailedProbesAndBadSettingsDoNotStopIt) {
    app.Expect("Error checking connection status: no probe");
    isBroken = true;
    NetworkSettings settings;
    // Intervals of 0 must not lead to a probe in every frame: one probe in 6 s shows that they are
    // not taken as they are.
    settings.OnlineCheckInterval = settings.OfflineCheckInterval = 0;
    Begin(Status::Unknown, settings);
    app.Run(6);
    EXPECT_EQ(probes, 1);
    isBroken = false;
    app.Run(5);
    EXPECT_TRUE(IsConnected());

    The<Notices>().TellQuitting();
    app.Run(60);
    // The second probe is the one that found the network again; after the notice of quitting, 60 s
    // bring no third.
    EXPECT_EQ(probes, 2);
}
