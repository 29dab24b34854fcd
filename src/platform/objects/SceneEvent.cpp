/*
 * Turns the calls listed in a scene's data into bound methods and runs them when the event is
 * raised. ReadEntry resolves "on" to an object and "call" to a method of it or of one of its
 * components, then reads the values under "with" into storage made by each parameter's form.
 * CopyFrom points the entries at the copied targets and gives them argument values of their own.
 * Call passes either the fixed values or the event's arguments, as untyped pointers, so the type
 * checks done while reading are what makes the call valid.
 */
#include "platform/objects/SceneEvent.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/description/Registry.h"
#include "platform/objects/SceneObject.h"

namespace platform {

void EventCalls::Read(Reader& reader, std::span<const std::type_info* const> own) {
    entries.clear();
    reader.ForEach([&](Reader& item) { item.Guard([&] { ReadEntry(item, own); }); });
}

// Everything on the object that has methods and may be meant: itself, then its components.
static std::vector<std::pair<Living*, const Type*>> CallableOn(SceneObject& object, const std::string& name) {
    std::vector<std::pair<Living*, const Type*>> callable;
    const Type* const own = Registry::Find(typeid(SceneObject));
    // Without a type name the object comes first, then its listed components; with one, whatever
    // answers to that name.
    if (name.empty() || own->IsCalled(name)) callable.emplace_back(&object, own);
    for (const auto& component : object.Components())
        if (name.empty() ? component->IsListed() : component->IsCalled(name))
            if (const Type* type = component->Kind().FindType()) callable.emplace_back(component.get(), type);
    return callable;
}

static bool Matches(const Method& method, std::span<const std::type_info* const> own) {
    // Types have to be equal one by one and in number; an int does not match a float parameter.
    return std::ranges::equal(method.parameters, own, [](const ValueForm* form, const std::type_info* type) {
        return *form->type == *type;
    });
}

void EventCalls::ReadEntry(Reader& reader, std::span<const std::type_info* const> own) {
    std::optional<Reader> on = reader.Find("on");
    const std::optional<Reader> call = reader.Find("call");
    if (!on || !call) reader.Fail("an event needs \"on\" and \"call\"");

    const std::optional<Reader> with = reader.Find("with");

    Ref<SceneObject> object;
    platform::Read(object, *on);
    // A reference that yields no object adds no entry.
    if (!object) return;
    const std::string text = call->Text();
    const size_t dot = text.rfind('.');
    const std::string typeName = dot == std::string::npos ? std::string() : text.substr(0, dot);
    // Without a dot, npos + 1 wraps to 0 and the whole text is the method name.
    // "SpriteRenderer.SetEnabled" splits into "SpriteRenderer" and "SetEnabled".
    const std::string methodName = text.substr(dot + 1);

    Entry entry{.name = text};
    std::vector<std::string> names;
    const Type* called = nullptr;
    for (const auto& [living, type] : CallableOn(*object, typeName)) {
        // Once a type has supplied the method, other types are passed over, but a second component
        // of that same type makes the target ambiguous.
        if (called && type != called) continue;
        if (called && type == called)
            call->Fail(fmt::format("{} has several {}: give the one that is meant a \"$name\"",
                                   object->Name(), type->SimpleName()));
        for (const std::string& name : type->MethodNames()) names.push_back(name);
        for (const Method& method : type->methods) {
            if (method.name != methodName) continue;
            // Of several of one name the one that takes what is given here, or the event's own arguments.
            const bool fits = with ? !method.parameters.empty() : Matches(method, own);
            // The first method of the name is kept even if it does not fit, so that a later check
            // can report its arguments; a fitting one replaces it.
            if (entry.method && !fits) continue;
            entry.target = living;
            entry.method = &method;
        }
        if (entry.method) called = type;
    }
    if (!entry.method)
        call->Fail(
            fmt::format("{} has no method '{}'{}", object->Name(), text, DidYouMean(methodName, names)));

    if (with) {
        const auto take = [&](Reader& argument) {
            if (entry.fixed.size() == entry.method->parameters.size())
                argument.Fail("there are too many arguments");
            // The count of values read so far is the index of the next parameter.
            const ValueForm& form = *entry.method->parameters[entry.fixed.size()];
            entry.fixed.push_back(form.make());
            form.read(entry.fixed.back().get(), argument);
        };
        Reader single = *with;
        // A single parameter gets the whole value, so a list meant for it is not taken apart.
        entry.method->parameters.size() == 1 ? take(single) : with->ForEach(take);
    }
    // A method without parameters passes here, as 0 equals 0. One with parameters needs all of
    // them fixed, or exactly the event's types.
    if (entry.fixed.size() != entry.method->parameters.size() && !Matches(*entry.method, own))
        call->Fail(fmt::format("'{}' needs other arguments than this event has", text));
    entries.push_back(std::move(entry));
}

void EventCalls::CopyFrom(const EventCalls& original, const Copier& copier) {
    entries = original.entries;
    for (Entry& entry : entries) {
        // The temporary Ref keeps source and destination apart, since the entry already holds the
        // original's target.
        Copy(entry.target, Ref<Living>(entry.target), copier);
        for (size_t i = 0; i < entry.fixed.size(); ++i) {
            const ValueForm& form = *entry.method->parameters[i];
            // The copied entry still shares its values with the original, so each needs new
            // storage before it is written.
            const std::shared_ptr<void> fixed = form.make();
            form.copy(fixed.get(), entry.fixed[i].get(), copier);
            entry.fixed[i] = fixed;
        }
    }
}

void EventCalls::Call(std::span<void*> own) const {
    // Walks a copy, as a listener may change the entries while it runs.
    for (const Entry& entry : std::vector(entries)) {
        if (!entry.target) {
            Log::Warning(fmt::format("The object of the event's call '{}' is gone.", entry.name));
            continue;
        }
        std::vector<void*> arguments;
        for (const auto& value : entry.fixed) arguments.push_back(value.get());
        if (entry.fixed.empty() && !entry.method->parameters.empty())
            arguments.assign(own.begin(), own.end());
        try {
            entry.method->Call(dynamic_cast<void*>(entry.target.Get()), arguments);
        } catch (...) {
            // Caught per entry, so one failing listener does not keep the later ones from being
            // called.
            ReportListenerError();
        }
    }
}

}  // namespace platform
