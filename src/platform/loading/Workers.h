#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <queue>
#include <thread>
#include <vector>

#include "platform/tasks/Task.h"

namespace platform {

// A few threads that read, check and unpack files. What they are given touches nothing of the running app;
// what comes of it is delivered on the main thread, at a frame step. Steps by hand wait for all of it, so
// that a test sees the same frames each time.
class Workers {
public:
    Workers();
    ~Workers();

    // Jobs with a higher priority come first.
    template <class T>
    Task<T> Do(int priority, std::function<T()> work) {
        struct Outcome {
            std::optional<T> value;
            std::exception_ptr error;
        };
        const auto outcome = std::make_shared<Outcome>();
        const CompletionSource<T> result;
        Post({.priority = priority,
              .work =
                  [outcome, work = std::move(work)] {
                      try {
                          outcome->value = work();
                      } catch (...) {
                          outcome->error = std::current_exception();
                      }
                  },
              .deliver =
                  [outcome, result] {
                      outcome->error ? result.Fail(outcome->error)
                                     : result.Complete(std::move(*outcome->value));
                  }});
        return result.Result();
    }

    // For long work on the main thread, between two pieces of it: ends at once while this frame has time
    // left, else in the next one.
    Task<> Pace();

    // A frame step.
    void Serve();

private:
    struct Job {
        int priority = 0;
        uint64_t number = 0;
        std::function<void()> work;
        std::function<void()> deliver;
    };
    struct Later {
        bool operator()(const std::unique_ptr<Job>& a, const std::unique_ptr<Job>& b) const {
            return a->priority != b->priority ? a->priority < b->priority : a->number > b->number;
        }
    };

    void Post(Job job);
    void Work();
    std::unique_ptr<Job> TakeDone();
    bool IsFrameFull() const;

    const bool isByHand;
    std::chrono::steady_clock::time_point frameStart;
    std::vector<CompletionSource<>> paused;

    std::mutex mutex;
    std::condition_variable posted;
    std::condition_variable finished;
    std::priority_queue<std::unique_ptr<Job>, std::vector<std::unique_ptr<Job>>, Later> waiting;
    std::queue<std::unique_ptr<Job>> done;
    size_t unfinished = 0;  // waiting or being worked on
    uint64_t lastNumber = 0;
    bool isEnding = false;
    std::vector<std::thread> threads;
};

}  // namespace platform
