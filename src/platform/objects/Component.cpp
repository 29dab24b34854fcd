/*
 * Switches components in and out of service and ends them. SetEnabled stores the flag, tells the
 * world and calls RefreshService, which compares the state that is due with the stored one and
 * calls a hook only on a change. Destroy just hands the component to the world; End is what
 * cancels the lifetime and cuts the link to the object, after which Object() throws.
 */
#include "platform/objects/Component.h"

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Component)
PLATFORM_REGISTER(platform::Behaviour)

namespace platform {

template const Type& TypeOf<Component>();
template const Type& TypeOf<Behaviour>();

void Mark(Marks<Component>& marks) {
    marks.Property<bool>("enabled", &Component::IsEnabled, &Component::SetEnabled);
}

const Type* ComponentKind::FindType() const {
    const Type* const type = Registry::Find(*info);
    // No table is an error only for a class marked as described; for others the result is null,
    // which callers have to check.
    if (!type && isDescribed)
        throw StateError(
            fmt::format("{} is described, but its .cpp file has no PLATFORM_REGISTER", TypeName(*info)));
    return type;
}

bool Component::IsCalled(std::string_view typeOrName) const {
    if (!dataName.empty() && dataName == typeOrName) return true;
    // A part skips the look-up of its class, so only its data name can match.
    const Type* const type = isPart ? nullptr : kind->FindType();
    return type && (type->name == typeOrName || type->SimpleName() == typeOrName);
}

SceneObject& Component::Object() const {
    if (!object)
        throw NullReferenceError(fmt::format("The object of a {} is gone.", TypeName(typeid(*this))));
    return *object;
}

Transform& Component::Place() const { return Object().Place(); }
const std::string& Component::Name() const { return Object().Name(); }

void Component::SetEnabled(bool enabled) {
    if (enabled == isEnabled) return;
    isEnabled = enabled;
    // Without an object, or while going, only the flag changes.
    if (!object || isGoing) return;
    ++The<World>().shapeNumber;
    if (auto* behaviour = dynamic_cast<Behaviour*>(this)) The<World>().RefreshEnabled(*behaviour);
    RefreshService();
}

void Component::RefreshService() {
    const bool serves = isEnabled && !isGoing && object && object->IsActive();
    if (serves == isInService) return;
    // Set before the hook runs, so a hook that calls SetEnabled compares against the new state. It
    // also stays set when the hook throws.
    isInService = serves;
    try {
        serves ? EnterService() : LeaveService();
    } catch (...) {
        Log::CurrentException(NameOf(this));
    }
}

void Component::Destroy() {
    if (object && !isGoing) The<World>().Doom(*this);
}

CancellationToken Component::Lifetime() const {
    if (!lifetime) {
        lifetime = std::make_shared<CancellationSource>();
        // A token first asked for after the end is cancelled from the start.
        if (!IsAlive()) lifetime->Cancel();
    }
    return lifetime->Token();
}

void Component::CopyFrom(const Component& original, const Copier& copier) {
    const Type* const type = kind->FindType();
    // The cast to void* gives the address of the whole object, whichever base the pointer has.
    if (type) CopyRecord(dynamic_cast<void*>(this), dynamic_cast<const void*>(&original), *type, copier);
}

void Component::End() {
    const std::shared_ptr<CancellationSource> source = lifetime;
    if (source) source->Cancel();
    EndLife();
    // Cleared after Cancel and EndLife, so code run by them can still reach the object.
    object = nullptr;
    belongings.clear();
}

std::string NameOf(const SceneObject* object) { return object ? object->Name() : "null"; }

std::string NameOf(const Component* component) {
    return component ? fmt::format("{} [{}]", component->IsAlive() ? component->Name() : "(gone)",
                                   TypeName(typeid(*component)))
                     : "null";
}

}  // namespace platform
