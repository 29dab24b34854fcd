#include "app/start/Start.h"

#include "platform/drawing/Display.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/pointer/Keys.h"
#include "platform/scenes/Template.h"
#include "platform/window/Window.h"

namespace Varrow::Tindle {

static void CopyProject() {
    World& world = The<World>();
    const auto project = The<Assets>().Load<Template>("Project");
    world.Copy(project->Root(), {.scene = &world.KeptObjects()})->Hold(project);
}

Task<> Start(std::string scene) {
    The<Assets>().Load("world");  // the rules that all scenes go by
    The<Window>();
    The<Display>();
    The<Keys>();  // polled keys and fingers are known from the first frame on
    const auto opening = The<KeyedAssets>().LoadScene(scene);  // is read while the services start
    if (scene == "start") CopyProject();
    co_await opening;
}

}  // namespace Varrow::Tindle
