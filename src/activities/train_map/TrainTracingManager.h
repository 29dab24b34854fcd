/*
 * Ties the shared tracing activity to maps, a train and their voices. The overrides hand the base
 * class its audio manager and react to finished tracks and shapes. They share currentMap, which
 * SelectMap sets, while currentMapIndex marks the place in the list from which CompleteMap goes
 * on.
 */
#pragma once

#include "activities/tracing/TracingActivity.h"
#include "activities/train_map/TraceArea.h"
#include "activities/train_map/TraceVehicle.h"
#include "activities/train_map/TrainTracingAudioManager.h"

namespace Varrow::Tindle::Tracing::Train {

// Leads a train over one map after the other, round and round.
class TrainTracingManager : public TracingActivity {
public:
    void OnWake() override;
    void OnStart() override;
    // Covers a map that is left unfinished; after CompleteMap the event has been sent already.
    void OnDisable() override { ReportOnce(activityEndEvent); }

    void SelectMap(const std::string& mapId);  // in either case
    // Empty until the first map has been selected.
    const Ref<TraceArea>& CurrentTraceArea() const { return currentMap; }

    using TracingActivity::PeekNextPoint;
    using TracingActivity::PeekPoint;

protected:
    Ref<Fenn::TraceCore::ITraceAudioManager> GetAudioManager() override { return audioManager; }
    // Detached, so the caller does not wait for the praise.
    void OnShapeCompleted() override { Detach(CompleteMap()); }
    void PathCompleted() override;
    bool IsChildBusy() const override;
    Task<> PlayInactivity() override { return audioManager->PlayInactivity(); }

private:
    Task<> Play();
    Task<> CompleteMap();
    void SelectMapByIndex();

    Ref<TrainTracingAudioManager> audioManager;
    std::vector<Ref<TraceArea>> traceAreas;
    Ref<TraceVehicle> traceVehicle;
    Ref<ParticleSystem> mapCompleteConfetti;

    Ref<TraceArea> currentMap;
    // Must stay below the size of traceAreas, since at() throws beyond it; with an empty list even
    // 0 does.
    size_t currentMapIndex = 0;
    std::optional<Fenn::Analytic::TrainTracingEvent> activityEndEvent;  // until it is sent

    BOOST_DESCRIBE_CLASS(TrainTracingManager, (TracingActivity), (SelectMap), (),
                         (audioManager, traceAreas, traceVehicle, mapCompleteConfetti))
};

}  // namespace Varrow::Tindle::Tracing::Train
