#include "app/activities/Activity.h"
#include "platform/scenes/Template.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/CameraProvider.h"
#include "presentation/input/InputReader.h"
#include "presentation/windows/WindowManager.h"

namespace Olm_Core::Templates::Base {

using namespace EnvCore::Activities;
using namespace EnvCore::CameraControl;

// What every activity of this kind offers to its parts.
class ActivityInstaller : public Installer {
public:
    // For the exit button, which all activities share: their drivers differ.
    void Finish(ActivityFinishReason reason) { _activity->Finish(reason); }

private:
    void InstallBindings(Container& container) override {
        if (!_activity) _activity = Object().Find<Activity>();
        container.Bind<UI::WindowManager>().OnCopyOf(_windowManagerTemplate->Root());
        container.Bind<CameraProvider>();
        const auto provider = container.Resolve<CameraProvider>();
        provider->SetCameraController(_cameraController);
        container.Bind<ICameraController>().From(
            [provider](const Request&) { return provider->GetCameraController(); });
        container.Bind<IActivityHandle>().Instance(_activity);
        container.Bind<EnvCore::Input::InputReader>().Instance(_inputReader);
        container.Bind<Stats::ActivityRoundsTracker, Stats::IActivityRoundsTracker>();
    }

    std::shared_ptr<Template> _windowManagerTemplate;
    Ref<CameraController> _cameraController;
    Ref<Activity> _activity;  // none: the one on its own object
    Ref<EnvCore::Input::InputReader> _inputReader;

    BOOST_DESCRIBE_CLASS(ActivityInstaller, (Installer), (Finish), (),
                         (_windowManagerTemplate, _cameraController, _activity, _inputReader))
};

PLATFORM_REGISTER(ActivityInstaller)

}  // namespace Olm_Core::Templates::Base
