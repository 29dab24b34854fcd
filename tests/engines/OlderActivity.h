#pragma once

#include <boost/describe/enum_to_string.hpp>

#include "app/loading/SceneLoader.h"
#include "app/loading/WindowsApp.h"
#include "backend/analytics/IAnalyticServiceFactory.h"
#include "core/app/ActivityRoundCompletedSignal.h"
#include "platform/services/SignalBus.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/input/InputReader.h"

// Keeps what an activity reports.
class Mailbox : public Fenn::Analytic::IAnalyticServiceFactory, public Fenn::Analytic::IAnalyticService {
public:
    void InternalInitialize(std::shared_ptr<const Fenn::Analytic::AnalyticSettings>,
                            Ref<Fenn::Networking::IDataSender>, Ref<Fenn::Foundation::ISessionTimeTracker>,
                            std::shared_ptr<Fenn::Analytic::IAnalyticsGlobalParamsQuery>,
                            Ref<Fenn::Foundation::Storage::IStorageManager>) override {}
    // The mailbox is its own service, so the task is done at once and the Ref points back to this
    // object, with life as its lifetime mark.
    Task<Ref<IAnalyticService>> GetService() override { return Completed(Ref<IAnalyticService>(this, life)); }

    std::vector<std::string> letters;  // "sort_end {...}"

private:
    void LogRecord(Fenn::Analytic::AnalyticEventType type, std::string data,
                   std::optional<DateTime>) override {
        // Writes the event's name, a space and its data; a type without a described name gives an
        // empty name.
        letters.push_back(std::string(boost::describe::enum_to_string(type, "")) + " " + data);
    }

    std::shared_ptr<const void> life = std::make_shared<char>();
};

// An app that has what the older activities ask for; its sounds are left out.
struct OlderActivity : WindowsApp {
    explicit OlderActivity(Content content = Content::FromTest) : WindowsApp(content) {
        if (content == Content::FromTest)
            app.Put("LoadingWindow.template",
                    R"({"name": "Loading", "rect": {}, "components": [{"$type": "LoadingWindow"}]})");
        // The signal is declared before the handler is added and before the bus is bound for
        // others.
        bus->Declare<Fenn::Foundation::Signals::ActivityRoundCompletedSignal>();
        bus->Fired<Fenn::Foundation::Signals::ActivityRoundCompletedSignal>().Add(
            [this](const auto&) { ++rounds; });
        project.Bind<SignalBus>().Instance(bus);
        project.Bind<Varrow::Tindle::Loading::LoadingService>();
        project.Bind<Fenn::SceneManagement::LoadingScreen>().OnNewObject("LoadingScreen");
        project.Bind<Fenn::Input::InputReader>().OnNewObject("Reader");
        // Mailbox has two bases, and the cast picks the one that the binding is for.
        project.Bind<Fenn::Analytic::IAnalyticServiceFactory>().Instance(
            std::static_pointer_cast<Fenn::Analytic::IAnalyticServiceFactory>(mailbox));
        if (content == Content::FromTest)
            project.Bind<Fenn::AudioManager::AudioManager>().Instance(Silence());
        else
            project.Bind<Fenn::AudioManager::AudioManager>().OnCopyOf(Root("AudioManager"));
        // Resolved here so that the reader exists before an activity opens.
        project.Resolve<Fenn::Input::InputReader>();
    }

    // Activities end before the services that they report to.
    ~OlderActivity() {
        // This body runs while bus and mailbox still exist. The step after it lets the unloading
        // finish before they are destroyed.
        for (const auto& scene : app.World().Scenes()) Detach(app.World().Unload(scene));
        app.Step();
    }

    Ref<Fenn::AudioManager::AudioManager> Silence() {
        // The object goes to the kept objects, so it does not leave with a scene. The manager is
        // there to be found, but disabled.
        const auto object = app.World().Make("Silence", {.scene = &app.World().KeptObjects()});
        const auto manager = object->AddComponent<Fenn::AudioManager::AudioManager>();
        manager->SetEnabled(false);
        return manager;
    }

    std::shared_ptr<SignalBus> bus = std::make_shared<SignalBus>();
    std::shared_ptr<Mailbox> mailbox = std::make_shared<Mailbox>();
    int rounds = 0;
};
