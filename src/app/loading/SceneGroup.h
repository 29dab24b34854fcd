#pragma once

#include <string>
#include <vector>

#include "platform/loading/KeyedAssets.h"

namespace platform {
BOOST_DESCRIBE_ENUM(SceneMode, Single, Additive)
}

namespace Fenn::SceneManagement {

// One scene of a group.
struct SceneData {
    bool isAlwaysAlive = false;  // stays when another group comes
    bool activeScene = false;    // new objects go there
    SceneMode loadingMode = SceneMode::Additive;
    std::string sceneRef;  // its address

    AssetHandle<SceneInstance> operationHandle;  // of the load, where this is a scene that was loaded

    std::string SceneName() const { return sceneRef.substr(sceneRef.rfind('/') + 1); }

    BOOST_DESCRIBE_CLASS(SceneData, (), (isAlwaysAlive, activeScene, loadingMode, sceneRef), (), ())
};

// Scenes that are in the world together.
class SceneGroup : public DataAsset {
public:
    const std::vector<SceneData>& Scenes() const { return scenes; }

    std::string groupName = "New Scene Group";
    bool locked = false;

private:
    std::vector<SceneData> scenes;

    BOOST_DESCRIBE_CLASS(SceneGroup, (DataAsset), (groupName, locked), (), (scenes))
};

}  // namespace Fenn::SceneManagement
