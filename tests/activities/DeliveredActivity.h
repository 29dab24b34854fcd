#pragma once

#include "app/activities/DeprecatedActivity.h"
#include "engines/OlderActivity.h"

// The services alone, for an older activity as it is delivered, with a few settings of the test.
struct DeliveredActivity : OlderActivity {
    struct Counter : Varrow::Tindle::LegacySupport::Activities::IDeprecatedActivityRoundCounter {
        int32_t Rounds() const override { return 1; }
        void Increment() override {}
    };

    DeliveredActivity() : OlderActivity(Content::Own) {
        project.Bind<Counter, Varrow::Tindle::LegacySupport::Activities::IDeprecatedActivityRoundCounter>();
    }

    // `settings` are fields: "BusInputManager.busDragXStop": 2, …
    Ref<SceneObject> Open(const std::string& activity, const std::string& settings) {
        const std::string key = fmt::format("delivered{}", ++opened);
        app.Put(key + ".template", fmt::format(R"({{"template": "{}", "set": {{{}}}}})", activity, settings));
        return app.World().Copy(Root(key));
    }

private:
    int opened = 0;
};
