#pragma once

#include <functional>

#include "core/results/Result.h"
#include "platform/tasks/Waits.h"

namespace Olm_Core::EnvCore::Utils::ResultOptionTool::ResultUtils {

// Repeats an operation while it throws; a result that it returns, failed or not, is the answer. The delay is
// in milliseconds of game time and follows each failed attempt, the last one included.
template <class T>
Task<Result<T>> DoWithRetry(std::function<Task<Result<T>>()> func,
                            std::function<void(const std::exception&)> onFail = nullptr, int retryCount = 3,
                            int retryDelay = 500) {
    for (int i = 0; i < retryCount; ++i) {
        try {
            co_return co_await func();
        } catch (const std::exception& error) {
            if (onFail) onFail(error);
        }
        co_await DelayMilliseconds(retryDelay);
    }
    co_return Result<T>::Fail("Retry limit exceeded!");
}

}  // namespace Olm_Core::EnvCore::Utils::ResultOptionTool::ResultUtils
