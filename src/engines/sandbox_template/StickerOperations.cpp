/*
 * Wraps single steps of a sticker's life, such as attaching, placing, spawning, restyling and
 * despawning, as operations. Most derive from OperationWithSticker, whose Do looks up the sticker
 * on the target and hands it to the subclass's DoWith. Work that takes time overrides Execute
 * instead and is awaited there. The operations that derive straight from Operation hold their own
 * references to stickers, zones or templates.
 */
#include "activity_framework/variables/Variables.h"
#include "engines/sandbox_template/StickerZones.h"
#include "engines/sandbox_template/StickersPool.h"
#include "platform/motion/Tween.h"

// What activities do with stickers. Without a sticker they do nothing.

namespace Olm_Core::Templates::Sandbox {

using Base::Operations::Operation;
using Base::Operations::OperationWithTarget;
using Base::Operations::SafeExecute;

// Keeps the lookup and the null check in one place: a subclass overrides DoWith and gets a sticker
// that was found.
class OperationWithSticker : public OperationWithTarget {
protected:
    Ref<Sticker> GetSticker() const { return FindOnTarget<Sticker>(); }
    // Empty rather than pure, since StickerFallDownOperation overrides Execute and has no use for
    // it.
    virtual void DoWith(Sticker&) {}

private:
    // The target is asked at each run, so one operation can serve a different sticker each time,
    // as DoForEachDroppedZoneStickerOperation needs.
    void Do() override {
        if (const auto sticker = GetSticker()) DoWith(*sticker);
    }

    BOOST_DESCRIBE_CLASS(OperationWithSticker, (OperationWithTarget), (), (), ())
};

class AttachStickerOperation : public OperationWithSticker {
    // From here on PlaceSticker does nothing for this sticker, until a DeAttachSticker. The parent
    // is dereferenced, so it has to be set.
    void DoWith(Sticker& sticker) override {
        sticker.AttachSticker(*_stickerParent, _resetPosition, _resetRotation);
    }

    Ref<Transform> _stickerParent;
    bool _resetPosition = true;
    bool _resetRotation = true;

    BOOST_DESCRIBE_CLASS(AttachStickerOperation, (OperationWithSticker), (), (),
                         (_stickerParent, _resetPosition, _resetRotation))
};

class DeAttachStickerOperation : public OperationWithSticker {
    void DoWith(Sticker& sticker) override { sticker.DeAttachSticker(*_stickerParent, _resetRotation); }

    // The parent it goes to, not the one it leaves.
    Ref<Transform> _stickerParent;
    bool _resetRotation = true;

    BOOST_DESCRIBE_CLASS(DeAttachStickerOperation, (OperationWithSticker), (), (),
                         (_stickerParent, _resetRotation))
};

class DespawnStickerOperation : public OperationWithSticker {
    // The counterpart of SpawnStickerOperation, which hands its copies to a pool in the same way.
    void DoWith(Sticker& sticker) override { _stickersPool->DeSpawnSticker(sticker); }

    Ref<StickersPool> _stickersPool;

    BOOST_DESCRIBE_CLASS(DespawnStickerOperation, (OperationWithSticker), (), (), (_stickersPool))
};

class PlaceStickerOperation : public OperationWithSticker {
    // Do cannot wait, so the landing is let go and this operation ends without it.
    // StickerFallDownOperation is the one that waits for a landing.
    void DoWith(Sticker& sticker) override { Detach(sticker.PlaceSticker()); }

    BOOST_DESCRIBE_CLASS(PlaceStickerOperation, (OperationWithSticker), (), (), ())
};

class RemoveStickerFromZoneOperation : public OperationWithSticker {
    // Asks the zone that is set here, which need not be the one the sticker was last dropped on.
    void DoWith(Sticker& sticker) override { _zone->Remove(&sticker); }

    Ref<StickerDropZone> _zone;

    BOOST_DESCRIBE_CLASS(RemoveStickerFromZoneOperation, (OperationWithSticker), (), (), (_zone))
};

// What it gets back after the next drag; what is seen now stays.
class OverrideDefaultStickerSortingOperation : public OperationWithSticker {
    // Only the stored values change. StopDrag reads them when a drag ends, so a drag already under
    // way ends with them too.
    void DoWith(Sticker& sticker) override { sticker.OverrideDefaultStickerSorting(_layer, _order); }

    std::string _layer = "Main";
    int32_t _order = 0;

    BOOST_DESCRIBE_CLASS(OverrideDefaultStickerSortingOperation, (OperationWithSticker), (), (),
                         (_layer, _order))
};

// Until the next drag is over.
class SetStickerSortingOrderOperation : public OperationWithSticker {
    // Goes past the sticker straight to its render, so the stored defaults stay and StopDrag
    // brings them back.
    void DoWith(Sticker& sticker) override {
        if (const auto& render = sticker.StickerRender()) render->UpdateSortingOrder(_layer, _order);
    }

    std::string _layer = "Default";
    int32_t _order = 0;

    BOOST_DESCRIBE_CLASS(SetStickerSortingOrderOperation, (OperationWithSticker), (), (), (_layer, _order))
};

class SetStickerGraphicsDataOperation : public OperationWithSticker {
    void DoWith(Sticker& sticker) override {
        // The render decides whether the data suits it; data of another kind changes nothing.
        if (const auto& render = sticker.StickerRender()) render->UpdateGraphics(_graphicsData);
    }

    Ref<Render::GraphicsData> _graphicsData;

    BOOST_DESCRIBE_CLASS(SetStickerGraphicsDataOperation, (OperationWithSticker), (), (), (_graphicsData))
};

// As if a finger had let it go there.
class ManualDropStickerToTheZoneOperation : public Operation {
    void Do() override {
        // The zone is asked first, and a refusal leaves the sticker as it was. Only then does the
        // sticker reset its sorting and remember the zone, and the zone hears of success last,
        // when the sticker already counts as dropped.
        if (!_sticker || !_stickerDropZone || !_stickerDropZone->OnDrop(_sticker)) return;
        _sticker->OnDrop(_stickerDropZone);
        _stickerDropZone->DroppedSuccessfully(_sticker);
    }

    Ref<Sticker> _sticker;
    Ref<StickerDropZone> _stickerDropZone;

    BOOST_DESCRIBE_CLASS(ManualDropStickerToTheZoneOperation, (Operation), (), (),
                         (_sticker, _stickerDropZone))
};

class SpawnStickerOperation : public Operation {
    void Do() override {
        // An empty list has no index to draw.
        if (_stickers.empty()) return;
        const auto& original = _stickers[size_t(The<Random>().Whole(0, int(_stickers.size())))];
        const auto sticker =
            _diContainer->Copy(*original, {.parent = &_root->Object(), .position = _postion->Position()});
        // The pool gets the copy; the template stays as it is for the next draw.
        _stickersPool->SpawnSticker(*sticker);
    }

    Ref<Transform> _root;
    Ref<Transform> _postion;
    std::vector<Ref<Sticker>> _stickers;  // templates, one of which is drawn
    Service<Container> _diContainer;
    Ref<StickersPool> _stickersPool;

    BOOST_DESCRIBE_CLASS(SpawnStickerOperation, (Operation), (), (),
                         (_root, _postion, _stickers, _diContainer, _stickersPool))
};

// To a height that is told from the operation's own object. Until it lies there, nobody can touch it.
class StickerFallDownOperation : public OperationWithSticker {
    // Replaces Execute, so the null check of the base's Do does not apply and is made here.
    Task<> Execute(CancellationToken ct) override {
        const Ref<Sticker> sticker = GetSticker();
        if (!sticker) co_return;
        sticker->SetInteractable(false);
        const Task<> fall = Fall(sticker, ct);
        // Waits for the end without taking the result yet. Touch is thus given back after a
        // cancelled or failed fall too, and the last await then passes the outcome on.
        co_await WhenEnded(fall);
        // Checked again, since the sticker may be gone after the wait.
        if (sticker) sticker->SetInteractable(true);
        co_await fall;
    }

    Task<> Fall(Ref<Sticker> sticker, CancellationToken ct) {
        // Measured once, from the operation's object and not from the sticker: with the object at
        // y 3 and _fallY -2 the sticker ends at 1, wherever it began.
        const float ground = Place().Position().y + _fallY;
        co_await MoveTo(sticker->Place(), Along::Y, ground, {.seconds = _fallTime, .ease = _fallEase})
            .Ended(ct);
        // Awaited as part of the fall, so the sticker becomes touchable only when its landing
        // operation is over as well.
        if (sticker) co_await sticker->PlaceSticker();
    }

    float _fallY = -2;       // units
    float _fallTime = 0.5f;  // seconds
    Ease _fallEase = Ease::Unset;

    BOOST_DESCRIBE_CLASS(StickerFallDownOperation, (OperationWithSticker), (), (),
                         (_fallY, _fallTime, _fallEase))
};

// One after the other, each written down for the operation first.
class DoForEachDroppedZoneStickerOperation : public Operation {
    Task<> Execute(CancellationToken) override {
        // A copy, because the operations may change the zone's list while they run. A sticker
        // taken out meanwhile still gets its turn.
        const std::vector<Ref<Sticker>> stickers = _stickerDropZone->DroppedStickers();
        for (const Ref<Sticker>& sticker : stickers) {
            if (!sticker) continue;
            // All turns share this one variable, so each operation has to end before the next
            // sticker is written.
            _stickerTargetHandler->SetValue(&sticker->Place());
            co_await SafeExecute(_operationsToDo, Lifetime());
        }
    }

    Ref<StickerDropZone> _stickerDropZone;
    Ref<Base::Variables::TransformVariable> _stickerTargetHandler;
    Ref<Operation> _operationsToDo;

    BOOST_DESCRIBE_CLASS(DoForEachDroppedZoneStickerOperation, (Operation), (), (),
                         (_stickerDropZone, _stickerTargetHandler, _operationsToDo))
};

// Tells an animator how fast its sticker is drawn to the side, from -1 to 1.
class DraggingAmountCountOperation : public Operation {
    void Do() override {
        const float x = _sticker->Place().Position().x;
        // Moving from x 1 to 1.2 with a scalar of 2 gives a pull of 0.4.
        const float pull = std::clamp((x - _previousX) * _dragAmountScalar, -1.0f, 1.0f);
        // Goes a part of the way to the pull: from 0 towards 0.4 at 0.2 gives 0.08, then 0.144.
        // With the clamped share the value cannot overshoot, and at rest it fades towards 0.
        _previousDirection += (pull - _previousDirection) * std::clamp(_dragSmooth, 0.0f, 1.0f);
        _previousX = x;
        _animator->SetFloat("DraggingAmount", _previousDirection);
    }

    Ref<platform::Animator> _animator;
    Ref<Sticker> _sticker;
    float _dragAmountScalar = 2;  // for a unit from one run to the next
    float _dragSmooth = 0.2f;     // of the difference, at each run
    float _previousX = 0;
    float _previousDirection = 0;

    BOOST_DESCRIBE_CLASS(DraggingAmountCountOperation, (Operation), (), (),
                         (_animator, _sticker, _dragAmountScalar, _dragSmooth))
};

// OperationWithSticker is not in the list, as it is only a base.
PLATFORM_REGISTER(AttachStickerOperation, DeAttachStickerOperation, DespawnStickerOperation,
                  PlaceStickerOperation, RemoveStickerFromZoneOperation,
                  OverrideDefaultStickerSortingOperation, SetStickerSortingOrderOperation,
                  SetStickerGraphicsDataOperation, ManualDropStickerToTheZoneOperation, SpawnStickerOperation,
                  StickerFallDownOperation, DoForEachDroppedZoneStickerOperation,
                  DraggingAmountCountOperation)

}  // namespace Olm_Core::Templates::Sandbox
