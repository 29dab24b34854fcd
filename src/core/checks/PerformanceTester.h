#pragma once

#include <cstdint>
#include <string>

namespace Fenn::Foundation {

// Logs how long something took and how much memory it added.
class PerformanceTester {
public:
    explicit PerformanceTester(std::string testName) : testName(std::move(testName)) {}

    void StartTest();
    void EndTest();  // without a start: no time, and all memory

    static void LogMemoryUsage();

private:
    std::string testName;
    double started = -1;  // seconds of real time; negative while it stands
    double elapsed = 0;   // seconds, over all tests
    int64_t memoryBeforeTest = 0;
};

}  // namespace Fenn::Foundation
