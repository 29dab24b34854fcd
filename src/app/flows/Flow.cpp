#include "app/flows/Flow.h"

namespace Olm_Core::Flows {

// The stack is in order before anybody hears of it, as those who wait go on inside the call.
FlowMasterCore::FlowMetaData FlowMasterCore::Pop() {
    FlowMetaData top = std::move(_flowTree.back());
    _flowTree.pop_back();
    return top;
}

void FlowMasterCore::PopAndComplete() {
    const FlowMetaData top = Pop();
    top.instance->Finish();
    top.cancellationTokenSource.Cancel();
    top.completionSource.Complete();
}

FlowMasterCore::Completion FlowMasterCore::PopTo(const IFlow* caller) {
    std::vector<FlowMetaData> popped;
    while (!_flowTree.empty()) {
        popped.push_back(Pop());
        if (popped.back().instance.get() == caller) break;
    }
    for (const FlowMetaData& flow : popped) {
        flow.instance->Finish();
        flow.cancellationTokenSource.Cancel();
    }
    if (popped.empty()) return std::nullopt;
    Completion handedOn = popped.back().completionSource;
    popped.pop_back();
    for (const FlowMetaData& flow : popped) flow.completionSource.Complete();
    return handedOn;
}

void FlowMasterCore::Return(const IFlow* flow) {
    while (!_flowTree.empty()) {
        const bool isLast = _flowTree.back().instance.get() == flow;
        PopAndComplete();
        if (isLast) return;
    }
}

}  // namespace Olm_Core::Flows
