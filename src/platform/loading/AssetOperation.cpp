/*
 * Carries a load from its running task to the result that its handles see. Look does nothing until
 * the task is done, then ends the load with its value or its exception. Unload cancels the work
 * and lets go of what the load holds; GiveBack shrinks a group part by part.
 */
#include "platform/loading/AssetOperation.h"

#include <algorithm>

namespace platform {

float KeyedAssets::Operation::PercentComplete() const {
    if (Status() != LoadStatus::None) return 1;
    if (parts.empty()) return progress->Whole();
    // The parts of a group count alike, whatever their size: one at 1 and one at 0.5 give 0.75.
    float sum = 0;
    for (const OperationPointer& part : parts) sum += part->PercentComplete();
    return sum / float(parts.size());
}

DownloadStatus KeyedAssets::Operation::GetDownloadStatus() const {
    DownloadStatus status = progress->Download();
    if (Status() == LoadStatus::Succeeded) status.percent = 1;
    return status;
}

void KeyedAssets::Operation::Look() {
    if (!IsValid())
        return Fail(std::make_exception_ptr(StateError("The load of " + DebugName() + " was given back.")));
    if (!task.IsDone()) return;
    std::any value;
    try {
        value = std::exchange(task, Task<std::any>(nullptr)).operator co_await().await_resume();
    } catch (...) {
        owner->Forget(Self());  // the next load of the same is another try
        return Fail(std::current_exception());
    }
    if (!address.empty()) {
        asset = std::any_cast<std::shared_ptr<Asset>>(value).get();
        owner->byAsset[asset] = Self();
    }
    Succeed(std::move(value));
}

void KeyedAssets::Operation::Unload() {
    // Keeps this object alive to the end of the method, even if the owner held the last other
    // pointer.
    const OperationPointer self = Self();
    ending.Cancel();
    Ignore(task);
    if (owner) owner->Forget(self);
    for (const OperationPointer& part : std::exchange(parts, {})) part->Release();
    const auto released = std::exchange(held, {});
}

void KeyedAssets::Operation::GiveBack(const OperationPointer& part) {
    const auto place = std::ranges::find(parts, part);
    // The part must belong to the group. It is copied because the argument may be the very element
    // that is erased below.
    const OperationPointer self = Self(), kept = *place;
    if (auto* const assets = std::any_cast<std::vector<std::shared_ptr<Asset>>>(&result))
        assets->erase(assets->begin() + (place - parts.begin()));
    parts.erase(place);
    kept->Release();
    while (parts.empty() && IsValid()) Release();
}

}  // namespace platform
