/*
 * Runs a stage from its boot operation, through a wait that looks at the winning condition each
 * frame, to its finish operation. EndStageOperation finds the current stage through the provider
 * and asks it to end, which the waiting loop notices. The installer lets others ask for the
 * current stage directly.
 */
#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"
#include "activity_framework/stages/Stage.h"

namespace Olm_Core::Templates::Base {

namespace Stages {

using Operations::Operation;
using Operations::SafeExecute;

// Lasts until its condition is met or somebody ends it.
class DefaultStage : public Stage {
    void End() override { _endStageRequested = true; }

    Task<> Process(CancellationToken ct) override {
        co_await SafeExecute(_bootOperation, ct);
        if (!_winningConditions) throw StateError(NameOf(this) + " has no winning condition");
        // Comes after the boot operation, so the condition starts from the state which that
        // operation leaves behind.
        _winningConditions->Init();
        // The tests come before the wait, so a condition that is met at once costs no frame.
        while (!ct.IsCancelled() && !_winningConditions->IsMet() && !_endStageRequested)
            co_await NextFrame(ct);
        // Cleared after the loop and not before it, so an End during the boot operation still
        // counts, and a later run of the same stage does not end at once.
        _endStageRequested = false;
        co_await SafeExecute(_finishOperation, ct);
    }

    Ref<Operation> _bootOperation;
    Ref<Operation> _finishOperation;
    Ref<Conditions::Condition> _winningConditions;
    bool _endStageRequested = false;

    BOOST_DESCRIBE_CLASS(DefaultStage, (Stage), (), (),
                         (_bootOperation, _finishOperation, _winningConditions))
};

class StageInstaller : public Installer {
    void InstallBindings(Container& container) override {
        container.Bind<StageProvider>();
        const auto provider = container.Resolve<StageProvider>();
        // Asks the provider when it is called, instead of binding the stage that is current during
        // installation.
        container.Bind<Stage>().From([provider](const Request&) { return provider->CurrentStage(); });
    }

    BOOST_DESCRIBE_CLASS(StageInstaller, (Installer), (), (), ())
};

PLATFORM_REGISTER(DefaultStage, StageInstaller)

}  // namespace Stages

namespace Operations {

class EndStageOperation : public Operation {
    void Do() override { _stageProvider->CurrentStage()->End(); }

    Service<Stages::StageProvider> _stageProvider;

    BOOST_DESCRIBE_CLASS(EndStageOperation, (Operation), (), (), (_stageProvider))
};

PLATFORM_REGISTER(EndStageOperation)

}  // namespace Operations

}  // namespace Olm_Core::Templates::Base
