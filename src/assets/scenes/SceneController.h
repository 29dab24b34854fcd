#pragma once

#include "assets/scenes/ISceneController.h"
#include "core/results/ReadOnlyCollections.h"

namespace Olm_Core::SceneManagement {

// Sits on a root of its scene and has the stages, which are all shut until somebody boots one.
class SceneController : public Behaviour, public ISceneController {
public:
    Ref<platform::Scene> Scene() const override { return Object().GetScene(); }
    DataStructures::ReadOnlyList<Ref<Stage>> Stages() const { return _stages; }
    void ShutAll() override;
    void Dispose() override {}

    // Takes all stages that are loaded. True when they are others than before.
    bool AcquireStages();

    void OnWake() override { ShutAll(); }

protected:
    const std::vector<Ref<Stage>>& AllStages() const override { return _stages; }

private:
    std::vector<Ref<Stage>> _stages;

    BOOST_DESCRIBE_CLASS(SceneController, (Behaviour), (ShutAll), (), (_stages))
};

}  // namespace Olm_Core::SceneManagement
