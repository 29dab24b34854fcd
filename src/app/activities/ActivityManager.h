#pragma once

#include "app/activities/Activity.h"
#include "app/catalogue/IActivityInfo.h"
#include "core/resources/ResourceAccessToken.h"
#include "platform/scenes/Template.h"

namespace Olm_Core::EnvCore::Activities {

using ActivityInfo = std::shared_ptr<IActivityInfo>;

struct ActivityLoadMetaData {
    float loadTime = 0;  // seconds, from the request to the moment when it is ready to be played
};

class IActivityManager {
public:
    virtual ~IActivityManager() = default;

    virtual Listeners<const IActivityInfo&, const ActivityLoadMetaData&> OnActivityStart() = 0;
    virtual Listeners<const IActivityInfo&, const ActivityResult&> OnActivityComplete() = 0;

    virtual ActivityInfo CurrentActivityData() const = 0;  // what is loaded or played, or none

    // Stops the one that is played. The activity begins before this ends.
    virtual Task<std::shared_ptr<IActivity>> StartActivity(ActivityInfo activityInfo,
                                                           CancellationToken ct) = 0;
    virtual void StopCurrentActivity() = 0;
};

// One activity at a time: loaded, woken, played, reported and taken away again.
class ActivityManager : public IActivityManager, public Living {
public:
    Listeners<const IActivityInfo&, const ActivityLoadMetaData&> OnActivityStart() override {
        return Listeners(_activityStarted);
    }
    Listeners<const IActivityInfo&, const ActivityResult&> OnActivityComplete() override {
        return Listeners(_activityCompleted);
    }
    ActivityInfo CurrentActivityData() const override { return _currentActivityData; }

    Task<std::shared_ptr<IActivity>> StartActivity(ActivityInfo activityInfo, CancellationToken ct) override;
    void StopCurrentActivity() override;

protected:
    explicit ActivityManager(Ref<Container> container) : diContainer(std::move(container)) {}

    virtual Task<Ref<Activity>> Load(ActivityInfo activityInfo, CancellationToken ct) = 0;
    virtual void Unload(Activity& activity) = 0;

    Ref<Container> diContainer;

private:
    Task<Ref<Activity>> LoadActivityAndAssets(ActivityInfo activityInfo, CancellationSource load);
    Task<> Play(Ref<Activity> activity, CancellationToken ct);
    void FinalizeActivity(const ActivityResult& result);

    ActivityInfo _currentActivityData;
    std::optional<CancellationSource> _currentLoadCt;
    Ref<Activity> currentActivity;
    Signal<const IActivityInfo&, const ActivityLoadMetaData&> _activityStarted;
    Signal<const IActivityInfo&, const ActivityResult&> _activityCompleted;
};

// Activities that are templates, under the key that their data names.
class TemplateActivityManager : public ActivityManager {
public:
    TemplateActivityManager(Ref<Container> container, Ref<ResourceManagement::ResourceAccessToken> token)
        : ActivityManager(std::move(container)), _resourceAccessToken(std::move(token)) {}

protected:
    Task<Ref<Activity>> Load(ActivityInfo activityInfo, CancellationToken ct) override;
    void Unload(Activity& activity) override;

private:
    std::map<const Activity*, std::shared_ptr<Template>> _templates;
    Ref<ResourceManagement::ResourceAccessToken> _resourceAccessToken;
};

}  // namespace Olm_Core::EnvCore::Activities
