#include "app/flows/Flow.h"

namespace Olm_Core::Flows {

int FlowMasterCore::PlaceOf(const IFlow* flow) const {
    const auto found =
        std::ranges::find(_flowTree, flow, [](const auto& live) { return live.instance.get(); });
    return found == _flowTree.end() ? -1 : int(found - _flowTree.begin());
}

// The stack is in order before anybody hears of it, as those who wait go on inside the call.
FlowMasterCore::Completion FlowMasterCore::EndFrom(int place) {
    std::vector<FlowMetaData> ended;
    while (int(_flowTree.size()) > std::max(place, 0)) {
        ended.push_back(std::move(_flowTree.back()));
        _flowTree.pop_back();
    }
    for (const FlowMetaData& flow : ended) {
        flow.instance->Finish();
        flow.cancellationTokenSource.Cancel();
    }
    if (ended.empty()) return std::nullopt;
    Completion lowest = ended.back().completionSource;
    ended.pop_back();
    for (const FlowMetaData& flow : ended) flow.completionSource.Complete();
    return lowest;
}

void FlowMasterCore::Return(const IFlow* flow) {
    if (const Completion own = EndFrom(PlaceOf(flow))) own->Complete();
}

}  // namespace Olm_Core::Flows
