#include <exception>
#include <string>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Log.h"
#include "platform/objects/SceneBuilder.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/window/Window.h"

// The first plain word among the start options names the scene to open.
static std::string SceneNamed(const std::vector<std::string>& options) {
    for (const std::string& option : options)
        if (!option.starts_with('-')) return option;
    return "start";
}

int main(int count, char** words) {
    using namespace platform;
    const std::vector<std::string> options(words + 1, words + count);
    try {
        Runtime runtime({.facts = Facts::FromSystem(options), .dataFolder = Runtime::UserDataFolder()});
        runtime.GetAssets().AddShelf(std::make_shared<FolderShelf>(TINDLE_CONTENT));
        runtime.The<Window>();
        Detach(runtime.GetWorld().Load(runtime.GetAssets().Load<SceneData>(SceneNamed(options))));
        runtime.Run();
        return 0;
    } catch (const std::exception& error) {
        Log::Exception(error);
        return 1;
    }
}
