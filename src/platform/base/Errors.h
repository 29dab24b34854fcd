#pragma once

#include <exception>
#include <memory>
#include <stdexcept>
#include <string>

namespace platform {

// An exception that outlives its catch clause.
using CaughtError = std::shared_ptr<const std::exception>;

// Something that went wrong, and what caused it.
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message, CaughtError cause = nullptr)
        : std::runtime_error(message), cause(std::move(cause)) {}

    const CaughtError& Cause() const { return cause; }

private:
    CaughtError cause;
};

// An argument that makes no sense: the caller's mistake.
class ArgumentError : public Error {
public:
    using Error::Error;
};

// Text or data that does not read as what it should be.
class FormatError : public Error {
public:
    using Error::Error;
};

// A call that the object's present state does not allow.
class StateError : public Error {
public:
    using Error::Error;
};

// Use of a reference whose object is gone, or never was.
class NullReferenceError : public Error {
public:
    using Error::Error;
};

// The end of a wait that nobody wants any more. No failure: it is never logged.
class OperationCancelled : public std::exception {
public:
    const char* what() const noexcept override { return "The operation was cancelled."; }
};

// The exception being handled, or the one that `error` holds, as itself: derived types can be found in it.
CaughtError Caught(std::exception_ptr error = std::current_exception());

// What a caught exception was caused by, or none.
const std::exception* CauseOf(const std::exception& error);

// The first E in the chain from an error to its causes, or none.
template <class E>
const E* FindInChain(const std::exception* error) {
    for (; error; error = CauseOf(*error))
        if (const E* found = dynamic_cast<const E*>(error)) return found;
    return nullptr;
}

// "what: its cause: the cause of that"
std::string DescribeChain(const std::exception& error);

}  // namespace platform
