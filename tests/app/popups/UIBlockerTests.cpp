/*
 * Blocks and releases the screen through UIBlockerService and watches the blocker window and the
 * opacity of its overlay. A block is known by its Guid, and the window stays until the last hold
 * is released. Blocks can ask for a shown or a hidden overlay, and a shown one appears only after
 * a delay.
 */
#include "app/loading/WindowsApp.h"
#include "app/popups/UIBlockerService.h"
#include "platform/ui/CanvasGroup.h"

using namespace Olm_Core::UI;

namespace {

struct UIBlockerTest : testing::Test, WindowsApp {
    UIBlockerTest() : WindowsApp(Content::Own) { project.Bind<UIBlockerService>(); }

    float OverlayAlpha() { return app.Find("Overlay")->Find<CanvasGroup>()->Alpha(); }
    bool IsWindowOpen() { return bool(Find<UIBlockerWindow>()); }

    Ref<UIBlockerService> service;
};

}  // namespace

TEST_F(UIBlockerTest, BlocksUntilTheLastOneHasReleasedIt) {
    service = project.Resolve<UIBlockerService>();
    const Guid early = service->Block(LoadingOverlay::Hidden);  // before the template is there
    EXPECT_TRUE(service->IsBlocked());
    app.RunUntil([&] { return IsWindowOpen(); });

    const Guid first = service->Block(LoadingOverlay::Shown), second = service->Block(LoadingOverlay::Shown);
    // Blocking again under a known id changes its overlay wish and also adds a hold, which matters
    // for the releases below.
    service->Block(first, LoadingOverlay::Hidden);
    service->Unblock(early);
    // Second alone still wants the overlay. It is invisible after 0.8 s and fully there after 2.2
    // s.
    Wait(0.8);
    EXPECT_EQ(OverlayAlpha(), 0);
    Wait(1.4);
    EXPECT_EQ(OverlayAlpha(), 1);
    Picture::OfScreen().Save("overlay");

    service->Unblock(first);
    EXPECT_EQ(OverlayAlpha(), 1);
    service->Unblock(second);
    EXPECT_EQ(OverlayAlpha(), 0);
    // Early and second are released and first was unblocked once, yet its other hold keeps the
    // window open without an overlay.
    EXPECT_TRUE(IsWindowOpen());
    service->Unblock(first);
    service->Unblock(first);
    EXPECT_FALSE(service->IsBlocked() || IsWindowOpen());

    service->Block(LoadingOverlay::Shown);
    EXPECT_TRUE(IsWindowOpen());
    service->UnblockAll();
    // A repeated release with nothing blocked must do no harm.
    service->UnblockAll();
    EXPECT_FALSE(service->IsBlocked() || IsWindowOpen());
}

TEST_F(UIBlockerTest, ACancelledBlockLeavesNothingBehind) {
    service = project.Resolve<UIBlockerService>();
    const Guid blocker = OutcomeOf(app, service->Block(0.1f, 0.2f, {}));
    EXPECT_EQ(OverlayAlpha(), 1);
    service->Unblock(blocker);

    const CancellationSource source;
    // The 5 in place of 0.2 keeps this call pending at 0.3 s, with the window already open.
    const Task<Guid> cancelled = service->Block(0.1f, 5, source.Token());
    app.Run(0.3);
    EXPECT_TRUE(IsWindowOpen());
    source.Cancel();
    app.Run(0.1);
    EXPECT_EQ(cancelled.Status(), TaskStatus::Cancelled);
    // A cancelled task yields no Guid, so the caller could not unblock by itself. The service has
    // to drop the hold.
    EXPECT_FALSE(service->IsBlocked() || IsWindowOpen());
}
