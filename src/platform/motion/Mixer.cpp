/*
 * Finds by a value's type the function that blends two such values in place, and copies values
 * whose type is known only at run time. Numbers, vectors and colours are blended linearly, and
 * rotations by Slerp.
 */
#include "platform/motion/Mixer.h"

#include "platform/base/Colour.h"
#include "platform/base/Maths.h"

namespace platform {

template <class T>
static void MixLinearly(void* value, const void* other, float t) {
    T& mixed = *static_cast<T*>(value);
    mixed = Lerp(mixed, *static_cast<const T*>(other), t);
}

static void Turn(void* value, const void* other, float t) {
    Quaternion& turned = *static_cast<Quaternion*>(value);
    turned = Slerp(turned, *static_cast<const Quaternion*>(other), t);
}

// The pointer returned casts its void arguments without a check, so it may only be given values of
// exactly this type.
Mixer FindMixer(const std::type_info& type) {
    if (type == typeid(float)) return &MixLinearly<float>;
    if (type == typeid(Vector2)) return &MixLinearly<Vector2>;
    if (type == typeid(Vector3)) return &MixLinearly<Vector3>;
    if (type == typeid(Colour)) return &MixLinearly<Colour>;
    if (type == typeid(Quaternion)) return &Turn;
    return nullptr;
}

void Assign(void* value, const void* other, const ValueForm& form) {
    // Answers with the original itself, so a copied reference goes on pointing to the same object.
    static const struct : Copier {
        Living* Counterpart(const Living* original) const override { return const_cast<Living*>(original); }
    } copier;
    form.copy(value, other, copier);
}

}  // namespace platform
