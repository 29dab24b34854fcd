/*
 * Answers come in three shapes: selectors give a sticker's transform, conditions give yes or no,
 * and providers give an id to switch on. The sticker is found either by FindDropped, which
 * searches a zone's dropped stickers by id, or by Ask, which calls a zone's method given as a
 * template argument. Small named classes bind the templates to those methods. No answer is kept
 * between calls, and a missing zone or sticker leads to null, false or -1.
 */
#include "activity_framework/operations/SwitchValueProvider.h"
#include "engines/sandbox_template/StickerZones.h"

// What operations can ask a zone: for a sticker, about one, or for its id.

namespace Olm_Core::Templates::Sandbox {

using Base::Conditions::Condition;
using Base::Operations::SwitchValueProvider;
using Base::Selectors::TargetSelector;

using Ids = std::vector<int32_t>;

// Takes the first that fits, in the order of the zone's list, so of two stickers with the same id
// the earlier one is given. A missing zone is the same as no match.
static Ref<Sticker> FindDropped(const Ref<StickerDropZone>& zone, const std::function<bool(int32_t)>& fits) {
    if (!zone) return {};
    for (const auto& sticker : zone->DroppedStickers())
        if (fits(sticker->Id())) return sticker;
    return {};
}
// The search for one id, put in terms of the general one above.
static Ref<Sticker> FindDropped(const Ref<StickerDropZone>& zone, int32_t id) {
    return FindDropped(zone, [id](int32_t other) { return other == id; });
}
// The zone's order decides, not that of the ids: with 7 and then 4 dropped, the ids 4, 7 find
// sticker 7. An empty list of ids finds nothing.
static Ref<Sticker> FindOneOf(const Ref<StickerDropZone>& zone, const Ids& ids) {
    return FindDropped(zone, [&](int32_t id) { return std::ranges::find(ids, id) != ids.end(); });
}

// Turns no sticker into no target, so the selectors need no check of their own.
static Ref<Transform> PlaceOf(const Ref<Sticker>& sticker) { return sticker ? &sticker->Place() : nullptr; }

// Gives one target even when several stickers match; FindOneOf settles which.
class GetOneOfStickersInZoneTargetSelector : public TargetSelector {
    Ref<Transform> GetTarget() override { return PlaceOf(FindOneOf(_stickerDropZone, _stickersIds)); }

    Ref<StickerDropZone> _stickerDropZone;
    Ids _stickersIds;

    BOOST_DESCRIBE_CLASS(GetOneOfStickersInZoneTargetSelector, (TargetSelector), (), (),
                         (_stickerDropZone, _stickersIds))
};

// Follows the zone as it is now: once the sticker has left the list, the target is null.
class GetStickerInZoneByIdTargetSelector : public TargetSelector {
    Ref<Transform> GetTarget() override { return PlaceOf(FindDropped(_stickerDropZone, _stickerId)); }

    Ref<StickerDropZone> _stickerDropZone;
    int32_t _stickerId = 0;

    BOOST_DESCRIBE_CLASS(GetStickerInZoneByIdTargetSelector, (TargetSelector), (), (),
                         (_stickerDropZone, _stickerId))
};

// The sticker that a zone remembers of an event: `Remembered` is the zone's method that gives it.
template <auto Remembered>
Ref<Sticker> Ask(const Ref<StickerDropZone>& zone) {
    // The method is fixed at compile time. Without a zone the result is an empty reference, which
    // callers treat like a zone that remembers nothing.
    return zone ? (zone.Get()->*Remembered)() : Ref<Sticker>();
}

template <auto Remembered>
class RememberedSelector : public TargetSelector {
    // An event that has not happened yet and a missing zone both end as a null target.
    Ref<Transform> GetTarget() override { return PlaceOf(Ask<Remembered>(_stickerDropZone)); }

    Ref<StickerDropZone> _stickerDropZone;

    BOOST_DESCRIBE_CLASS(RememberedSelector, (TargetSelector), (), (), (_stickerDropZone))
};

template <auto Remembered>
class RememberedIdCondition : public Condition {
    bool IsMet() override {
        const Ref<Sticker> sticker = Ask<Remembered>(_stickerDropZone);
        // The sticker is tested first, so no sticker is a no for every id, even for -1.
        return sticker && sticker->Id() == _id;
    }

    Ref<StickerDropZone> _stickerDropZone;
    int32_t _id = 0;

    BOOST_DESCRIBE_CLASS(RememberedIdCondition, (Condition), (), (), (_stickerDropZone, _id))
};

// -1 for none.
template <auto Remembered>
class RememberedIdProvider : public SwitchValueProvider {
    int32_t GetValue() override {
        const Ref<Sticker> sticker = Ask<Remembered>(_stickerDropZone);
        // A sticker's own id starts at -1 too, so one that was given no id looks the same here as
        // none.
        return sticker ? sticker->Id() : -1;
    }

    Ref<StickerDropZone> _stickerDropZone;

    BOOST_DESCRIBE_CLASS(RememberedIdProvider, (SwitchValueProvider), (), (), (_stickerDropZone))
};

using DroppedSelector = RememberedSelector<&StickerDropZone::LastDroppedSticker>;
// Adds only a name. The template does the work, and the registration at the end lists each
// question as a class of its own.
class LastDroppedStickerTargetSelector : public DroppedSelector {
    BOOST_DESCRIBE_CLASS(LastDroppedStickerTargetSelector, (DroppedSelector), (), (), ())
};
using RemovedSelector = RememberedSelector<&StickerDropZone::LastRemovedSticker>;
class LastRemovedStickerTargetSelector : public RemovedSelector {
    BOOST_DESCRIBE_CLASS(LastRemovedStickerTargetSelector, (RemovedSelector), (), (), ())
};
using TrackingSelector = RememberedSelector<&StickerDropZone::TrackingDropSticker>;
// Concerns the sticker that is offered to the zone, which need not be among the dropped ones yet.
class LastTrackingDroppedStickerTargetSelector : public TrackingSelector {
    BOOST_DESCRIBE_CLASS(LastTrackingDroppedStickerTargetSelector, (TrackingSelector), (), (), ())
};

// Holds a BaseStickerZone, while Ask takes a StickerDropZone, so it checks for a missing zone
// itself instead of using the template.
class LastStickerEnterTargetSelector : public TargetSelector {
    Ref<Transform> GetTarget() override {
        return PlaceOf(_baseStickerZone ? _baseStickerZone->LastStickerEnter() : nullptr);
    }

    Ref<BaseStickerZone> _baseStickerZone;

    BOOST_DESCRIBE_CLASS(LastStickerEnterTargetSelector, (TargetSelector), (), (), (_baseStickerZone))
};

// The same arrangement as for entering, with the zone's record of the last exit.
class LastStickerExitTargetSelector : public TargetSelector {
    Ref<Transform> GetTarget() override {
        return PlaceOf(_baseStickerZone ? _baseStickerZone->LastStickerExit() : nullptr);
    }

    Ref<BaseStickerZone> _baseStickerZone;

    BOOST_DESCRIBE_CLASS(LastStickerExitTargetSelector, (TargetSelector), (), (), (_baseStickerZone))
};

using DroppedIdCondition = RememberedIdCondition<&StickerDropZone::LastDroppedSticker>;
class LastDroppedStickerIdCondition : public DroppedIdCondition {
    BOOST_DESCRIBE_CLASS(LastDroppedStickerIdCondition, (DroppedIdCondition), (), (), ())
};
using RemovedIdCondition = RememberedIdCondition<&StickerDropZone::LastRemovedSticker>;
class LastRemovedStickerIdCondition : public RemovedIdCondition {
    BOOST_DESCRIBE_CLASS(LastRemovedStickerIdCondition, (RemovedIdCondition), (), (), ())
};
using EnterIdCondition = RememberedIdCondition<&StickerDropZone::LastStickerEnter>;
// Goes through the template and so needs a StickerDropZone, unlike the selector for the same
// event.
class LastStickerEnterIdCondition : public EnterIdCondition {
    BOOST_DESCRIBE_CLASS(LastStickerEnterIdCondition, (EnterIdCondition), (), (), ())
};
using TrackingIdCondition = RememberedIdCondition<&StickerDropZone::TrackingDropSticker>;
class LastTrackingDropStickerIdCondition : public TrackingIdCondition {
    BOOST_DESCRIBE_CLASS(LastTrackingDropStickerIdCondition, (TrackingIdCondition), (), (), ())
};

using DroppedIdProvider = RememberedIdProvider<&StickerDropZone::LastDroppedSticker>;
// A switch over this needs a case for -1 if it is to react when nothing has been dropped.
class LastDroppedStickerIdSwitchValueProvider : public DroppedIdProvider {
    BOOST_DESCRIBE_CLASS(LastDroppedStickerIdSwitchValueProvider, (DroppedIdProvider), (), (), ())
};
using RemovedIdProvider = RememberedIdProvider<&StickerDropZone::LastRemovedSticker>;
class LastRemovedStickerIdSwitchValueProvider : public RemovedIdProvider {
    BOOST_DESCRIBE_CLASS(LastRemovedStickerIdSwitchValueProvider, (RemovedIdProvider), (), (), ())
};
using EnterIdProvider = RememberedIdProvider<&StickerDropZone::LastStickerEnter>;
class LastStickerEnterIdSwitchValueProvider : public EnterIdProvider {
    BOOST_DESCRIBE_CLASS(LastStickerEnterIdSwitchValueProvider, (EnterIdProvider), (), (), ())
};

class HasDroppedStickersInZoneCondition : public Condition {
    bool IsMet() override {
        // Each id is looked up on its own: for 3 and 5 with only 3 dropped the answer is no, while
        // 3 listed twice is met by a single sticker. An empty list is met as soon as there is a
        // zone.
        return _stickerDropZone && std::ranges::all_of(_ids, [this](int32_t id) {
                   return bool(FindDropped(_stickerDropZone, id));
               });
    }

    Ref<StickerDropZone> _stickerDropZone;
    Ids _ids;

    BOOST_DESCRIBE_CLASS(HasDroppedStickersInZoneCondition, (Condition), (), (), (_stickerDropZone, _ids))
};

class HasOneOfDroppedStickersCondition : public Condition {
    // One match is enough. An empty list is not met here, in contrast to the condition for all
    // ids.
    bool IsMet() override { return bool(FindOneOf(_stickerDropZone, _ids)); }

    Ref<StickerDropZone> _stickerDropZone;
    Ids _ids;

    BOOST_DESCRIBE_CLASS(HasOneOfDroppedStickersCondition, (Condition), (), (), (_stickerDropZone, _ids))
};

// There is one already like the one that is offered.
class HasDroppedTrackingStickerInZoneCondition : public Condition {
    bool IsMet() override {
        const Ref<Sticker> offered = Ask<&StickerDropZone::TrackingDropSticker>(_stickerDropZone);
        // Compares ids, not objects, so an offered sticker that stands in the list itself counts
        // as well.
        return offered && FindDropped(_stickerDropZone, offered->Id());
    }

    Ref<StickerDropZone> _stickerDropZone;

    BOOST_DESCRIBE_CLASS(HasDroppedTrackingStickerInZoneCondition, (Condition), (), (), (_stickerDropZone))
};

// Asks the sticker and not a zone. The answer is yes from its OnDrop until its next OnDragStart.
class IsStickerInDroppableZone : public Condition {
    bool IsMet() override { return _sticker && _sticker->IsInDroppableZone(); }

    Ref<Sticker> _sticker;

    BOOST_DESCRIBE_CLASS(IsStickerInDroppableZone, (Condition), (), (), (_sticker))
};

// What is offered does not stand out to the sides.
class StickerDropBoundsCondition : public Condition {
    bool IsMet() override {
        const Ref<Sticker> offered = Ask<&StickerDropZone::TrackingDropSticker>(_stickerDropZone);
        // Without both colliders there is nothing to compare, and the answer is no. The zone needs
        // no test, since an offered sticker can only have come from one.
        if (!offered || !offered->GetCollider() || !_stickerDropZone->ZoneCollider()) return false;
        const Box sticker = offered->GetCollider()->Bounds();
        const Box zone = _stickerDropZone->ZoneCollider()->Bounds();
        // Only the width counts, not the height, and touching edges fail. In a zone from -2 to 2,
        // a sticker of half width 0.4 fits at x 1.5, where it ends at 1.9, but not at 1.7, where
        // it ends at 2.1.
        return sticker.Max().x < zone.Max().x && sticker.Min().x > zone.Min().x;
    }

    Ref<StickerDropZone> _stickerDropZone;

    BOOST_DESCRIBE_CLASS(StickerDropBoundsCondition, (Condition), (), (), (_stickerDropZone))
};

// Only the named classes are listed; the templates behind them are not.
PLATFORM_REGISTER(GetOneOfStickersInZoneTargetSelector, GetStickerInZoneByIdTargetSelector,
                  LastDroppedStickerTargetSelector, LastRemovedStickerTargetSelector,
                  LastTrackingDroppedStickerTargetSelector, LastStickerEnterTargetSelector,
                  LastStickerExitTargetSelector, LastDroppedStickerIdCondition, LastRemovedStickerIdCondition,
                  LastStickerEnterIdCondition, LastTrackingDropStickerIdCondition,
                  LastDroppedStickerIdSwitchValueProvider, LastRemovedStickerIdSwitchValueProvider,
                  LastStickerEnterIdSwitchValueProvider, HasDroppedStickersInZoneCondition,
                  HasOneOfDroppedStickersCondition, HasDroppedTrackingStickerInZoneCondition,
                  IsStickerInDroppableZone, StickerDropBoundsCondition)

}  // namespace Olm_Core::Templates::Sandbox
