#pragma once

#include "engines/sorting/SortingItem.h"

namespace Varrow::Tindle::Sorting {

// Hides the things below its object until they come, all together.
class SortingItemsEntry : public Behaviour {
public:
    void OnWake() override { originalYPos = Place().Position().y; }

    void Reset() {
        Object().SetActive(false);
        SetHeight(originalYPos);
    }

protected:
    using Items = std::vector<Ref<Fenn::Sorting::SortingItem>>;

    void SetHeight(float height) {
        const Vector3 place = Place().Position();
        Place().SetPosition({place.x, height, place.z});
    }
    Items Show() {
        Object().SetActive(true);
        return Object().FindAllBelow<Fenn::Sorting::SortingItem>(Inactive::Included);
    }
    static void InitAll(const Items& items) {
        for (const auto& item : items)
            if (item) item->Init();
    }

    float originalYPos = 0;  // in the world

private:
    BOOST_DESCRIBE_CLASS(SortingItemsEntry, (Behaviour), (Reset), (), ())
};

}  // namespace Varrow::Tindle::Sorting
