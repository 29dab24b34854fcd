#pragma once

#include "platform/loading/BundleStore.h"
#include "platform/loading/KeyedAssets.h"

namespace platform {

// A load whose work is a task. Its handles learn at a frame step how the task has ended.
class KeyedAssets::Operation : public AssetLoad {
public:
    Operation(KeyedAssets& owner, std::string debugName) : AssetLoad(std::move(debugName)), owner(&owner) {}

    float PercentComplete() const override;
    DownloadStatus GetDownloadStatus() const override;

    void Look();  // a frame step

    CancellationToken Token() const { return ending.Token(); }

    // Takes a part out of a group that was loaded together; with its last one the group goes.
    void GiveBack(const OperationPointer& part);

    Task<std::any> task{nullptr};
    std::shared_ptr<LoadProgress> progress = std::make_shared<LoadProgress>();
    std::string address;                            // of a single asset
    const Asset* asset = nullptr;                   // the same, once it is there
    std::vector<std::shared_ptr<const void>> held;  // what must stay as long as this load does
    std::vector<OperationPointer> parts;            // of a group

protected:
    void Unload() override;

private:
    OperationPointer Self() { return std::static_pointer_cast<Operation>(shared_from_this()); }

    Ref<KeyedAssets> owner;
    CancellationSource ending;
};

}  // namespace platform
