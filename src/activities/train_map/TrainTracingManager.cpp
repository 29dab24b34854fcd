/*
 * Takes the child from map to map. Play chooses the first map before it waits for the audio and
 * lifts the loading screen. A finished track is passed on to the map, the train and the voice; a
 * finished map is celebrated and followed by the next, and the last leads back to the first.
 */
#include "activities/train_map/TrainTracingManager.h"

#include "platform/pointer/Keys.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TrainTracingManager)

namespace Varrow::Tindle::Tracing::Train {

void TrainTracingManager::OnWake() {
    TracingActivity::OnWake();
    traceVehicle->Init(this);
}

void TrainTracingManager::OnStart() {
    Prepare(traceAreas);
    Detach(Play());
}

Task<> TrainTracingManager::Play() {
    SelectMapByIndex();
    co_await audioManager->Initialise();
    loadingScreen->Hide();
    inactivityHandler->Start();
    co_await audioManager->PlayRandomIntroClip(Lifetime());
}

void TrainTracingManager::SelectMapByIndex() { SelectMap(traceAreas.at(currentMapIndex)->Id); }

void TrainTracingManager::SelectMap(const std::string& mapId) {
    const auto found = std::ranges::find_if(
        traceAreas, [&](const Ref<TraceArea>& map) { return EqualIgnoringCase(map->Id, mapId); });
    // An unknown id changes nothing: the present map stays on.
    if (found == traceAreas.end()) return;
    if (*found != currentMap) Detach(audioManager->NameShape(mapId, Lifetime()));
    // Runs for the same map too, as with a list of one, so that whatever resets on disabling does
    // so before the new round.
    if (currentMap) currentMap->Object().SetActive(false);
    currentMap = *found;
    // A fresh event for each round; CompleteMap or OnDisable sends it.
    activityEndEvent.emplace();
    StartPaths(currentMap);
}

bool TrainTracingManager::IsChildBusy() const { return The<Keys>().Any().IsHeld(); }

void TrainTracingManager::PathCompleted() {
    currentMap->PathCompleted();
    traceVehicle->PathComplete();
    audioManager->PathCompleted(currentMap->CurrentPathIndex, currentMap->IsLastPath());
}

Task<> TrainTracingManager::CompleteMap() {
    EndRound();
    ReportOnce(activityEndEvent);
    mapCompleteConfetti->Play();
    audioManager->ShapeFinished();
    currentMap->RevealPayoff();
    co_await NextFrame(Lifetime());  // the last dot still belongs to this map, however short the praise is
    co_await audioManager->ShapeCompletedVO(currentMap->GetShapeIdentity(), Lifetime());
    // Wraps around: with three maps, index 2 becomes (2 + 1) % 3 = 0.
    currentMapIndex = (currentMapIndex + 1) % traceAreas.size();
    SelectMapByIndex();
    inactivityHandler->Start();
}

}  // namespace Varrow::Tindle::Tracing::Train
