#include "app/loading/LoadingService.h"
#include "support/RealApp.h"

// What may come between a child and its play.

namespace {

struct HurdlesTest : testing::Test, RealApp {};

}  // namespace

TEST_F(HurdlesTest, WhileAServerTakesItsTimeAFriendHopsAlong) {
    backend.Script(std::string("GET ") + GameBackend::root + "/Games/tndl/Configs",
                   {{.body = "[]", .fault = Server::Fault::Stalled}});
    app.RunUntil([this] { return bool(app.World().Find<Varrow::Tindle::Loading::LoadingWindow>()); });
    app.Run(0.5);
    Save("slow");
    fingers.PressEscape();  // makes the friend bounce
    app.Run(0.5);
    EXPECT_FALSE(The<Notices>().IsQuitting() || CanTouch("Settings"));
    backend.Release();
    WaitForMenu();
}
