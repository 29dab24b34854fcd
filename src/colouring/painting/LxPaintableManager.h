#pragma once

#include "colouring/painting/LxPaintableTexture.h"

namespace Smearcore {

// Takes the commands of all tools to the layers that they reach, and has them painted at the end of each
// frame. It comes with the first model and goes with the last.
class LxPaintableManager : public Behaviour {
public:
    static Ref<LxPaintableManager> GetOrCreateInstance();

    // To one layer, to those of one model, or to all that lie within a radius.
    static void SubmitAll(const LxCommand& command, Vector3 position, float radius, LayerMask layerMask,
                          LxGroup group, Ref<LxModel> targetModel, Ref<LxPaintableTexture> targetTexture);
    static void SubmitAll(const LxCommand& command, Vector3 position, float radius, LayerMask layerMask,
                          LxGroup group);
    static void SubmitAll(const LxCommand& command, Ref<LxModel> model, LxGroup group);

    // The layer's own copy, or none when it did not take the command.
    static std::shared_ptr<LxCommand> Submit(const LxCommand& command, Ref<LxModel> model,
                                             Ref<LxPaintableTexture> paintableTexture);

    // Told the finger or whatever else has just gone on with a stroke.
    static Listeners<const Ref<Living>&> OnBeginPainting();
    static void InvokeOnBeginPainting(const Ref<Living>& owner);
    static Ref<Living> LastPaintingObject();
    static void SetLastPaintingObject(const Ref<Living>& owner);

    // True in the frame of the call and in the next one.
    static void MarkActivelyPainting();
    static bool IsActivelyPainting();

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;
    int LateOrder() const override { return lastOfAll; }

private:
    struct Painting {
        Signal<const Ref<Living>&> begun;
        Ref<Living> lastObject;
        int activeCount = 0;
        std::vector<Ref<LxPaintableManager>> managers;

        // Kept for their memory.
        std::vector<Ref<LxModel>> models;
        std::vector<Ref<LxPaintableTexture>> layers;
    };

    int readPixelsBudget = 0;  // nothing reads pixels bit by bit here

    BOOST_DESCRIBE_CLASS(LxPaintableManager, (Behaviour), (), (), (readPixelsBudget))
};

}  // namespace Smearcore
