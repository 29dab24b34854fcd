/*
 * Counts the references to a load and tells how it ended. The count begins at one; the last
 * Release drops the result and calls Unload, after which Acquire throws. Succeed and Fail store
 * what came out before Finish tells the listeners first, then those who wait on the outcome.
 */
#include "platform/loading/AssetHandle.h"

namespace platform {

AssetLoad::AssetLoad(std::string debugName) : debugName(std::move(debugName)), outcome(new TaskState) {}
AssetLoad::~AssetLoad() = default;

DownloadStatus AssetLoad::GetDownloadStatus() const { return {.percent = PercentComplete()}; }

void AssetLoad::Acquire() {
    if (!IsValid()) throw StateError("The load of " + debugName + " was given back already.");
    ++references;
}

void AssetLoad::Release() {
    if (!IsValid() || --references > 0) return;
    result.reset();
    Unload();
}

void AssetLoad::Succeed(std::any value) {
    result = std::move(value);
    Finish(LoadStatus::Succeeded);
}

void AssetLoad::Fail(std::exception_ptr reason) {
    error = std::move(reason);
    Finish(LoadStatus::Failed);
}

void AssetLoad::Finish(LoadStatus ending) {
    // A listener may drop the last pointer to this load, which must outlast the lines below.
    const std::shared_ptr<AssetLoad> kept = shared_from_this();
    status = ending;
    completed.Raise(AssetHandle<>(kept));
    if (ending == LoadStatus::Succeeded) return outcome->Complete();
    outcome->Ignore();  // whoever wants to know has a handle
    outcome->Fail(error);
}

AssetLoad& AssetHandle<>::Load() const {
    if (!load) throw StateError("An empty handle stands for no load.");
    return *load;
}

}  // namespace platform
