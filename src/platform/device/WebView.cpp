/*
 * Shows a panel built from a template in place of a browser. The setters keep their values in
 * fields, and FillPanel copies them to the panel if there is one, so they work before Show as well
 * as after. The panel is there only while the view is both shown and in service: Show and
 * EnterService open it, Hide and LeaveService close it. While it is open, FitPanel lays it over
 * the frame or the followed area in the CameraRigs phase.
 */
#include "platform/device/WebView.h"

#include <array>

#include "platform/description/Register.h"
#include "platform/device/Opener.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/scenes/SceneBuilder.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Label.h"

PLATFORM_REGISTER(platform::WebView)

namespace platform {

// The methods below find the parts by path, such as "Page/Toolbar/Done", so a name changed here
// must be changed there too.
static constexpr const char* panelTemplate = R"({
    "name": "WebPage", "rect": {}, "components": [{ "$type": "Canvas", "sortingOrder": 30000 }], "children": [
    { "name": "Page", "rect": { "anchor": [0, 0], "pivot": [0, 0] },
      "components": [{ "$type": "Image", "colour": "#FFF6E5" }], "children": [
        { "name": "Address", "rect": { "anchorMin": [0, 0], "anchorMax": [1, 1], "margins": [24, 24, 24, 112] },
          "components": [{ "$type": "Label", "size": 28, "colour": "#6B4E9B" }, { "$type": "Button" }] },
        { "name": "Toolbar", "rect": { "anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "size": [0, 96] },
          "components": [{ "$type": "Image", "colour": "#BFE8F5" }], "children": [
            { "name": "Done", "rect": { "anchor": [0, 0.5], "pivot": [0, 0.5], "size": [200, 96] },
              "components": [{ "$type": "Label", "size": 32, "colour": "#3B3355" }, { "$type": "Button" }] }] }] }] })";

void WebView::EnterService() {
    keys.BackPressed().Add(this, &WebView::AskToClose);
    // LeaveService closes the panel but leaves isShown as it is, so a view that returns to service
    // opens again by itself.
    if (isShown) OpenPanel();
}

void WebView::LeaveService() {
    keys.BackPressed().Remove(this, &WebView::AskToClose);
    ClosePanel();
}

void WebView::SetFrame(Rect pixels) {
    frame = pixels;
    // Frame prefers the area, so it has to go for the fixed pixels to count.
    area = nullptr;
}

void WebView::SetToolbar(Toolbar newToolbar) {
    toolbar = newToolbar;
    FillPanel();
}

void WebView::SetDoneText(std::string text) {
    doneText = std::move(text);
    FillPanel();
}

void WebView::Load(std::string address) {
    page = std::move(address);
    FillPanel();
    Detach(Visit(page));
}

Task<> WebView::Visit(std::string address) {
    // Each visit takes a new number. After the wait an older one finds that visits has moved on
    // and stays silent: two loads within one frame raise two starts but one finish.
    const int visit = ++visits;
    pageStarted.Raise(address);
    co_await NextFrame(Lifetime());
    if (visit == visits) pageFinished.Raise({Opener::CanOpen(address) ? 200 : 0, address});
}

void WebView::Show() {
    isShown = true;
    if (IsInService()) OpenPanel();
}

void WebView::Hide() {
    isShown = false;
    ClosePanel();
}

void WebView::AskToClose() {
    // Listeners get this by reference and may clear mayClose, so it is read only after they have
    // run.
    CloseRequest request;
    shouldClose.Raise(request);
    if (request.mayClose) Hide();
}

void WebView::OpenPanel() {
    // A repeated Show keeps the open panel instead of copying a second one and losing hold of the
    // first.
    if (panel) return;
    const std::shared_ptr<SceneObject> plan = SceneBuilder::BuildTemplate(
        {.kind = "template", .name = "WebPage", .identity = "WebPage", .bytes = panelTemplate});
    panel = The<World>().Copy(*plan);
    panel->KeepAcrossScenes();  // it goes with this view, wherever that stands
    panel->FindChild("Page/Toolbar/Done")->Find<Button>()->Clicked().Add(this, &WebView::AskToClose);
    // The page is read at the touch, so the button opens the address loaded last.
    panel->FindChild("Page/Address")->Find<Button>()->Clicked().Add(this, [this] {
        The<Opener>().Open(page);
    });
    keys.SetEnabled(true);
    fitting = The<Phases>().At(Phase::CameraRigs).Add(this, &WebView::FitPanel);
    FillPanel();
    FitPanel();
}

void WebView::ClosePanel() {
    fitting.End();
    keys.SetEnabled(false);
    if (panel) panel->Destroy();
    panel = nullptr;
}

void WebView::FillPanel() {
    if (!panel) return;
    panel->FindChild("Page/Toolbar")->SetActive(toolbar == Toolbar::Shown);
    panel->FindChild("Page/Toolbar/Done")->Find<Label>()->SetText(doneText);
    panel->FindChild("Page/Address")->Find<Label>()->SetText(page);
}

// Pixels of the screen.
Rect WebView::Frame() const {
    // Without an area, or with one outside a canvas, the fixed frame counts, and without that the
    // safe area.
    const Ref<Canvas> canvas = area ? area->FindCanvas() : nullptr;
    if (!canvas) return frame.value_or(The<Facts>().SafeArea());
    const Matrix toScreen = canvas->WorldToScreen();
    const std::array<Vector3, 4> corners = area->WorldCorners();
    return Rect::Between(toScreen.Point(corners[0]).XY(), toScreen.Point(corners[2]).XY());
}

void WebView::FitPanel() {
    if (!panel) return;
    const float scale = panel->Find<Canvas>()->ScaleFactor();
    auto& rectangle = static_cast<RectTransform&>(panel->FindChild("Page")->Place());
    const Rect pixels = Frame();
    // Page has its anchor and pivot at [0, 0], so its position is the frame's lower corner.
    // Dividing turns pixels into canvas units: at a scale of 2, 800 pixels become 400.
    rectangle.SetAnchoredPosition(pixels.Min() / scale);
    rectangle.SetSize(pixels.Size() / scale);
}

}  // namespace platform
