/*
 * Keeps a signal for each declared message type in a map keyed by that type. Firing and listening
 * look the signal up by the same key and throw when it is not there, so Declare has to come first.
 */
#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

#include "platform/base/Errors.h"
#include "platform/base/Signal.h"
#include "platform/base/Text.h"

namespace platform {

// Messages by their type, from anybody to anybody; only those that were declared.
class SignalBus {
public:
    template <class Message>
    void Declare() {
        // A second declaration leaves the present signal and its listeners in place.
        signals.try_emplace(typeid(Message), std::make_shared<Signal<const Message&>>());
    }

    template <class Message>
    void Fire(const Message& message = {}) {
        // This copy of the pointer keeps the signal alive while listeners run, even if one of them
        // destroys the bus.
        const std::shared_ptr<void> kept = Find(typeid(Message));
        // The cast back from void is right because Declare stored this very signal type under this
        // key.
        static_cast<Signal<const Message&>*>(kept.get())->Raise(message);
    }

    template <class Message>
    Listeners<const Message&> Fired() {
        return Listeners(*static_cast<Signal<const Message&>*>(Find(typeid(Message)).get()));
    }

private:
    std::shared_ptr<void> Find(std::type_index message) const {
        const auto found = signals.find(message);
        if (found == signals.end())
            throw ArgumentError(TypeName(message.name()) + " was not declared as a signal.");
        return found->second;
    }

    std::unordered_map<std::type_index, std::shared_ptr<void>> signals;
};

}  // namespace platform
