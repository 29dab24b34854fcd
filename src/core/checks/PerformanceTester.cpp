/*
 * Measures real time and heap growth between StartTest and EndTest and logs both. Time adds up
 * over repeated pairs on one object, while each start takes a new memory baseline.
 */
#include "core/checks/PerformanceTester.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Foundation {

static double Now() { return The<Clock>().RealNow(); }

void PerformanceTester::StartTest() {
    memoryBeforeTest = MemoryFigures::Now().heap;
    // A second start without an end keeps the first start time.
    if (started < 0) started = Now();
}

void PerformanceTester::EndTest() {
    if (started >= 0) elapsed += Now() - started;
    started = -1;
    constexpr int64_t megabyte = 1 << 20;
    const int64_t memory = MemoryFigures::Now().heap;
    // The growth is a fraction and can be negative; the total is cut to whole megabytes by integer
    // division.
    Log::Info(fmt::format("{} took: {} ms, Memory used: {} MB, Total Memory: {} MB", testName,
                          int64_t(elapsed * 1000), double(memory - memoryBeforeTest) / megabyte,
                          memory / megabyte));
}

void PerformanceTester::LogMemoryUsage() {
    constexpr double gigabyte = 1 << 30;
    const MemoryFigures memory = MemoryFigures::Now();
    Log::Info(fmt::format("Physical Memory Usage: {} GB", double(memory.resident) / gigabyte));
    Log::Info(fmt::format("Managed Heap Size: {} GB", double(memory.heap) / gigabyte));
    Log::Info(fmt::format("Virtual Memory Usage: {} GB", double(memory.virtualSize) / gigabyte));
}

}  // namespace Fenn::Foundation
