/*
 * Turns the list of layers kept apart into one mask per layer, so that Meet is a single lookup.
 */
#include "platform/physics/CollisionMatrix.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::CollisionMatrix)

namespace platform {

void Mark(Marks<CollisionMatrix>& marks) {
    marks.Property<std::vector<CollisionMatrix::Apart>>("apart", &CollisionMatrix::GetApart,
                                                        &CollisionMatrix::SetApart);
}

void CollisionMatrix::SetApart(std::vector<Apart> newApart) {
    apart = std::move(newApart);
    // Starts afresh, so pairs from an earlier list meet again.
    rows.fill(LayerMask::All());
    for (const Apart& both : apart)
        for (int layer = 0; layer < Layers::count; ++layer) {
            // Clears both directions, so the order of arguments to Meet does not matter: layers
            // {1} from {1, 2} takes 1 and 2 out of row 1, and 1 out of row 2.
            if (both.layers.Has(layer)) rows[size_t(layer)].bits &= ~both.from.bits;
            if (both.from.Has(layer)) rows[size_t(layer)].bits &= ~both.layers.bits;
        }
}

}  // namespace platform
