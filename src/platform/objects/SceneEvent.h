#pragma once

#include <span>

#include "platform/base/Signal.h"
#include "platform/description/Forms.h"

namespace platform {

// The listeners that a scene's data names: a method each of an object or component, called with the event's
// own arguments, with some fixed in the data, or with none. In data:
//
//     [ { "on": "Door", "call": "Open" }, { "on": "Lamp", "call": "SpriteRenderer.SetEnabled", "with": true }
//     ]
class EventCalls {
public:
    void Read(Reader& reader, std::span<const std::type_info* const> own);
    void CopyFrom(const EventCalls& original, const Copier& copier);
    void Call(std::span<void*> own) const;

private:
    struct Entry {
        Ref<Living> target;
        std::string name;  // for the log
        const Method* method = nullptr;
        std::vector<std::shared_ptr<void>> fixed;
    };
    void ReadEntry(Reader& reader, std::span<const std::type_info* const> own);

    std::vector<Entry> entries;
};

// An event that data and code can listen to; those in the data hear it first, in their order.
template <class... Args>
class SceneEvent {
public:
    void Raise(Args... args) const {
        void* own[] = {const_cast<void*>(static_cast<const void*>(&args))..., nullptr};
        calls.Call({own, sizeof...(Args)});
        signal.Raise(args...);
    }

    Listeners<Args...> Raised() { return Listeners(signal); }

private:
    friend struct Form<SceneEvent>;
    EventCalls calls;
    Signal<Args...> signal;
};

template <class... Args>
struct Form<SceneEvent<Args...>> {
    static constexpr auto kind = ValueForm::Kind::Callback;

    static void Read(SceneEvent<Args...>& value, Reader& reader) {
        const std::type_info* const own[] = {&typeid(Args)..., nullptr};
        value.calls.Read(reader, {own, sizeof...(Args)});
    }
    static void Write(const SceneEvent<Args...>&, Writer& writer) { writer.Null(); }
    static void Copy(SceneEvent<Args...>& to, const SceneEvent<Args...>& from, const Copier& copier) {
        to.calls.CopyFrom(from.calls, copier);
    }
};

}  // namespace platform
