/*
 * Reads animation tracks and events from data, computes a track's value at a given time and calls
 * event methods on components. Reading binds each track to a described field, whose form then
 * decides how its keys are read, stored and mixed. Sample relies on what reading enforces: at
 * least one key, in the order of their times. For events, CollectEvents finds those that a step
 * passed, and CallOn looks for matching methods by name and argument type on the object's
 * components.
 */
#include "platform/motion/AnimationClip.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/base/Maths.h"
#include "platform/base/Text.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/motion/AnimatorController.h"
#include "platform/motion/Mixer.h"
#include "platform/objects/SceneObject.h"

namespace platform {

// A track as it stands in the file; what its keys hold is known once its field is found.
struct WrittenTrack {
    std::string path;
    std::string field;
    Json keys;

    BOOST_DESCRIBE_CLASS(WrittenTrack, (), (path, field, keys), (), ())
};

// Whether an object is switched on, as a field like others.
static const Member& Active() {
    // Built once and shared, because tracks keep a pointer to it.
    static const Member active = [] {
        Member member;
        member.name = "active";
        member.form = &FormOf<bool>();
        member.get = [](void* object, void* value) {
            *static_cast<bool*>(value) = static_cast<SceneObject*>(object)->IsSwitchedOn();
        };
        member.set = [](void* object, const void* value) {
            static_cast<SceneObject*>(object)->SetActive(*static_cast<const bool*>(value));
        };
        return member;
    }();
    return active;
}

template <>
struct Form<ClipTrack> {
    static void Read(ClipTrack& track, Reader& reader) {
        WrittenTrack written;
        platform::Read(written, reader);
        track.path = written.path;
        // The field comes before the keys, as ReadKey needs its form to know what type a key's
        // value has.
        FindField(track, written.field, reader);
        const Reader keys(written.keys, reader.Rules(), reader.Place() + ".keys");
        keys.ForEach([&](Reader& key) { key.Guard([&] { track.keys.push_back(ReadKey(track, key)); }); });
        // Sample takes a key without asking whether there is one, so an empty track must not get
        // through.
        if (track.keys.empty()) reader.Fail("a track needs keys");
        // Sample searches by halves, which needs sorted times. Equal times pass, and then the
        // later key holds from that moment on.
        if (!std::ranges::is_sorted(track.keys, {}, &ClipTrack::Key::time))
            keys.Fail("the keys are not in the order of their times");
    }

    // Tracks are only read; writing one leaves a null.
    static void Write(const ClipTrack&, Writer& writer) { writer.Null(); }

private:
    static void FindField(ClipTrack& track, const std::string& name, const Reader& reader) {
        if (name == Active().name) {
            track.field = &Active();
            return;
        }
        // The last dot divides component from field, so the component's name may have dots itself.
        // "position" has none: it belongs to Transform, and npos + 1 wraps to 0, which keeps the
        // whole name as the field.
        const size_t dot = name.rfind('.');
        track.component = &Registry::Get(dot == std::string::npos ? "Transform" : name.substr(0, dot));
        const std::string field = name.substr(dot + 1);
        track.field = track.component->FindMember(field);
        const Member* const member = track.field;
        // The field must be writable, directly or through a setter. make creates the values of the
        // keys, and copy is required of the form as well.
        if (member && (member->field || member->set) && member->form->make && member->form->copy) {
            track.mixer = FindMixer(*track.field->form->type);
            return;
        }
        reader.Fail(fmt::format("{} has no '{}' that can be animated{}", track.component->name, field,
                                DidYouMean(field, track.component->MemberNames())));
    }

    static ClipTrack::Key ReadKey(const ClipTrack& track, const Reader& reader) {
        if (reader.Size() < 2 || reader.Size() > 3) reader.Fail("a key is its time, its value and its ease");
        ClipTrack::Key key;
        size_t part = 0;
        reader.ForEach([&](Reader& item) {
            // The parts are told apart by position alone: time, value, ease. With two parts the
            // ease keeps its default.
            switch (part++) {
                case 0:
                    return platform::Read(key.time, item);
                case 1:
                    return void(key.value = ReadKeyValue(*track.field->form, item));
                default:
                    return platform::Read(key.ease, item);
            }
        });
        return key;
    }

    // Rotations keep their angles: 0 to 360 is a full turn.
    static std::shared_ptr<const void> ReadKeyValue(const ValueForm& form, Reader& reader) {
        // A key of a rotation holds a Vector3 of angles, not a Quaternion, and Sample casts it
        // back accordingly; both places must change together. A single number turns about z: 90
        // becomes (0, 0, 90).
        if (*form.type == typeid(Quaternion)) {
            const auto angles = std::make_shared<Vector3>();
            if (reader.GetKind() == Reader::Kind::List)
                platform::Read(*angles, reader);
            else
                angles->z = float(reader.Decimal());
            return angles;
        }
        const std::shared_ptr<void> value = form.make();
        form.read(value.get(), reader);
        return value;
    }
};

template <>
struct Form<ClipEvent::Argument> {
    static void Read(ClipEvent::Argument& argument, Reader& reader) {
        if (reader.GetKind() == Reader::Kind::Whole)
            argument = int(reader.Whole(INT32_MIN, INT32_MAX));
        else
            argument = reader.Text();
    }
    static void Write(const ClipEvent::Argument&, Writer& writer) { writer.Null(); }
};

// Finds the first key after the time and mixes from the one before it. With keys at 0, 1 and 3,
// time 2 lies between 1 and 3, so t is (2 - 1) / (3 - 1) = 0.5 before easing. Outside the keys the
// first or last value holds. The divisor is above 0, since next is strictly later than the time
// and a is not.
void ClipTrack::Sample(float time, void* value) const {
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    const Key& a = next == keys.begin() ? *next : *(next - 1);
    const bool isBetween = next != keys.begin() && next != keys.end();
    const float t = isBetween ? Eased(a.ease, (time - a.time) / (next->time - a.time)) : 0;

    if (*field->form->type == typeid(Quaternion)) {
        Vector3 angles = *static_cast<const Vector3*>(a.value.get());
        // The angles are mixed before they become a rotation; between quaternions of 0 and 360
        // degrees there would be no turn to see.
        if (isBetween) angles = Lerp(angles, *static_cast<const Vector3*>(next->value.get()), t);
        *static_cast<Quaternion*>(value) = Quaternion::FromEuler(angles);
        return;
    }
    Assign(value, a.value.get(), *field->form);
    // A type without a mixer steps: the value of the earlier key holds until the next one is
    // reached.
    if (isBetween && mixer) mixer(value, next->value.get(), t);
}

// Whether a method takes the event's argument, and how.
static bool Takes(const Method& method, const ClipEvent& event) {
    if (method.name != event.call) return false;
    // An event without an argument matches only a method without parameters.
    if (std::holds_alternative<std::monostate>(event.with)) return method.parameters.empty();
    if (method.parameters.size() != 1) return false;
    const std::type_info& wanted = *method.parameters[0]->type;
    return event.with.index() == 1 ? wanted == typeid(int)
                                   : wanted == typeid(std::string) || wanted == typeid(AnimatorId);
}

void ClipEvent::CallOn(const SceneObject& object) const {
    bool isKnown = false;
    // Goes through a copy of the list, because a called method may add or remove components; the
    // shared pointers also keep each one alive during its call.
    for (const std::shared_ptr<Component>& component : std::vector(object.Components())) {
        const Type* const type = component->Kind().FindType();
        if (!type) continue;
        const auto method =
            std::ranges::find_if(type->methods, [this](const Method& m) { return Takes(m, *this); });
        if (method == type->methods.end()) continue;
        // Set before the check for enabled components, so a method on a disabled one is not logged
        // as missing.
        isKnown = true;
        if (!component->IsEnabled() || component->IsGoing()) continue;

        // The method gets a pointer to its argument, so it works on a copy and cannot change the
        // clip's event.
        Argument argument = with;
        void* value = std::visit([](auto& held) -> void* { return &held; }, argument);
        const std::string* const text = std::get_if<std::string>(&argument);
        AnimatorId id = text ? AnimatorId(*text) : AnimatorId();
        // A method that wants an AnimatorId gets one made from the text; id lives until the call
        // is over.
        if (text && *method->parameters[0]->type == typeid(AnimatorId)) value = &id;
        // Without parameters the span is empty and value is not passed.
        const std::span<void*> arguments(&value, method->parameters.size());
        const auto invoke = [&] { method->Call(dynamic_cast<void*>(component.get()), arguments); };
        if (auto* const behaviour = dynamic_cast<Behaviour*>(component.get())) {
            behaviour->Tell(call.c_str(), invoke);
            continue;
        }
        // An exception is logged here so that the remaining components still get their call.
        try {
            invoke();
        } catch (...) {
            Log::CurrentException(NameOf(component.get()));
        }
    }
    if (!isKnown) Log::Error(fmt::format("{} has no method '{}' for its animation.", object.Path(), call));
}

void AnimationClip::OnLoad() {
    // A length given in the data wins; otherwise the latest key or event sets it. The last key of
    // a track is its latest because they are sorted.
    if (length > 0) return;
    for (const ClipTrack& track : tracks)
        if (!track.keys.empty()) length = std::max(length, track.keys.back().time);
    for (const ClipEvent& event : events) length = std::max(length, event.time);
}

float AnimationClip::PlaceAt(double seconds) const {
    if (!loops || length <= 0) return std::clamp(float(seconds), 0.0f, length);
    // With a length of 2, second 5 falls on 5 - 2 * 2 = 1. Rounding down also brings times before
    // the start into the clip: -0.5 gives 1.5.
    return float(seconds - std::floor(seconds / length) * length);
}

void AnimationClip::CollectEvents(double from, double to, std::vector<ClipEvent>& passed) const {
    constexpr double roundingSlack = 1e-6;
    for (const ClipEvent& event : events) {
        // What stands at the very start comes with the first step.
        const double at = std::max(double(event.time), 2 * roundingSlack);
        // Counts how often the event has been passed by a time. With a length of 2 and an event at
        // 0.5, time 2.4 gives 1.9 / 2, rounded down to 0, and time 2.6 gives 2.1 / 2, rounded down
        // to 1, so the step between them passes it.
        const auto timesPassed = [&](double time) {
            const double behind = time + roundingSlack - at;
            return loops && length > 0 ? std::floor(behind / length) : behind >= 0 ? 1.0 : 0.0;
        };
        // Any difference adds the event once, even if the step spans several rounds or runs
        // backwards.
        if (timesPassed(from) != timesPassed(to)) passed.push_back(event);
    }
}

}  // namespace platform

PLATFORM_REGISTER(platform::AnimationClip)
