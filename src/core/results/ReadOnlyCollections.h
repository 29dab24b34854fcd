/*
 * Gives read access to a vector or a Dictionary through a shared pointer that may or may not own
 * it. Both classes reach their data through AsEnumerable, which puts an empty container in place
 * of a missing one, so counting and iterating need no null check. What isn't found is answered
 * with a default value, -1 or an exception, depending on the method.
 */
#pragma once

#include <memory>
#include <ranges>
#include <stdexcept>
#include <vector>

#include "platform/base/Dictionary.h"

namespace Olm_Core::DataStructures {

// Shows a container of its owner: no copy, and later changes are seen. A view of a temporary takes the
// container over and keeps it alive; one of nothing is empty.
template <class Container>
class ReadOnlyView {
public:
    ReadOnlyView() = default;
    // The pointer is set but has no owner to count, so the container must outlive this view and
    // its copies.
    ReadOnlyView(const Container& owned) : inner(std::shared_ptr<void>(), &owned) {}
    ReadOnlyView(Container&& temporary) : inner(std::make_shared<Container>(std::move(temporary))) {}

    auto begin() const { return AsEnumerable().begin(); }
    auto end() const { return AsEnumerable().end(); }

    const Container& AsEnumerable() const {
        // Static, because the caller gets a reference that must stay valid after the call.
        static const Container empty;
        return inner ? *inner : empty;
    }

private:
    std::shared_ptr<const Container> inner;
};

template <class T>
class ReadOnlyList : public ReadOnlyView<std::vector<T>> {
public:
    using ReadOnlyView<std::vector<T>>::ReadOnlyView;

    size_t Count() const { return this->AsEnumerable().size(); }
    // A bad index throws std::out_of_range, as does any index into a view of nothing.
    decltype(auto) operator[](size_t index) const { return this->AsEnumerable().at(index); }

    // The default T when there is none.
    template <std::predicate<const T&> Match>
    T Find(Match match) const {
        const int index = FindIndex(match);
        return index < 0 ? T{} : (*this)[size_t(index)];
    }
    template <std::predicate<const T&> Match>
    int FindIndex(Match match) const {  // -1 when there is none
        int index = 0;
        for (const T& item : *this) {
            if (match(item)) return index;
            ++index;
        }
        return -1;
    }
};

template <class TKey, class TValue>
class ReadOnlyDictionary : public ReadOnlyView<Dictionary<TKey, TValue>> {
public:
    using ReadOnlyView<Dictionary<TKey, TValue>>::ReadOnlyView;

    size_t Count() const { return this->AsEnumerable().Size(); }
    auto Keys() const { return std::views::keys(this->AsEnumerable()); }
    auto Values() const { return std::views::values(this->AsEnumerable()); }

    const TValue& operator[](const TKey& key) const {
        if (const TValue* found = this->AsEnumerable().Find(key)) return *found;
        throw std::out_of_range("The key is not in the dictionary.");
    }
    bool TryGetValue(const TKey& key, TValue& value) const {
        const TValue* const found = this->AsEnumerable().Find(key);
        // A miss overwrites what the caller had in value with the default.
        value = found ? *found : TValue{};
        return found != nullptr;
    }
};

}  // namespace Olm_Core::DataStructures
