#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "platform/base/Ref.h"

namespace platform {

// Logs the exception being handled, which a listener has thrown.
void ReportListenerError();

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
        if (!book || book->list->empty()) return;
        const std::shared_ptr<const List> list = book->list;
        for (const Entry& entry : *list) {
            if (entry.hasOwner && entry.owner.expired()) continue;
            try {
                entry.call(args...);
            } catch (...) {
                ReportListenerError();
            }
        }
    }

    bool HasListeners() const {
        if (!book) return false;
        for (const Entry& entry : *book->list)
            if (!entry.hasOwner || !entry.owner.expired()) return true;
        return false;
    }

    void RemoveAll() {
        if (book) book->list = std::make_shared<List>();
    }

private:
    friend class Listeners<Args...>;

    // What tells a method of an object from another: who, and which.
    struct Identity {
        const void* owner = nullptr;
        std::array<std::byte, 16> method = {};
        bool operator==(const Identity&) const = default;
    };

    struct Entry {
        std::function<void(Args...)> call;
        std::weak_ptr<const void> owner;
        bool hasOwner = false;
        Identity identity;
        size_t number = 0;
    };
    using List = std::vector<Entry>;

    // A list that is being called is never changed, but replaced.
    struct Book {
        std::shared_ptr<List> list = std::make_shared<List>();
        size_t lastNumber = 0;

        List& Writable() {
            if (list.use_count() > 1) list = std::make_shared<List>(*list);
            return *list;
        }
    };

    std::shared_ptr<Book> book;
};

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

// The listening side of a signal.
template <class... Args>
class Listeners {
public:
    explicit Listeners(Signal<Args...>& signal) : signal(&signal) {}

    // owner.method(args…) at every raise, as long as the owner lives.
    template <class Owner, class Base, class Result, class... Params>
        requires std::derived_from<Owner, Base>
    Subscription Add(Owner* owner, Result (Base::*method)(Params...)) {
        return Insert(Ref<Owner>(owner).Life(), true, Identify(owner, method), Bound(owner, method));
    }

    // The same, and the owner is kept alive by it.
    template <class Owner, class Base, class Result, class... Params>
        requires std::derived_from<Owner, Base>
    Subscription Add(std::shared_ptr<Owner> owner, Result (Base::*method)(Params...)) {
        Owner* const raw = owner.get();
        return Insert({}, false, Identify(raw, method),
                      [owner = std::move(owner), call = Bound(raw, method)](Args... args) { call(args...); });
    }

    // Any function, as long as the owner lives.
    template <class Owner, std::invocable<Args...> Function>
    Subscription Add(Owner* owner, Function function) {
        return Insert(Ref<Owner>(owner).Life(), true, {}, std::move(function));
    }

    // Any function, as long as the signal lives.
    template <std::invocable<Args...> Function>
    Subscription Add(Function function) {
        return Insert({}, false, {}, std::move(function));
    }

    // One of the subscriptions of this method, the last one.
    template <class Owner, class Base, class Result, class... Params>
        requires std::derived_from<Owner, Base>
    void Remove(Owner* owner, Result (Base::*method)(Params...)) {
        if (!signal->book) return;
        auto& list = signal->book->Writable();
        const Identity identity = Identify(owner, method);
        for (size_t i = list.size(); i-- > 0;)
            if (list[i].identity == identity) return void(list.erase(list.begin() + i));
    }

private:
    using Book = typename Signal<Args...>::Book;
    using Identity = typename Signal<Args...>::Identity;

    template <class Owner, class Method>
    static std::function<void(Args...)> Bound(Owner* owner, Method method) {
        return [owner, method](Args... args) { static_cast<void>((owner->*method)(args...)); };
    }

    template <class Method>
    static Identity Identify(const void* owner, Method method) {
        Identity identity{.owner = owner};
        static_assert(sizeof method <= sizeof identity.method);
        std::memcpy(&identity.method, &method, sizeof method);
        return identity;
    }

    Subscription Insert(std::weak_ptr<const void> owner, bool hasOwner, Identity identity,
                        std::function<void(Args...)> call) {
        if (!signal->book) signal->book = std::make_shared<Book>();
        auto& list = signal->book->Writable();
        std::erase_if(list, [](const auto& entry) { return entry.hasOwner && entry.owner.expired(); });
        const size_t number = ++signal->book->lastNumber;
        list.push_back({std::move(call), std::move(owner), hasOwner, identity, number});
        return Subscription([weakBook = std::weak_ptr(signal->book), number] {
            const std::shared_ptr<Book> book = weakBook.lock();
            if (book)
                std::erase_if(book->Writable(), [&](const auto& entry) { return entry.number == number; });
        });
    }

    Signal<Args...>* signal;
};

}  // namespace platform
