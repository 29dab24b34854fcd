#include <deque>

#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"
#include "activity_framework/variables/Variables.h"
#include "core/drawing/CameraExtensions.h"
#include "presentation/camera/CameraProvider.h"

// A belt that sends things across the screen, one after the other, and round again.

namespace Olm_Core::Templates::Sorting::ScrollingItems {

using Base::Operations::Operation;

// Moves a variable; its operations make the object follow.
class ScrollingItem : public Behaviour {
public:
    void StartScroll() {
        _scrollPosition->SetValue(Place().Position());
        Base::Operations::Start(_startScrollOperation, Lifetime());
        _isScrolling = true;
    }
    void StopScroll() {
        Base::Operations::Start(_stopScrollOperation, Lifetime());
        _isScrolling = false;
    }

    void OnUpdate() override {
        if (!_isScrolling) return;
        const float seconds = The<Clock>().Delta(), step = _moveSpeed * seconds;
        const Vector3 way(_horizontalMovement ? step : 0, _verticalMovement ? step : 0, 0);
        Vector3 place = _scrollPosition->GetValue() + way;
        if (_fallSpeed > 0)
            place.y = MoveTowards(place.y, Place().Parent()->Position().y, _fallSpeed * seconds);
        _scrollPosition->SetValue(place);
    }

private:
    Ref<Base::Variables::Vector3Variable> _scrollPosition;
    Ref<Operation> _startScrollOperation;
    Ref<Operation> _stopScrollOperation;
    float _moveSpeed = 0.1f;  // units a second
    float _fallSpeed = 0;     // the same, back to its belt; 0: it stays as high as it was let go
    bool _horizontalMovement = true;
    bool _verticalMovement = false;
    bool _isScrolling = false;

    BOOST_DESCRIBE_CLASS(ScrollingItem, (Behaviour), (StartScroll, StopScroll), (),
                         (_scrollPosition, _startScrollOperation, _stopScrollOperation, _moveSpeed,
                          _fallSpeed, _horizontalMovement, _verticalMovement))
};

class ScrollingItemsPool : public Behaviour {
public:
    void ActivateScrolling(bool on) { _activateScrolling = on; }
    void UpdateSpawnPosition() { _spawnPosition = Place().Position(); }

    void OnWake() override {
        for (const auto& item : Object().FindAllBelow<ScrollingItem>()) _queue.push_back(item);
    }

    void OnUpdate() override {
        if (!_activateScrolling) return;
        if (!_queue.empty() && _startMovementCondition && _startMovementCondition->IsMet()) StartNext();
        for (const Ref<ScrollingItem>& item : std::exchange(_items, {}))
            if (item) IsOut(*item) ? ReturnToPool(item) : _items.push_back(item);
    }

private:
    void StartNext() {
        const Ref<ScrollingItem> next = _queue.front();
        _queue.pop_front();
        if (!next) return;
        _items.push_back(next);
        next->StartScroll();
        _startMovementCondition->Reset();
    }
    bool IsOut(const ScrollingItem& item) const {
        const auto [left, right, bottom, top] = EnvCore::Utils::CameraExtensions::GetCameraWorldBounds(
            *_cameraProvider->GetCameraController()->Camera());
        const Vector3 place = item.Place().Position();
        return place.x > right + _offset || place.y > top;
    }
    void ReturnToPool(const Ref<ScrollingItem>& item) {
        _queue.push_back(item);
        item->Place().SetPosition(_spawnPosition);
        item->StopScroll();
    }

    Service<EnvCore::CameraControl::CameraProvider> _cameraProvider;
    Ref<Base::Conditions::Condition> _startMovementCondition;
    float _offset = 0;  // units behind the edge at which a thing has gone
    std::vector<Ref<ScrollingItem>> _items;
    std::deque<Ref<ScrollingItem>> _queue;
    bool _activateScrolling = false;
    Vector3 _spawnPosition;

    BOOST_DESCRIBE_CLASS(ScrollingItemsPool, (Behaviour), (ActivateScrolling, UpdateSpawnPosition), (),
                         (_cameraProvider, _startMovementCondition, _offset))
};

PLATFORM_REGISTER(ScrollingItem, ScrollingItemsPool)

}  // namespace Olm_Core::Templates::Sorting::ScrollingItems
