/*
 * Turns exceptions in flight into shared pointers that can be kept, and walks from an error to its
 * causes.
 */
#include "platform/base/Errors.h"

namespace platform {

CaughtError Caught(std::exception_ptr error) {
    if (!error) return nullptr;
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& exception) {
        // The exception lives as long as something holds its exception_ptr.
        return {std::make_shared<std::exception_ptr>(error), &exception};
    } catch (...) {
        return std::make_shared<Error>("An exception of unknown type");
    }
}

// The result belongs to `error` and must not outlive it. Types other than Error end the chain.
const std::exception* CauseOf(const std::exception& error) {
    const auto* ours = dynamic_cast<const Error*>(&error);
    return ours ? ours->Cause().get() : nullptr;
}

std::string DescribeChain(const std::exception& error) {
    std::string text = error.what();
    for (const std::exception* cause = CauseOf(error); cause; cause = CauseOf(*cause)) {
        text += ": ";
        text += cause->what();
    }
    return text;
}

}  // namespace platform
