#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <tuple>
#include <utility>
#include <vector>

#include "platform/base/Ref.h"

namespace platform {

// Logs the exception being handled, which a listener has thrown.
void ReportListenerError();

// What a subscription can be ended with. Letting go of it changes nothing.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::function<void()> end) : end(std::move(end)) {}

    void End() {
        if (end) std::exchange(end, nullptr)();
    }

private:
    std::function<void()> end;
};

// The listeners of one signal, whatever it tells them.
class ListenerBook {
public:
    // What tells a method of an object from another: who, and which.
    struct Identity {
        const void* owner = nullptr;
        std::array<std::byte, 16> method = {};
        bool operator==(const Identity&) const = default;
    };

    struct Listener {
        std::function<void(const void* told)> call;
        std::weak_ptr<const void> owner;
        bool hasOwner = false;
        Identity identity = {};
        size_t number = 0;

        bool IsGone() const { return hasOwner && owner.expired(); }
    };

    static Subscription Add(const std::shared_ptr<ListenerBook>& book, Listener listener);
    void Remove(const Identity& identity);  // the last one
    void RemoveAll();

    void Tell(const void* told) const;
    bool HasListeners() const;

private:
    using List = std::vector<Listener>;
    List& Writable();

    // A list that is being called is never changed, but replaced.
    std::shared_ptr<List> list = std::make_shared<List>();
    size_t lastNumber = 0;
};

template <class... Args>
class Listeners;

// Raises an event: synchronously, in the order of subscription, each listener guarded by itself. The one who
// raises keeps the signal to himself and hands out its `Listeners`.
//
// A listener names its owner and does not keep it alive; once the owner is gone, the listener is dropped in
// silence. Subscribing, unsubscribing and destroying inside a listener are safe, and count from the next
// raise.
template <class... Args>
class Signal {
public:
    Signal() = default;
    Signal(Signal&&) noexcept = default;
    Signal& operator=(Signal&&) noexcept = default;

    void Raise(Args... args) const {
        if (!book) return;
        const std::tuple<Args&...> told(args...);
        book->Tell(&told);
    }

    bool HasListeners() const { return book && book->HasListeners(); }

    void RemoveAll() {
        if (book) book->RemoveAll();
    }

private:
    friend class Listeners<Args...>;

    std::shared_ptr<ListenerBook> book;
};

// The listening side of a signal.
template <class... Args>
class Listeners {
public:
    explicit Listeners(Signal<Args...>& signal) : signal(&signal) {}

    // owner.method(args…) at every raise, as long as the owner lives.
    template <class Owner, class Base, class Result, class... Params>
        requires std::derived_from<Owner, Base>
    Subscription Add(Owner* owner, Result (Base::*method)(Params...)) {
        return Insert(Bound(owner, method), Ref<Owner>(owner).Life(), true, Identify(owner, method));
    }

    // The same, and the owner is kept alive by it.
    template <class Owner, class Base, class Result, class... Params>
        requires std::derived_from<Owner, Base>
    Subscription Add(std::shared_ptr<Owner> owner, Result (Base::*method)(Params...)) {
        Owner* const raw = owner.get();
        return Insert([owner = std::move(owner), call = Bound(raw, method)](Args&... args) { call(args...); },
                      {}, false, Identify(raw, method));
    }

    // Any function, as long as the owner lives.
    template <class Owner, std::invocable<Args...> Function>
    Subscription Add(Owner* owner, Function function) {
        return Insert(std::move(function), Ref<Owner>(owner).Life(), true);
    }

    // Any function, as long as the signal lives.
    template <std::invocable<Args...> Function>
    Subscription Add(Function function) {
        return Insert(std::move(function), {}, false);
    }

    // One of the subscriptions of this method, the last one.
    template <class Owner, class Base, class Result, class... Params>
        requires std::derived_from<Owner, Base>
    void Remove(Owner* owner, Result (Base::*method)(Params...)) {
        if (signal->book) signal->book->Remove(Identify(owner, method));
    }

private:
    using Identity = ListenerBook::Identity;

    template <class Owner, class Method>
    static auto Bound(Owner* owner, Method method) {
        return [owner, method](Args&... args) { static_cast<void>((owner->*method)(args...)); };
    }

    template <class Method>
    static Identity Identify(const void* owner, Method method) {
        Identity identity{.owner = owner};
        static_assert(sizeof method <= sizeof identity.method);
        std::memcpy(&identity.method, &method, sizeof method);
        return identity;
    }

    template <class Function>
    Subscription Insert(Function function, std::weak_ptr<const void> owner, bool hasOwner,
                        Identity identity = {}) {
        if (!signal->book) signal->book = std::make_shared<ListenerBook>();
        auto call = [function = std::move(function)](const void* told) mutable {
            std::apply(function, *static_cast<const std::tuple<Args&...>*>(told));
        };
        return ListenerBook::Add(signal->book, {std::move(call), std::move(owner), hasOwner, identity});
    }

    Signal<Args...>* signal;
};

}  // namespace platform
