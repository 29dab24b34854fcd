#pragma once

#include "assets/scenes/Stage.h"

namespace Olm_Core::SceneManagement {

// What can be done with an open scene. Booting or shutting a stage that it does not have throws; the other
// stages stay as they are.
class ISceneController : public Disposable {
public:
    virtual Ref<platform::Scene> Scene() const = 0;

    template <class TStage>
    Ref<TStage> BootStage() {
        return Boot(Find<TStage>(AnyKey));
    }
    template <class TStage, class TKey>
    Ref<TStage> BootStage(const TKey& key) {
        return Boot(Find<TStage>([&](const TStage& stage) { return stage.Key() == key; }));
    }

    template <class TStage>
    void ShutStage() {
        Shut(*Find<TStage>(AnyKey));
    }
    template <class TStage, class TKey>
    void ShutStage(const TKey& key) {
        Shut(*Find<TStage>([&](const TStage& stage) { return stage.Key() == key; }));
    }
    virtual void ShutAll() = 0;

protected:
    virtual const std::vector<Ref<Stage>>& AllStages() const = 0;
    static void Shut(Stage& stage) { stage.Object().SetActive(false); }

private:
    static constexpr auto AnyKey = [](const Stage&) { return true; };

    template <class TStage, class Match>
    Ref<TStage> Find(Match match) const {
        for (const Ref<Stage>& stage : AllStages())
            if (const Ref<TStage> found = stage.template As<TStage>(); found && match(*found)) return found;
        throw StateError(fmt::format("Stage with type {} not found!", TypeName(typeid(TStage))));
    }

    template <class TStage>
    static Ref<TStage> Boot(Ref<TStage> stage) {
        stage->Object().SetActive(true);
        stage->Activate();
        return stage;
    }
};

}  // namespace Olm_Core::SceneManagement
