/*
 * Hands commands to layers and runs what the layers have queued at the end of the frame. The three
 * SubmitAll methods narrow down from a radius to models and then to their layers, and end in
 * Submit, which queues a copy on one layer. OnLateUpdate then lets each enabled layer draw its
 * queue. The managers, the last painting object and the lists used in the search are shared by all
 * through Painting.
 */
#include "colouring/painting/LxPaintableManager.h"

#include "colouring/painting/LxInstances.h"
#include "colouring/painting/LxStateManager.h"

PLATFORM_REGISTER(Smearcore::LxPaintableManager)

namespace Smearcore {

Ref<LxPaintableManager> LxPaintableManager::GetOrCreateInstance() {
    const std::vector<Ref<LxPaintableManager>>& managers = The<Painting>().managers;
    if (!managers.empty()) return managers.front();
    return The<World>().Make("LxPaintableManager")->AddComponent<LxPaintableManager>();
}

void LxPaintableManager::OnEnable() { The<Painting>().managers.push_back(this); }
void LxPaintableManager::OnDisable() { std::erase(The<Painting>().managers, Ref<LxPaintableManager>(this)); }

void LxPaintableManager::SubmitAll(const LxCommand& command, Vector3 position, float radius,
                                   LayerMask layerMask, LxGroup group, Ref<LxModel> targetModel,
                                   Ref<LxPaintableTexture> targetTexture) {
    // The narrowest target wins: a given texture makes the model's other layers, the radius and
    // the group irrelevant.
    if (targetTexture)
        Submit(command, targetModel ? targetModel : targetTexture->Model(), targetTexture);
    else if (targetModel)
        SubmitAll(command, targetModel, group);
    else
        SubmitAll(command, position, radius, layerMask, group);
}

// Who hears of a command may submit another one, so the list is taken out while it is walked.
void LxPaintableManager::SubmitAll(const LxCommand& command, Vector3 position, float radius,
                                   LayerMask layerMask, LxGroup group) {
    std::vector<Ref<LxModel>> models = std::exchange(The<Painting>().models, {});
    // The vector still holds what the last call found; only its memory is wanted.
    models.clear();
    LxModel::FindOverlap(position, radius, layerMask, models);
    for (size_t i = models.size(); i-- > 0;) SubmitAll(command, models[i], group);
    The<Painting>().models = std::move(models);
}

void LxPaintableManager::SubmitAll(const LxCommand& command, Ref<LxModel> model, LxGroup group) {
    if (!model) return;
    std::vector<Ref<LxPaintableTexture>> layers = std::exchange(The<Painting>().layers, {});
    layers.clear();
    model->FindPaintableTextures(group, layers);
    for (size_t i = layers.size(); i-- > 0;) Submit(command, model, layers[i]);
    The<Painting>().layers = std::move(layers);
}

std::shared_ptr<LxCommand> LxPaintableManager::Submit(const LxCommand& command, Ref<LxModel> model,
                                                      Ref<LxPaintableTexture> paintableTexture) {
    if (!model || !paintableTexture || !paintableTexture->Activated()) return nullptr;
    GetOrCreateInstance();  // the old one may have gone with its scene
    // Comes before the command is queued, so that whatever this sets off still finds the layer
    // without it.
    if (!command.Preview) The<LxStateManager>().AboutToPaint();
    const std::shared_ptr<LxCommand> copy = command.SpawnCopy();
    // What is fitted to this layer goes into the copy, so the caller can submit the same command
    // to other layers.
    copy->Apply(*paintableTexture);
    copy->Model = model;
    copy->Submesh = paintableTexture->Slot().Index;
    paintableTexture->AddCommand(copy);
    // Listeners told by AddCommand may have cleared the copy again, and then there is nothing to
    // hand out.
    return paintableTexture->IsQueued(*copy) ? copy : nullptr;
}

Listeners<const Ref<Living>&> LxPaintableManager::OnBeginPainting() {
    return Listeners(The<Painting>().begun);
}
void LxPaintableManager::InvokeOnBeginPainting(const Ref<Living>& owner) {
    // Set before the listeners hear of it, so that LastPaintingObject already gives them this
    // owner.
    SetLastPaintingObject(owner);
    The<Painting>().begun.Raise(owner);
}
Ref<Living> LxPaintableManager::LastPaintingObject() { return The<Painting>().lastObject; }
void LxPaintableManager::SetLastPaintingObject(const Ref<Living>& owner) {
    The<Painting>().lastObject = owner;
}

// OnLateUpdate turns 2 or more into 1 and 1 into 0. Marked twice, the count goes 4, 1, 0, so it
// lasts through the next frame; a mark on a leftover 1 gives 3 and starts anew.
void LxPaintableManager::MarkActivelyPainting() { The<Painting>().activeCount += 2; }
bool LxPaintableManager::IsActivelyPainting() { return The<Painting>().activeCount > 0; }

void LxPaintableManager::OnLateUpdate() {
    auto& models = The<LxInstances<LxModel>>();
    // Only the first manager goes on. Any other one takes itself away, as does the first when no
    // model is left; Submit makes a new one when needed.
    if (The<Painting>().managers.front() != this || models.IsEmpty()) return Object().Destroy();
    // Has to come before the commands run, so that GetPrepared does not answer with last frame's
    // matrices.
    models.ForEach([](LxModel& model) { model.Unprepare(); });
    The<LxInstances<LxPaintableTexture>>().ForEach([](LxPaintableTexture& layer) {
        layer.ExecuteCommands(LxPaintableTexture::Telling::Listeners,
                              LxPaintableTexture::Sorting::ByPriority);
    });
    int& count = The<Painting>().activeCount;
    count = count >= 2 ? 1 : 0;
}

}  // namespace Smearcore
