/*
 * Carries the outcome of an operation as a value: a flag, the value of a success and the errors of
 * a failure. Failing gives Result<> and Result<T> their Fail functions, which end in the
 * constructors that take Errors and leave the flag false. Callers test the flag or hand actions to
 * OnSuccess, OnError and Match, and Map carries a value on into the next result. The variant with
 * an error type of its own holds one such error instead of Errors, and Fenn::Foundation has a
 * separate class that only its two factories can build.
 */
#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/results/Errors.h"

// How an operation ended that may well fail. The default is a failure without errors.
//
//     Result<Account> Find(Guid id) {
//         if (!IsKnown(id)) return UserFriendlyException("We don't know you yet.");
//         return accounts[id];
//     }

namespace Olm_Core::EnvCore::Utils::ResultOptionTool {

template <class TValue = void, class TError = void>
class Result;

// A reference, pointer or optional value that holds nothing.
template <class T>
bool IsAbsent(const T& value) {
    // The tests run at compile time, and a type that fits neither is never absent. An empty
    // std::shared_ptr is caught by the first and an empty std::optional<int> by the second, while
    // an int of 0 still counts as a value.
    if constexpr (requires { value == nullptr; })
        return value == nullptr;
    else if constexpr (requires { value.has_value(); })
        return !value.has_value();
    else
        return false;
}

// One to be copied. What was caught as a `std::exception` would lose itself in a copy: `platform::Caught()`
// keeps it.
template <class E>
concept Exception =
    std::derived_from<std::decay_t<E>, std::exception> && !std::same_as<std::decay_t<E>, std::exception>;

// The ways to fail that `Result<>` and `Result<T>` share. A text becomes a plain error.
template <class Derived>
class Failing {
public:
    static Derived Fail(Errors errors) { return Derived(std::move(errors)); }
    static Derived Fail(CaughtError error) { return Derived(Errors(std::move(error))); }
    static Derived Fail(Errors::List errors) { return Derived(Errors(std::move(errors))); }
    static Derived Fail(const std::string& message) { return Fail(platform::Error(message)); }
    template <Exception E>
    static Derived Fail(E error) {
        // E is the static type of the argument. An exception handed over through a reference to a
        // base class is therefore copied as that base and loses what the derived class added.
        return Derived(Errors(std::make_shared<E>(std::move(error))));
    }
};

template <>
class Result<> : public Failing<Result<>> {
public:
    Result() = default;
    Result(ResultOptionTool::Errors errors) : errors(std::move(errors)) {}
    Result(ResultOptionTool::Errors::List errors) : errors(std::move(errors)) {}
    Result(CaughtError error) : errors(std::move(error)) {}
    // Fail builds its result through the constructor that takes Errors, so this constructor
    // doesn't end up calling itself.
    template <Exception E>
    Result(E error) : Result(Fail(std::move(error))) {}

    static Result Success() {
        // The flag is set nowhere else in this class, so an operation has to return Success()
        // explicitly; a default Result<> reports a failure.
        Result result;
        result.isSuccess = true;
        return result;
    }

    bool IsSuccess() const { return isSuccess; }
    bool IsFailed() const { return !isSuccess; }
    explicit operator bool() const { return isSuccess; }
    const ResultOptionTool::Errors& Errors() const { return errors; }

    // Returns a copy, so calls can be chained on a temporary. An empty std::function throws
    // std::bad_function_call when its branch runs and does no harm in the other case.
    Result OnSuccess(const std::function<void()>& action) const {
        if (isSuccess) action();
        return *this;
    }
    Result OnError(const std::function<void(const ResultOptionTool::Errors&)>& action) const {
        if (!isSuccess) action(errors);
        return *this;
    }
    Result Match(const std::function<void()>& onSuccess,
                 const std::function<void(const ResultOptionTool::Errors&)>& onFailure) const {
        // The copy that OnSuccess returns keeps the flag, so exactly one of the two actions runs.
        return OnSuccess(onSuccess).OnError(onFailure);
    }

private:
    bool isSuccess = false;
    ResultOptionTool::Errors errors;
};

template <class T>
class Result<T, void> : public Failing<Result<T>> {
public:
    Result() = default;
    Result(ResultOptionTool::Errors errors) : errors(std::move(errors)) {}
    Result(ResultOptionTool::Errors::List errors) : errors(std::move(errors)) {}
    Result(CaughtError error) : errors(std::move(error)) {}
    template <Exception E>
    Result(E error) : Result(Result::Fail(std::move(error))) {}

    // Exceptions are shut out so that returning one makes a failure even where T could be built
    // from it. Result itself is shut out because U&& would otherwise fit a non-const Result better
    // than the copy constructor does.
    template <std::convertible_to<T> U = T>
        requires(!Exception<U> && !std::same_as<std::decay_t<U>, Result>)
    Result(U&& value) : isSuccess(true), value(std::forward<U>(value)) {}

    static Result Success(T value) { return Result(std::move(value)); }

    bool IsSuccess() const { return isSuccess; }
    bool IsFailed() const { return !isSuccess; }
    explicit operator bool() const { return isSuccess; }
    const T& Value() const { return value; }  // the default one of a failure
    const ResultOptionTool::Errors& Errors() const { return errors; }

    Result OnSuccess(const std::function<void(const T&)>& action) const {
        if (isSuccess) action(value);
        return *this;
    }
    Result OnError(const std::function<void(const ResultOptionTool::Errors&)>& action) const {
        if (!isSuccess) action(errors);
        return *this;
    }
    Result Match(const std::function<void(const T&)>& onSuccess,
                 const std::function<void(const ResultOptionTool::Errors&)>& onFailure) const {
        return OnSuccess(onSuccess).OnError(onFailure);
    }

    // A success without a value becomes a failure.
    Result NotNull() const { return isSuccess && !IsAbsent(value) ? *this : Result(errors); }

    // What the function throws becomes the failure.
    template <std::invocable<const T&> Function>
    Result<std::invoke_result_t<Function, const T&>> Map(Function function) const {
        // The function isn't called for a failure; its errors move on into the new result type.
        // Doubling a success of 4 gives a success of 8, and doubling a failure gives the same
        // errors.
        if (!isSuccess) return errors;
        try {
            return function(value);
        } catch (...) {
            // Catches what isn't a std::exception too, so nothing that the function throws leaves
            // Map.
            return Caught();
        }
    }

    // The default value for a failure, and when the function throws.
    template <std::invocable<const T&> Function>
    std::invoke_result_t<Function, const T&> MapToValue(Function function) const {
        // A default that the function returned itself looks the same as a failure: 0 may mean
        // either. Use Map where the difference matters.
        return Map(std::move(function)).Value();
    }

private:
    bool isSuccess = false;
    // Exists in a failure as well, so T needs a default constructor.
    T value{};
    ResultOptionTool::Errors errors;
};

// With an error of a type of its own.
template <class TValue, class TError>
class Result {
public:
    Result() = default;
    // The argument's type alone decides between success and failure, so TValue and TError must
    // differ; with equal types the two constructors would clash and not compile.
    Result(TValue value) : isSuccess(true), value(std::move(value)) {}
    Result(TError error) : error(std::move(error)) {}

    static Result Success(TValue value) { return Result(std::move(value)); }
    static Result Fail(TError error) { return Result(std::move(error)); }

    bool IsSuccess() const { return isSuccess; }
    bool IsFailed() const { return !isSuccess; }
    explicit operator bool() const { return isSuccess; }
    const TValue& Value() const { return value; }
    const TError& Error() const { return error; }

    Result OnSuccess(const std::function<void(const TValue&)>& action) const {
        if (isSuccess) action(value);
        return *this;
    }
    Result OnFail(const std::function<void(const TError&)>& action) const {
        if (!isSuccess) action(error);
        return *this;
    }
    Result Match(const std::function<void(const TValue&)>& onSuccess,
                 const std::function<void(const TError&)>& onFailure) const {
        return OnSuccess(onSuccess).OnFail(onFailure);
    }

    // A success never received an error, so the failure made from an absent value carries the
    // default TError. A failure keeps the error it has.
    Result NotNull() const { return isSuccess && !IsAbsent(value) ? *this : Result(error); }

private:
    bool isSuccess = false;
    TValue value{};
    TError error{};
};

}  // namespace Olm_Core::EnvCore::Utils::ResultOptionTool

namespace Fenn::Foundation {

// The older libraries' outcome: a value, or an error of a type of its own.
template <class TSuccess, class TError>
class Result {
public:
    // The side that doesn't apply is default-constructed, so both types need a default
    // constructor. The flag is passed explicitly, which lets TSuccess and TError be the same type.
    static Result Success(TSuccess value) { return Result(std::move(value), {}, true); }
    static Result Error(TError errorValue) { return Result({}, std::move(errorValue), false); }

    // Neither accessor checks the flag; after the wrong outcome it returns the default made by the
    // factory.
    const TSuccess& Value() const { return value; }
    const TError& ErrorValue() const { return errorValue; }
    bool IsSuccess() const { return isSuccess; }

private:
    // Private, so that the flag can't disagree with the factory that was used.
    Result(TSuccess value, TError errorValue, bool isSuccess)
        : value(std::move(value)), errorValue(std::move(errorValue)), isSuccess(isSuccess) {}

    TSuccess value;
    TError errorValue;
    bool isSuccess;
};

}  // namespace Fenn::Foundation
