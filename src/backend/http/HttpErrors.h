#pragma once

#include <string>

#include "platform/base/Errors.h"

namespace Fenn::Networking {

// An answer that counts as no success. What the server wrote is kept beside the message: it may hold tokens,
// and messages are logged.
class HttpError : public platform::Error {
public:
    HttpError(int statusCode, const std::string& message, std::string responseText,
              CaughtError cause = nullptr)
        : Error(message, std::move(cause)), statusCode(statusCode), responseText(std::move(responseText)) {}

    int StatusCode() const { return statusCode; }
    const std::string& ResponseText() const { return responseText; }

private:
    int statusCode;
    std::string responseText;
};

class NoContentError : public HttpError {
public:
    explicit NoContentError(std::string responseText)
        : HttpError(204, "No Content", std::move(responseText)) {}
};

class BadRequestError : public HttpError {
public:
    explicit BadRequestError(std::string responseText)
        : HttpError(400, "Bad request", std::move(responseText)) {}
};

class UnauthorizedError : public HttpError {
public:
    explicit UnauthorizedError(std::string responseText)
        : HttpError(401, "Unauthorized access", std::move(responseText)) {}

    // The new authorization that could have helped was not to be had.
    explicit UnauthorizedError(CaughtError refreshFailure)
        : HttpError(401, "Unauthorized access (failed to refresh authorization header)", {},
                    std::move(refreshFailure)) {}
};

class ForbiddenError : public HttpError {
public:
    explicit ForbiddenError(std::string responseText)
        : HttpError(403, "Forbidden", std::move(responseText)) {}
};

class NotFoundError : public HttpError {
public:
    explicit NotFoundError(std::string responseText)
        : HttpError(404, "Resource not found.", std::move(responseText)) {}
};

class InternalServerError : public HttpError {
public:
    explicit InternalServerError(std::string responseText)
        : HttpError(500, "Internal server error.", std::move(responseText)) {}
};

// No answer at all: offline, a silent or broken server, or an address that names none.
class ConnectionError : public platform::Error {
public:
    using Error::Error;
    int StatusCode() const { return 0; }
};

// A success that says nothing, where a record or list was asked for.
class EmptyAnswerError : public platform::Error {
public:
    EmptyAnswerError() : Error("Invalid response type: the answer is empty.") {}
};

// The server has been out of order for longer than a call may wait.
class RetryAttemptsExhaustedException : public platform::Error {
public:
    using Error::Error;
};

}  // namespace Fenn::Networking
