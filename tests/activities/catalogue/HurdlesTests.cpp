#include "support/RealApp.h"

// What may come between a child and its play.

namespace {

struct HurdlesTest : testing::Test, RealApp {};

}  // namespace

TEST_F(HurdlesTest, AServerThatNeverAnswersKeepsNobodyFromPlaying) {
    backend.Script(std::string("GET ") + GameBackend::root + "/Games/tndl/Configs",
                   {{.body = "[]", .fault = Server::Fault::Stalled}});
    app.RunUntil([this] { return CanTouch("Settings"); }, 8);
    backend.Release();
    Play("beach_bay");
    Leave();
}
