/*
 * Starts the delivered app against a local backend and an events host, and walks it through menu,
 * activities and parents' area as a child or parent would. The constructor points the app to these
 * servers before it starts it. The moves find objects by name, send touches through `fingers` and
 * step the app until the next place can be touched.
 */
#include "support/RealApp.h"

#include "app/start/Start.h"
#include "backend/configs/DeploymentSettings.h"
#include "platform/drawing/Screen.h"
#include "platform/loading/KeyedAssets.h"

// What the whole run speaks; none: English.
static const char* Language() { return std::getenv("TINDLE_LANGUAGE"); }

// Whoever speaks German sits before another display: by the length of the test's name a wide or a narrow one.
static Facts OfItsChild(Facts facts) {
    // Without a language the test's own facts stay as they are.
    if (!Language()) return facts;
    facts.systemLanguageCode = Language();
    // There is a current test only while one is being made or run, so a `RealApp` cannot be built
    // outside of it. A name of 4 letters gives 1366 x 768, one of 5 gives 1024 x 768, whatever
    // size the test asked for.
    const std::string_view test = testing::UnitTest::GetInstance()->current_test_info()->name();
    facts.screenSize = test.size() % 2 == 0 ? Vector2Int(1366, 768) : Vector2Int(1024, 768);
    return facts;
}

RealApp::RealApp(Facts facts) : app(OfItsChild(std::move(facts))) {
    The<KeyedAssets>().SetRuntimePath(TINDLE_PACKED);
    backend.SetConfig("game", Json::object());
    auto& deployment = The<Varrow::Tindle::Configs::DeploymentSettings>();
    deployment.ApiUrl = backend.ApiUrl();
    deployment.EndpointUrl = host.EventsAddress();
    deployment.BasicCredentials = "dGjoJXvaOmOcj2F=";
    // An announced error must also come, or `TestApp` fails the test at its end.
    app.Expect("Resource not found");  // a new player has no save
    if (!Language()) fingers.BecomeSmall();
    opening = Varrow::Tindle::Start();
}

bool RealApp::CanTouch(const std::string& object) const {
    try {
        Spot(object).Find();
        return true;
    } catch (const Error&) {
        return false;
    }
}

Spot RealApp::OnScreen(float x, float y) {
    const Vector2Int size = The<Screen>().Size();
    return Vector2(x * float(size.x), y * float(size.y));
}

void RealApp::WaitForMenu() {
    app.RunUntil([this] { return CanTouch("Settings"); }, 60);
    // `RunUntil` notes a failure but does not stop the test, so the screen can still be kept as a
    // picture here.
    if (!CanTouch("Settings")) Save("no-menu");
    app.Run(0.5);
}

void RealApp::Play(const std::string& id) {
    // "beach_puzzle" gives "beach"; an id without an underscore is its own theme.
    const std::string theme = id.substr(0, id.find('_'));
    for (int swipes = 0; !CanTouch(theme) && swipes < 12; ++swipes) {
        const Vector2 strip = Spot("Strip/View").Find();
        fingers.Drag(strip, strip - Vector2(200, 0));
        app.Run(0.8);
    }
    fingers.Tap(theme);
    app.RunUntil([&] { return CanTouch(id); });
    app.Run(0.5);
    const Vector2 card = Spot(id).Find();
    fingers.Drag(card, card + Vector2(0, 24), 2);  // as small hands do, it slips
    app.Run(1.5);
    // If menu and picture can still be touched, the first touch has only unwrapped it, and a
    // second one opens it.
    if (CanTouch("Settings") && CanTouch(id)) fingers.Tap(id);  // it was a gift
    app.RunUntil([&] { return CanTouch("Exit"); }, 20);
    app.Run(0.5);
}

void RealApp::Leave() {
    fingers.Tap("Exit");
    WaitForMenu();
}

void RealApp::LeaveByKey() {
    fingers.PressEscape();
    WaitForMenu();
}

void RealApp::EnterParentsArea() {
    fingers.Tap("Settings");
    app.RunUntil([this] { return CanTouch("Key 1"); });
    app.Run(0.4);
    // Taken from the app's clock, not the machine's: in 2024 it types 1, 9, 8, 9.
    const int year = The<Clock>().LocalNow().Split().year - 35;
    for (const char digit : std::to_string(year)) fingers.TapOnce(std::string("Key ") + digit);
    app.RunUntil([this] { return CanTouch("button_home"); });
    app.Run(0.4);
}

void RealApp::Save(const std::string& picture) const {
    // The language goes into the name, so that runs in several languages do not overwrite each
    // other's pictures.
    Picture::OfScreen().Save(Language() ? picture + " " + Language() : picture);
}

std::vector<Json> RealApp::Records(const std::string& name) const {
    std::vector<Json> records;
    // The event's data is JSON written as text within JSON, so it is parsed a second time.
    for (const Json& event : host.Events())
        if (event.value("event_name", "") == name)
            records.push_back(Json::parse(event["event_data"].get<std::string>()));
    return records;
}
