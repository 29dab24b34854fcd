#pragma once

#include <string>

#include "platform/base/Errors.h"

namespace Olm_Core::Networking::Errors {

// An answer that is no success. Nothing of what the server wrote is in it.
class HttpError : public platform::Error {
public:
    HttpError(int statusCode, const std::string& message, CaughtError cause = nullptr)
        : Error(message, std::move(cause)), statusCode(statusCode) {}
    int StatusCode() const { return statusCode; }

private:
    int statusCode;
};

// The server may do better in a moment.
class TransientError : public HttpError {
public:
    using HttpError::HttpError;
};

class BadRequestError : public HttpError {
public:
    explicit BadRequestError(CaughtError cause) : HttpError(400, "Bad request", std::move(cause)) {}
};

class UnauthorizedError : public HttpError {
public:
    explicit UnauthorizedError(CaughtError cause) : HttpError(401, "Unauthorized access", std::move(cause)) {}
};

class ForbiddenError : public HttpError {
public:
    explicit ForbiddenError(CaughtError cause) : HttpError(403, "Forbidden", std::move(cause)) {}
};

class NotFoundError : public HttpError {
public:
    explicit NotFoundError(CaughtError cause) : HttpError(404, "Resource not found.", std::move(cause)) {}
};

// What nobody waits for any more, as an error to hand on. A call without any answer counts as cancelled.
class CancellationError : public OperationCancelled {
public:
    explicit CancellationError(const char* message) : message(message) {}
    const char* what() const noexcept override { return message; }

private:
    const char* message;  // a literal
};

}  // namespace Olm_Core::Networking::Errors
