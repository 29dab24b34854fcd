/*
 * Blends clips into the fields of an object and those below it. For each layer, Add samples the
 * clips into the fields' layer buffers, and CloseLayer lays these over the shown buffers; Show
 * then writes the result to the objects once. Bind resolves a clip's tracks to fields on first
 * use, and clips that animate the same member share one Field, with its rest value.
 */
#include "platform/motion/Puppet.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Log.h"

namespace platform {

static bool IsA(const Type& type, const Type& wanted) {
    return &type == &wanted ||
           std::ranges::any_of(type.bases, [&](const Type* base) { return IsA(*base, wanted); });
}

static Component* FindComponent(const SceneObject& object, const Type& wanted) {
    for (const auto& component : object.Components()) {
        const Type* const type = component->Kind().FindType();
        if (type && IsA(*type, wanted)) return component.get();
    }
    return nullptr;
}

// The binding holds the clip, which keeps the raw pointer used as key from being reused and the
// track pointers valid. As each clip is bound once, a missing component is also logged only once.
const Puppet::Binding& Puppet::Bind(const std::shared_ptr<AnimationClip>& clip) {
    const auto [entry, isNew] = bindings.try_emplace(clip.get());
    Binding& binding = entry->second;
    if (!isNew) return binding;
    binding.clip = clip;
    for (const ClipTrack& track : clip->Tracks()) {
        const Ref<SceneObject> part = track.path.empty() ? object : object->FindChild(track.path);
        if (part && !track.component) {
            binding.tracks.emplace_back(&track, FindField(*part, part.Get(), *track.field));
            continue;
        }
        Component* const component = part ? FindComponent(*part, *track.component) : nullptr;
        if (component) {
            // The same member, seen from the component's own class.
            const Member& member = *component->Kind().FindType()->FindMember(track.field->name);
            binding.tracks.emplace_back(&track,
                                        FindField(*component, dynamic_cast<void*>(component), member));
        } else {
            Log::Warning(fmt::format("{} has no '{}' with a {} for the clip '{}'.", object->Path(),
                                     track.path, track.component->name, clip->Name()));
        }
    }
    return binding;
}

// Gives an index and not a pointer, since fields may move in memory as it grows. Owner and member
// together are the key, so a second clip on the same member finds the first one's Field.
size_t Puppet::FindField(Living& target, void* owner, const Member& member) {
    void* const place = static_cast<std::byte*>(owner) + member.ownerOffset;
    const auto known = std::ranges::find_if(
        fields, [&](const Field& field) { return field.owner == place && field.member == &member; });
    if (known != fields.end()) return size_t(known - fields.begin());
    const auto make = member.form->make;
    fields.push_back({.life = target.Life(),
                      .owner = place,
                      .member = &member,
                      .mixer = FindMixer(*member.form->type),
                      .rest = make(),
                      .layer = make(),
                      .shown = make(),
                      .sample = make()});
    return fields.size() - 1;
}

void Puppet::Mix(const Field& field, void* value, const void* other, float t) {
    if (field.mixer)
        field.mixer(value, other, t);
    else if (t >= 0.5f)
        Assign(value, other, *field.member->form);
}

void Puppet::Read(const Field& field, void* value) {
    const Member& member = *field.member;
    member.field ? Assign(value, member.field(field.owner), *member.form) : member.get(field.owner, value);
}

static void Write(const Member& member, void* owner, const void* value) {
    member.field ? Assign(member.field(owner), value, *member.form) : member.set(owner, value);
}

void Puppet::Add(const std::shared_ptr<AnimationClip>& clip, float time, float weight) {
    if (!clip || weight <= 0 || !object) return;
    for (const auto& [track, place] : Bind(clip).tracks) {
        Field& field = fields[place];
        if (field.layerWeight == 0) {
            track->Sample(time, field.layer.get());
        } else {
            track->Sample(time, field.sample.get());
            // Keeps a running average. With weights 0.5, 0.3 and 0.2, the second clip is mixed in
            // by 0.3 / 0.8 = 0.375 and the third by 0.2 / 1, which leaves the first its 0.5.
            Mix(field, field.layer.get(), field.sample.get(), weight / (field.layerWeight + weight));
        }
        field.layerWeight += weight;
    }
}

void Puppet::CloseLayer(float weight) {
    for (Field& field : fields) {
        // Clips that do not animate this field leave its layerWeight below 1, and the rest shows
        // through: 0.6 in a layer of weight 0.5 covers 0.3. The exchange makes the field ready for
        // the next layer.
        const float share = std::min(1.0f, std::exchange(field.layerWeight, 0.0f)) * weight;
        if (share <= 0 || field.life.expired()) continue;
        if (!field.isShown) {
            // The rest is read only while the field holds its own value. If the last Show wrote a
            // clip's value there, reading now would take that for the rest.
            if (!field.isMoved) Read(field, field.rest.get());
            Assign(field.shown.get(), field.rest.get(), *field.member->form);
            field.isShown = true;
        }
        if (share > 0.9999f)
            std::swap(field.shown, field.layer);
        else
            Mix(field, field.shown.get(), field.layer.get(), share);
    }
}

void Puppet::Show() {
    // Switching objects on and off runs the code of others, which may bring in more fields.
    for (size_t i = 0; i < fields.size(); ++i) {
        Field& field = fields[i];
        // Both flags are set before Write, because a field added during it can move the vector and
        // leave this reference dangling. A field that was moved but is not shown now gets its rest
        // back once and is then left alone.
        const bool wasMoved = std::exchange(field.isMoved, field.isShown);
        const bool isShown = std::exchange(field.isShown, false);
        if ((isShown || wasMoved) && !field.life.expired())
            Write(*field.member, field.owner, isShown ? field.shown.get() : field.rest.get());
    }
}

}  // namespace platform
