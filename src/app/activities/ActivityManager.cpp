/*
 * Keeps at most one activity current. StartActivity stops the old one, loads and wakes the new
 * one, makes it current and leaves it to Play, which runs detached. Stopping goes through
 * FinalizeActivity, which clears the shared state, announces the result and then unloads.
 * TemplateActivityManager supplies the loading and unloading, with a copied template for each
 * activity.
 */
#include "app/activities/ActivityManager.h"

#include "app/activities/IActivityAwakable.h"
#include "core/app/IPreload.h"
#include "platform/locales/Locales.h"

namespace Olm_Core::EnvCore::Activities {

using Plugins::Olm_Core::EnvCore::IActivityAwakable;

Task<std::shared_ptr<IActivity>> ActivityManager::StartActivity(ActivityInfo activityInfo,
                                                                CancellationToken ct) {
    const double startTime = The<Clock>().RealNow();
    StopCurrentActivity();
    // StopCurrentActivity returns early while nothing is current, so a load that is still under
    // way has to be cancelled here.
    if (_currentLoadCt) _currentLoadCt->Cancel();
    const CancellationSource load({ct});
    _currentLoadCt = load;
    // Stored after the stop above, because FinalizeActivity takes the old data out of this same
    // member.
    _currentActivityData = activityInfo;

    const Ref<Activity> activity = co_await LoadActivityAndAssets(activityInfo, load);
    // Until it plays, whatever goes wrong takes it out of the world again.
    bool isReady = false;
    // A shared_ptr made from null with a deleter still runs that deleter when the scope ends, also
    // when an exception leaves it.
    const std::shared_ptr<void> unloading(nullptr, [&](void*) {
        if (!isReady && activity) Unload(*activity);
    });
    for (const Ref<IActivityAwakable>& part : activity->Object().FindAllBelow<IActivityAwakable>()) {
        // The parts wake one after the other. One of them may have gone while an earlier one was
        // awaited, hence the test.
        if (part) co_await part->AwakeActivity(load.Token());
        // A part may return normally although the load was cancelled, for instance by a newer
        // StartActivity.
        load.Token().ThrowIfCancelled();
    }
    isReady = true;
    currentActivity = activity;

    // Shares ownership of the activity, so the caller can still ask for its result after the
    // object has been destroyed.
    const auto playing = std::static_pointer_cast<Activity>(activity->shared_from_this());
    _activityStarted.Raise(*activityInfo, {float(The<Clock>().RealNow() - startTime)});
    Detach(Play(activity, ct));
    co_return playing;
}

Task<Ref<Activity>> ActivityManager::LoadActivityAndAssets(ActivityInfo activityInfo,
                                                           CancellationSource load) {
    Task<Ref<Activity>> loading = Load(activityInfo, load.Token());
    std::exception_ptr failure;
    try {
        if (const auto source = std::dynamic_pointer_cast<Utils::Preload::IPreload>(activityInfo)) {
            const auto preloader = source->GetPreloader();
            diContainer->Inject(*preloader);
            co_await preloader->Preload(load.Token());
        }
    } catch (...) {
        // Kept for later because co_await is not allowed inside a catch block, and the loading
        // task has to be awaited before this can leave.
        failure = std::current_exception();
    }
    if (failure) load.Cancel();
    Ref<Activity> activity;
    try {
        activity = co_await loading;
        // Loading can succeed in spite of a cancellation. The throw is caught below, and the
        // activity that has arrived is then unloaded.
        load.Token().ThrowIfCancelled();
    } catch (...) {
        // The first failure wins, so an error of the preloader is not hidden by the cancellation
        // that it caused.
        if (!failure) failure = std::current_exception();
    }
    if (!failure) co_return activity;
    if (activity) Unload(*activity);
    std::rethrow_exception(failure);
}

Task<> ActivityManager::Play(Ref<Activity> activity, CancellationToken ct) {
    try {
        // The child may have left it while it was loading.
        if (!activity->Result()) co_await activity->Boot(ct);
    } catch (...) {
        Log::CurrentException("Exception while activity " + NameOf(activity.Get()));
    }
    // Another activity may have become current in the meantime, and the end of this one must not
    // stop it.
    if (activity && activity == currentActivity) StopCurrentActivity();
}

void ActivityManager::FinalizeActivity(const ActivityResult& result) {
    // Both members are emptied before the event is raised, so a handler that stops or starts an
    // activity does not finalize this one again.
    const Ref<Activity> activity = std::exchange(currentActivity, nullptr);
    const ActivityInfo info = std::exchange(_currentActivityData, nullptr);
    _currentLoadCt.reset();
    _activityCompleted.Raise(*info, result);
    // Unloaded after the event, so its handlers can still reach the activity's objects.
    if (activity) Unload(*activity);
    The<Locales>().ReleaseAssets();  // above all the lines that were spoken
}

void ActivityManager::StopCurrentActivity() {
    if (!currentActivity) return;
    if (_currentLoadCt) _currentLoadCt->Cancel();
    const Ref<Activity> activity = currentActivity;
    const ActivityResult result =
        activity->Result().value_or(ActivityResult{0, ActivityFinishReason::ExternalHalt});
    FinalizeActivity(result);
    // Follows FinalizeActivity, which has cleared currentActivity: when Play resumes, its
    // comparison fails and nothing is finalized twice.
    if (activity && !activity->Result()) activity->Finish(ActivityFinishReason::ExternalHalt);
}

Task<Ref<Activity>> TemplateActivityManager::Load(ActivityInfo activityInfo, CancellationToken ct) {
    const std::string key = activityInfo->Reference();
    const auto original =
        co_await ResourceManagement::LoadAssetAsync<Template>(_resourceAccessToken, key, ct);
    if (!original) throw OperationCancelled();
    // The menu's scene may come while an activity is still ending: it stands outside of all scenes.
    const Ref<SceneObject> object =
        diContainer->Copy(original->Root(), {.scene = &The<World>().KeptObjects()});
    const Ref<Activity> activity = object->Find<Activity>();
    if (activity) {
        // Remembers which template belongs to the activity, since Unload is given just the
        // activity and has to release the asset.
        _templates[activity.Get()] = original;
        co_return activity;
    }
    object->Destroy();
    // No entry was made in _templates on this path, so Unload could not release the asset later.
    _resourceAccessToken->ReleaseAsset(original);
    throw StateError(fmt::format("The template '{}' has no activity on its root.", key));
}

void TemplateActivityManager::Unload(Activity& activity) {
    activity.Object().Destroy();
    // Extracting removes the entry as it hands over the template. Call this once for each loaded
    // activity: an unknown key gives an empty node, which has no mapped value to read.
    _resourceAccessToken->ReleaseAsset(_templates.extract(&activity).mapped());
}

}  // namespace Olm_Core::EnvCore::Activities
