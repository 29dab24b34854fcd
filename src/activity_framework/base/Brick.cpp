/*
 * Walks the described fields of a brick when its object is destroyed and takes shared ownership of
 * the operations and conditions found there, alone or in a vector, so that a run still under way
 * can go on using them.
 */
#include "activity_framework/base/Brick.h"

#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"

namespace Olm_Core::Templates::Base {

template <class T>
void Brick::KeepAll() {
    // Members are reached from the start of the whole object, which a cast to void* finds even
    // where Brick is not at its beginning.
    void* const self = dynamic_cast<void*>(this);
    for (const Member& member : Kind().FindType()->members) {
        const std::type_info& type = *member.form->type;
        // The type must match exactly: a field declared as a Ref to a derived operation is passed
        // over and needs its own call of Keep.
        if (type == typeid(Ref<T>))
            member.Change(self, [&](void* part) { Keep(*static_cast<Ref<T>*>(part)); });
        if (type == typeid(std::vector<Ref<T>>))
            member.Change(self, [&](void* parts) {
                for (Ref<T>& part : *static_cast<std::vector<Ref<T>>*>(parts)) Keep(part);
            });
    }
}

void Brick::OnDestroy() {
    KeepAll<Operations::Operation>();
    KeepAll<Conditions::Condition>();
}

}  // namespace Olm_Core::Templates::Base
