#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Errors.h"

namespace Olm_Core::EnvCore::Utils::ResultOptionTool {

// An error whose message may be shown to the user.
class UserFriendlyException : public platform::Error {
public:
    explicit UserFriendlyException(const std::string& message) : Error(message) {}
};

// What went wrong, in order. Copies share one list, and `+` adds to the list of its left side.
class Errors {
public:
    using List = std::vector<CaughtError>;

    Errors() = default;
    explicit Errors(CaughtError error) : Errors(List{std::move(error)}) {}
    explicit Errors(List errors) : list(std::make_shared<List>(std::move(errors))) {}

    friend Errors operator+(const Errors& errors, CaughtError error) {
        return errors.With({std::move(error)});
    }
    friend Errors operator+(const Errors& errors, const List& others) { return errors.With(others); }

    // The result has a list of its own.
    friend Errors operator+(const Errors& errors, const Errors& others) {
        return Errors(*errors.With(others.Entries()).list);
    }

    template <class E>
    bool Any() const {
        std::shared_ptr<const E> first;
        return Any(first);
    }

    // The first E, or none.
    template <class E>
    bool Any(std::shared_ptr<const E>& entry) const {
        for (const CaughtError& error : Entries())
            if ((entry = std::dynamic_pointer_cast<const E>(error))) return true;
        entry = nullptr;
        return false;
    }

    const List& Entries() const;

    // One message a line.
    std::string ToString() const;
    std::string ToUserFriendlyString() const;

private:
    Errors With(List others) const;  // a copy of them: they may be our own

    std::shared_ptr<List> list;
};

}  // namespace Olm_Core::EnvCore::Utils::ResultOptionTool
