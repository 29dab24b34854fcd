#pragma once

#include <any>
#include <memory>
#include <string>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Errors.h"
#include "platform/base/Signal.h"
#include "platform/tasks/Task.h"

namespace platform {

// None while a load runs.
enum class LoadStatus { None = 0, Succeeded = 1, Failed = 2 };

struct DownloadStatus {
    int64_t downloadedBytes = 0;
    int64_t totalBytes = 0;
    float percent = 0;  // 0 to 1
};

template <class T = void>
class AssetHandle;

// What all handles of one load share. Its state changes at frame steps only.
class AssetLoad : public std::enable_shared_from_this<AssetLoad> {
public:
    explicit AssetLoad(std::string debugName);
    virtual ~AssetLoad();

    LoadStatus Status() const { return status; }
    bool IsValid() const { return references > 0; }
    int References() const { return references; }
    const std::any& Result() const { return result; }
    const std::exception_ptr& Error() const { return error; }
    const std::string& DebugName() const { return debugName; }
    const boost::intrusive_ptr<TaskState>& Outcome() const { return outcome; }

    virtual float PercentComplete() const { return status == LoadStatus::None ? 0 : 1; }
    virtual DownloadStatus GetDownloadStatus() const;

    void Acquire();
    void Release();  // harmless once it is gone

    Signal<const AssetHandle<>&> completed;

protected:
    void Succeed(std::any value);
    void Fail(std::exception_ptr reason);

    // Nobody refers to it any more.
    virtual void Unload() {}

    std::any result;

private:
    void Finish(LoadStatus ending);

    std::string debugName;
    LoadStatus status = LoadStatus::None;
    int references = 1;
    std::exception_ptr error;
    boost::intrusive_ptr<TaskState> outcome;
};

// What a load of T gives: assets are shared, and one of another kind reads as none; all else is a value.
template <class T>
struct LoadResult {
    using Type = T;
    static Type From(const std::any& value) {
        const T* const held = std::any_cast<T>(&value);
        return held ? *held : T();
    }
};

template <std::derived_from<Asset> T>
struct LoadResult<T> {
    using Type = std::shared_ptr<T>;
    static Type From(const std::any& value) {
        const auto* const held = std::any_cast<std::shared_ptr<Asset>>(&value);
        return held ? std::dynamic_pointer_cast<T>(*held) : nullptr;
    }
};

template <std::derived_from<Asset> T>
struct LoadResult<std::vector<std::shared_ptr<T>>> {
    using Type = std::vector<std::shared_ptr<T>>;
    static Type From(const std::any& value) {
        Type assets;
        if (const auto* const held = std::any_cast<std::vector<std::shared_ptr<Asset>>>(&value))
            for (const auto& asset : *held)
                if (auto fitting = std::dynamic_pointer_cast<T>(asset)) assets.push_back(std::move(fitting));
        return assets;
    }
};

// A load under way or done, whatever its result. Copies stand for the same load and take no reference:
// whoever began a load, or acquired it, gives it back with `Release`.
//
// `co_await handle` gives the result or throws what the load has failed with.
template <>
class AssetHandle<void> {
public:
    AssetHandle() = default;
    explicit AssetHandle(std::shared_ptr<AssetLoad> load) : load(std::move(load)) {}

    // False for an empty handle, and once the last reference to the load was given back.
    bool IsValid() const { return load && load->IsValid(); }

    int References() const { return load ? load->References() : 0; }

    LoadStatus Status() const { return load ? load->Status() : LoadStatus::None; }
    bool IsDone() const { return Status() != LoadStatus::None; }
    float PercentComplete() const { return load ? load->PercentComplete() : 0; }
    DownloadStatus GetDownloadStatus() const { return load ? load->GetDownloadStatus() : DownloadStatus(); }
    std::string DebugName() const { return load ? load->DebugName() : "empty handle"; }

    // The asset, if that is what was loaded.
    std::shared_ptr<Asset> Result() const { return ResultAs<Asset>(); }

    // What it has failed with, or none; also after its release.
    CaughtError OperationException() const { return load ? Caught(load->Error()) : nullptr; }

    // Raised once, when the load ends.
    Listeners<const AssetHandle<>&> Completed() const { return Listeners(Load().completed); }

    void Acquire() const { Load().Acquire(); }
    void Release() const {
        if (load) load->Release();
    }

    template <class T>
    AssetHandle<T> As() const {
        return AssetHandle<T>(load);
    }

    class Awaiter : public OutcomeWait {
    public:
        Awaiter(const AssetHandle& handle, CancellationToken token)
            : OutcomeWait(handle.Load().Outcome(), std::move(token)), load(handle.load) {}
        void await_resume() const { ThrowUnlessCompleted(); }

    protected:
        std::shared_ptr<AssetLoad> load;
    };
    Awaiter operator co_await() const { return Awaiter(*this, {}); }

    // A cancellation ends only the wait: the load goes on, and its reference stays with whoever has it.
    Awaiter OrCancelled(CancellationToken token) const { return Awaiter(*this, std::move(token)); }

    friend bool operator==(const AssetHandle&, const AssetHandle&) = default;

protected:
    friend struct std::hash<AssetHandle<void>>;

    template <class T>
    typename LoadResult<T>::Type ResultAs() const {
        return load ? LoadResult<T>::From(load->Result()) : typename LoadResult<T>::Type();
    }
    AssetLoad& Load() const;  // throws for an empty handle

    std::shared_ptr<AssetLoad> load;
};

template <class T>
class AssetHandle : public AssetHandle<void> {
public:
    using AssetHandle<void>::AssetHandle;
    using Value = typename LoadResult<T>::Type;

    Value Result() const { return ResultAs<T>(); }

    class Awaiter : public AssetHandle<void>::Awaiter {
    public:
        using AssetHandle<void>::Awaiter::Awaiter;
        Value await_resume() const {
            ThrowUnlessCompleted();
            return LoadResult<T>::From(load->Result());
        }
    };
    Awaiter operator co_await() const { return Awaiter(*this, {}); }
    Awaiter OrCancelled(CancellationToken token) const { return Awaiter(*this, std::move(token)); }
};

}  // namespace platform

template <>
struct std::hash<platform::AssetHandle<>> {
    size_t operator()(const platform::AssetHandle<>& handle) const {
        return std::hash<const void*>()(handle.load.get());
    }
};
template <class T>
struct std::hash<platform::AssetHandle<T>> : std::hash<platform::AssetHandle<>> {};
