#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>

namespace platform {

template <class T>
class Ref;

// Something that others may refer to, and that can end before its memory does: a running task keeps the
// memory of its object, while every `Ref` to it reads as none from the moment its life has ended.
class Living : public std::enable_shared_from_this<Living> {
public:
    Living(const Living&) : Living() {}
    Living& operator=(const Living&) { return *this; }

    bool IsAlive() const { return life != nullptr; }

    // Holds while this lives; for whoever needs to know no more than that.
    std::weak_ptr<const void> Life() const { return life; }

    void EndLife() { life = nullptr; }

    // What `new` has made, as `make_shared` would hold it, without code of its own for each type.
    static std::shared_ptr<Living> Own(Living* made);

protected:
    Living() : life(std::make_shared<char>()) {}
    virtual ~Living() = default;

private:
    std::shared_ptr<const void> life;
};

[[noreturn]] void ThrowNullReference(const std::type_info& type);

// A reference that does not keep its object and notices its end: it then reads as none.
// T may be a class or an interface.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* living) : target(living) {
        if (living) life = LifeOf(*living);
    }

    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const std::shared_ptr<U>& held) : target(held.get()) {
        if (!held) return;
        if constexpr (std::derived_from<U, Living>)
            life = held->Life();
        else
            life = held;
    }

    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : target(other.target), life(other.life) {}

    // An object whose life is told by something else.
    Ref(T* target, std::weak_ptr<const void> life) : target(target), life(std::move(life)) {}

    T* Get() const { return life.expired() ? nullptr : target; }
    explicit operator bool() const { return !life.expired(); }

    T* operator->() const {
        if (life.expired()) ThrowNullReference(typeid(T));
        return target;
    }
    std::add_lvalue_reference_t<T> operator*() const { return *operator->(); }

    // The same object as another of its types, or none when it is no U.
    template <class U>
    Ref<U> As() const {
        U* other = dynamic_cast<U*>(Get());
        return other ? Ref<U>(other, life) : Ref<U>();
    }

    const std::weak_ptr<const void>& Life() const { return life; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    template <class U>
    friend class Ref;

    template <class U>
    static std::weak_ptr<const void> LifeOf(const U& object) {
        if constexpr (std::derived_from<U, Living>)
            return object.Life();
        else
            return dynamic_cast<const Living&>(object).Life();
    }

    T* target = nullptr;
    std::weak_ptr<const void> life;
};

}  // namespace platform

template <class T>
struct std::hash<platform::Ref<T>> {
    size_t operator()(const platform::Ref<T>& ref) const { return std::hash<T*>()(ref.Get()); }
};
