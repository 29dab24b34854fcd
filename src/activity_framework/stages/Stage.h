#pragma once

namespace Olm_Core::Templates::Base::Stages {

class Stage;

// Tells all parts of an activity which stage it is at: the latest that was booted. Behind its end it reads as
// none.
class StageProvider {
public:
    const Ref<Stage>& CurrentStage() const { return currentStage; }
    void SetCurrentStage(Ref<Stage> stage) { currentStage = std::move(stage); }

private:
    Ref<Stage> currentStage;
};

// What is played in one level. Each is played once.
class Stage : public Behaviour {
public:
    Task<> Boot(CancellationToken ct) {
        _stageProvider->SetCurrentStage(this);
        return Process(std::move(ct));
    }
    virtual void End() = 0;

protected:
    virtual Task<> Process(CancellationToken ct) = 0;

private:
    Service<StageProvider> _stageProvider;

    BOOST_DESCRIBE_CLASS(Stage, (Behaviour), (End), (), (_stageProvider))
};

}  // namespace Olm_Core::Templates::Base::Stages
