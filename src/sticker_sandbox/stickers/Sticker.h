#pragma once

#include "core/app/ITouchable.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/physics/Body.h"
#include "platform/physics/Colliders.h"
#include "platform/physics/Contacts.h"
#include "sticker_sandbox/stickers/ParticleOnZoneHold.h"
#include "sticker_sandbox/stickers/PerspectiveScaling.h"
#include "sticker_sandbox/stickers/StickerEvents.h"
#include "sticker_sandbox/stickers/StickerParticles.h"
#include "sticker_sandbox/stickers/StickerStacking.h"

namespace Fenn::Sandbox::Stickers {

// A thing that the child moves about. Let go, it does the first of these that it can:
//
//   1. stay with the zone or character that has taken it;
//   2. stand on a sticker that it fits on;
//   3. drop in front of one whose foot it covers;
//   4. land on the floor, at once or at the end of its fall.
//
// Its object comes from one template for all kinds, is dressed by `Initialize`, and is used again: each use
// ends when it is switched off, and the next begins as the first did.
//
// Its body is kinematic, and dynamic only while it falls. In the hand it lies in front of all others.
class Sticker : public Behaviour, public TriggerListener, public Foundation::ITouchable {
public:
    using InteractionComplete = std::function<void()>;

    // Makes new ones from the scene's template.
    class Factory {
    public:
        explicit Factory(std::function<Ref<Sticker>()> create) : create(std::move(create)) {}
        Ref<Sticker> Create() const { return create(); }

    private:
        std::function<Ref<Sticker>()> create;
    };

    Listeners<Sticker&> OnInteracted() { return Listeners<Sticker&>(interacted); }
    Listeners<Sticker&, Vector2> OnDragStarted() { return Listeners<Sticker&, Vector2>(dragBegan); }
    Listeners<Sticker&> OnDrag() { return Listeners<Sticker&>(dragged); }
    Listeners<Sticker&> OnRelease() { return Listeners<Sticker&>(released); }
    Listeners<Sticker&> OnSelected() { return Listeners<Sticker&>(picked); }
    Listeners<Sticker&> OnSortingUpdated() { return Listeners<Sticker&>(sorted); }

    // Before each use, in this order; those that the scene has placed get the last two.
    void SetMusicEventManager(Ref<AudioEvents::MusicEventManager> musicEventManager,
                              Ref<StickerMovedListener> movedListener);
    void SetComponentValues(float min, float max, Ref<SceneObject> parent);  // heights of the floor
    void Initialize(std::shared_ptr<StickerData> data);
    void Construct(OptionalService<SandboxAudioManager> audioManager);

    const std::shared_ptr<StickerData>& Data() const { return stickerData; }
    const Ref<PolygonCollider>& Collider() const { return stickerCollider; }
    Box Bounds() const;  // of its collider
    Vector3 CentrePoint() const { return Bounds().centre; }
    int SortingLayer() const;
    int SortingOrder() const;
    const Ref<Transform>& StackParent() const { return stickerAnimations->ScaleTransform(); }
    Components::StickerStacking* Stacking() const { return stacking.get(); }  // none: it stands on nobody
    Components::StickerAnimations& Animations() const { return *stickerAnimations; }

    bool InTray() const { return inTray; }  // pulled out, and not yet as high as the floor
    bool HeldByZone() const { return heldByZone; }
    bool HeldByCharacter() const { return heldByCharacter; }
    bool IsActive() const { return active; }  // in somebody's hand
    bool IsDropping() const { return droppingRoutine && droppingRoutine->IsRunning(); }
    bool IsOnItsWay() const { return IsFalling() || moveTween.IsRunning(); }  // to the floor or into a place
    bool IsStacking() const { return stickerAnimations->IsStacking(); }
    bool Interactable() const override { return true; }

    // Another one for each use of the object.
    uint64_t Use() const { return use; }

    // What the finger does with it.
    virtual void Selected(Vector2 selectPoint);
    virtual void ExternalDrag(Vector2 selectPoint);  // one that has begun elsewhere
    void DraggedFromTray();
    virtual void Dragged(Vector2 position);
    virtual void Released(std::function<void(Sticker&)> callback);
    void Deselected();
    void Tapped();
    void BlockDragMovement(bool block) { dragMovementBlocked = block; }
    void FinishDrag();

    // How a zone or a character takes a sticker into its hold.
    struct Snap {
        Vector3 position;
        int sortingOrder = 0;
        bool updateSorting = false;              // the order is its own from now on
        bool instant = false;                    // else it glides there
        bool interruptInteract = false;          // cuts short what its picture plays
        bool preserveWorldPosition = false;      // moves along with its new parent
        InteractionComplete complete = nullptr;  // never called when it is picked up on its way
    };
    void SnapTo(const Snap& snap);
    void SnapTo(Ref<Transform> target, const Snap& snap);  // one that moves

    void EnteredZone(bool updateSorting, int sortingOrder);
    struct ZoneExit {
        bool dropToFloor = false;
        bool resetSorting = true;
    };
    void ExitZoneHold() { ExitZoneHold(ZoneExit{}); }
    void ExitZoneHold(ZoneExit exit);

    void EnterCharacterHold() { heldByCharacter = true; }
    void GivenToCharacter(Ref<Transform> handAttachPoint, Vector3 characterScale);
    void LetGoOf();

    void Placed(Components::StickerAnimations::AnimationComplete placeComplete = nullptr);
    void DropToFloor() { ToggleRigidBody(true); }
    void ReturnToStickerParent();
    void CarrierGone();  // leaves whatever it stood or rode on, and falls

    virtual void UpdateSorting(const std::string& layer, int order, const std::string& physicsLayer);
    void SetSortingOrder(int sortingOrder);
    void SetSortingOrder(int sortingOrder, const std::string& layer);
    void SetIdleSortingOrder(int sortingOrder) { idleSortingOrder = sortingOrder; }
    void StackSelected();
    void StackDeselected();

    void ToggleEvents(bool enabled) { stickerEvents->SetEnabled(enabled); }
    void ToggleHoldableParticle(bool active);
    void PlayPickedUpParticle();

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnTriggerEnter(platform::Collider& other) override;
    void OnTriggerStay(platform::Collider& other) override;
    void OnTriggerExit(platform::Collider& other) override;

protected:
    void UpdateOffset(Vector2 tapPosition) { dragOffset = Place().Position().XY() - tapPosition; }
    void SetInteractionSorting() {
        UpdateSorting(interactionSortingLayer, interactionSortingOrder, interactableLayer);
    }
    void SetIdleSorting() { UpdateSorting(idleSortingLayer, idleSortingOrder, stickerLayer); }

    int idleSortingOrder = 0;
    Ref<SortingGroup> sortingGroup;
    Vector2 dragOffset;  // from the finger to its place
    bool dragStarted = false;

    Signal<Sticker&> interacted, dragged, released, picked, sorted;
    Signal<Sticker&, Vector2> dragBegan;

private:
    // How it is dressed.
    void WearPicture();
    Ref<SceneObject> FindPicture() const;
    void TakeOutlineOfSprite();
    Routine PutColliderInPlace();

    // Where it goes.
    void SetPosition(Vector2 position) { Place().SetPosition(position); }
    Vector2 AboveFloorsEdge(Vector2 position) const;
    void MoveToPoint(Vector3 position, const Snap& snap);
    void MoveToTarget(Ref<Transform> target, const Snap& snap);
    void MoveComplete(const Snap& snap);
    void EndMoves();
    void ToggleCollisions(bool enabled);
    void ToggleRigidBody(bool enabled);
    bool IsFalling() const { return rBody->GetType() == Body::Type::Dynamic; }

    // Its release, on and above the floor.
    void CheckInFloor();
    Routine ScaleWhileFalling();
    bool MeetsFloor(const platform::Collider& other) const;
    void EnteredFloor();
    Ref<Sticker> FindIntersecting();
    bool FarFromBottom(const Sticker& other) const;
    Routine DropBelow(Ref<Sticker> other);
    void Land();
    void PlacedFinished();
    void StackFinished();
    Routine EnablePlacedEvents();

    std::shared_ptr<StickerData> stickerData;
    LayerMask floorLayer = LayerMask::Of({"Floor"});
    LayerMask invalidStackLayers;  // see `StickerStacking`
    std::string interactableLayer = "Interactable";
    std::string stickerLayer = "Sticker";
    std::string interactionSortingLayer = "Interaction";
    int interactionSortingOrder = 1000;
    std::string stickerTag = "Sticker";
    std::string idleSortingLayer = "Main";
    float moveToTime = 0.1f;  // seconds
    Ease moveToEase = Ease::Linear;
    float dropBelowOffset = 0.05f;  // how far before its neighbour it comes to stand
    float dropBelowHeight = 0.2f;   // higher above the neighbour's foot it stands behind him
    Ref<SpriteRenderer> spriteRenderer;

    Ref<Body> rBody;
    Ref<PolygonCollider> stickerCollider;
    Ref<Components::PerspectiveScaling> perspectiveScaling;
    Ref<Components::StickerAnimations> stickerAnimations;
    Ref<Components::StickerEvents> stickerEvents;
    Ref<Components::StickerAudio> stickerAudio;
    Ref<ParticleOnZoneHold> particleOnZoneHold;
    std::unique_ptr<Components::StickerStacking> stacking;
    std::unique_ptr<Components::StickerParticles> particles;
    Ref<SceneObject> stickerParent;  // of all loose ones
    float minHeight = 0;             // of the floor's front
    Vector3 ownScale;

    uint64_t use = 0;
    bool inTray = false;
    bool heldByZone = false;
    bool heldByCharacter = false;
    bool active = false;
    bool dragMovementBlocked = false;
    bool blockPlacedEvents = true;  // it has just landed, or just come into the world
    std::shared_ptr<RoutineRun> droppingRoutine;
    std::shared_ptr<RoutineRun> fallingRoutine;
    Tween moveTween;

    BOOST_DESCRIBE_CLASS(Sticker, (Behaviour),
                         (Construct, DropToFloor, LetGoOf, PlayPickedUpParticle, SetIdleSortingOrder),
                         (idleSortingOrder),
                         (stickerData, floorLayer, invalidStackLayers, interactableLayer, stickerLayer,
                          interactionSortingLayer, interactionSortingOrder, stickerTag, idleSortingLayer,
                          moveToTime, moveToEase, dropBelowOffset, dropBelowHeight, spriteRenderer))
};

// Answers to touches and never moves: a character's body, say.
class ImmovableSticker : public Sticker {
public:
    void OnWake() override;
    void Selected(Vector2 selectPoint) override;
    void Dragged(Vector2 position) override;
    void Released(std::function<void(Sticker&)> callback) override;

private:
    BOOST_DESCRIBE_CLASS(ImmovableSticker, (Sticker), (), (), ())
};

// One use of a sticker's object, for whoever waits: false as soon as it has gone home.
class StickerUse {
public:
    explicit StickerUse(Sticker& sticker) : sticker(&sticker), use(sticker.Use()) {}

    explicit operator bool() const {
        return sticker && sticker->Use() == use && sticker->Object().IsActive();
    }
    Sticker* operator->() const { return sticker.Get(); }
    Sticker& operator*() const { return *sticker; }

private:
    Ref<Sticker> sticker;
    uint64_t use;
};

// The sticker that a collider is the outline of, or none: what else it carries has colliders, too.
Ref<Sticker> StickerOf(const Collider& collider);

}  // namespace Fenn::Sandbox::Stickers
