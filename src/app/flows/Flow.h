#pragma once

#include <deque>

#include "platform/services/Container.h"
#include "platform/tasks/Waits.h"

namespace Olm_Core::Flows {

class IFlow : public Living {
public:
    virtual void Finish() = 0;  // told by the master that it is off the stack
};

// What a flow is given to start with.
class FlowData {
public:
    virtual ~FlowData() = default;
};
class VoidFlowData : public FlowData {};

template <class TData>
class Flow;

// The stack of live flows. One ends by switching to another, which takes its place, by returning, or when one
// below it does either.
class FlowMasterCore : public Living {
public:
    explicit FlowMasterCore(Ref<Container> resolver) : _resolver(std::move(resolver)) {}

    // Replaces the caller and all above it, or the whole stack when the caller is not on it. Whoever waits
    // for the caller goes on waiting for its successor.
    template <class TFlow, class TNextData>
    void SwitchFlow(const IFlow* caller, TNextData data) {
        Completion completion = EndFrom(PlaceOf(caller));
        const CancellationSource cancellation;
        if (!completion) {
            completion.emplace();
            completion->CancelWith(cancellation.Token());
        }
        Start<TFlow>(std::move(data), cancellation, *completion);
    }

    // Above the caller. Ends when the new flow, or one that it has switched to, returns.
    template <class TFlow, class TNextData>
    Task<> StartSubFlow(const IFlow* caller, TNextData data, CancellationToken cancellationToken) {
        if (const Completion lowest = EndFrom(PlaceOf(caller) + 1)) lowest->Complete();
        const CompletionSource<> completion;
        completion.CancelWith(cancellationToken);
        Start<TFlow>(std::move(data), CancellationSource({cancellationToken}), completion);
        return completion.Result();
    }

    void Return(const IFlow* flow);

private:
    struct FlowMetaData {
        std::shared_ptr<IFlow> instance;
        CancellationSource cancellationTokenSource;
        CompletionSource<> completionSource;  // what those wait for who have started it as a sub-flow
    };
    using Completion = std::optional<CompletionSource<>>;

    template <class TFlow, class TNextData>
    void Start(TNextData data, CancellationSource cancellation, CompletionSource<> completion) {
        const auto flow = _resolver->Create<TFlow>(Ref<FlowMasterCore>(this));
        _flowTree.push_back({flow, cancellation, std::move(completion)});
        Detach(StartAsync(flow, std::move(data), cancellation.Token()));
    }

    // Whatever escapes a flow is logged; it stays where it is until another one takes over.
    template <class TFlow, class TNextData>
    static Task<> StartAsync(std::shared_ptr<TFlow> flow, TNextData data, CancellationToken ct) {
        try {
            co_await flow->Boot(std::move(data), ct);
        } catch (...) {
            Log::CurrentException(TypeName(typeid(TFlow)));
        }
    }

    int PlaceOf(const IFlow* flow) const;  // on the stack; -1: it is not there
    Completion EndFrom(int place);         // what is left to complete is that of the lowest one

    Ref<Container> _resolver;
    std::deque<FlowMetaData> _flowTree;  // the last one is the top
};

// One step of the app's life: start-up, menu, activity.
template <class TData>
class Flow : public IFlow {
public:
    explicit Flow(Ref<FlowMasterCore> masterCore) : _masterCore(std::move(masterCore)) {}

    void Finish() final { OnFinish(); }

    Task<> Boot(TData data, CancellationToken ct) {
        co_await Process(std::move(data), ct);
        if (!ct.IsCancelled()) Return();
    }

protected:
    virtual Task<> Process(TData data, CancellationToken ct) = 0;
    virtual void OnFinish() {}

    // The successor has run up to its first wait when this returns.
    template <class TFlow, class TNextData = VoidFlowData>
    void FinishAndSwitchTo(TNextData data = {}) {
        OnFinish();
        _masterCore->SwitchFlow<TFlow>(this, std::move(data));
    }
    template <class TFlow, class TNextData = VoidFlowData>
    Task<> RunSubFlow(CancellationToken ct, TNextData data = {}) {
        return _masterCore->StartSubFlow<TFlow>(this, std::move(data), std::move(ct));
    }
    void Return() {
        OnFinish();
        _masterCore->Return(this);
    }

private:
    Ref<FlowMasterCore> _masterCore;
};

class FlowMaster {
public:
    explicit FlowMaster(Ref<Container> resolver) : _core(std::make_shared<FlowMasterCore>(resolver)) {}

    template <class TFlow, class TNextData = VoidFlowData>
    void StartWith(TNextData data = {}) {
        _core->SwitchFlow<TFlow>(nullptr, std::move(data));
    }

private:
    std::shared_ptr<FlowMasterCore> _core;
};

}  // namespace Olm_Core::Flows
