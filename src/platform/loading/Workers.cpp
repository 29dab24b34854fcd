/*
 * Runs jobs on background threads and hands their results back through a queue. Post puts a job
 * into waiting, a thread in Work runs it outside the lock and moves it to done, and Serve takes it
 * from there and calls deliver. The mutex guards both queues, the counters and isEnding, while
 * frameStart and paused are used without it.
 */
#include "platform/loading/Workers.h"

#include <algorithm>

#include "platform/runtime/Runtime.h"

namespace platform {

Workers::Workers() : isByHand(The<Clock>().IsByHand()) {
    // 8 cores give 5 - 1 = 4 threads; an unknown count of 0 gives 2 - 1 = 1.
    const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1;
    for (unsigned i = 0; i < count; ++i) threads.emplace_back([this] { Work(); });
}

Workers::~Workers() {
    {
        const std::lock_guard lock(mutex);
        isEnding = true;
    }
    posted.notify_all();
    for (std::thread& thread : threads) thread.join();
}

void Workers::Post(Job job) {
    {
        const std::lock_guard lock(mutex);
        // The rising number keeps jobs of equal priority in the order they were posted.
        job.number = ++lastNumber;
        waiting.push(std::make_unique<Job>(std::move(job)));
        ++unfinished;
    }
    posted.notify_one();
}

// A job's memory, and the tasks that hang on it, belong to the main thread: here it is only lent.
void Workers::Work() {
    std::unique_lock lock(mutex);
    while (true) {
        posted.wait(lock, [this] { return isEnding || !waiting.empty(); });
        // Jobs still waiting at the end are dropped, neither run nor delivered.
        if (isEnding) return;
        auto job = std::move(const_cast<std::unique_ptr<Job>&>(waiting.top()));
        waiting.pop();
        lock.unlock();
        job->work();
        lock.lock();
        done.push(std::move(job));
        --unfinished;
        finished.notify_one();
    }
}

std::unique_ptr<Workers::Job> Workers::TakeDone() {
    std::unique_lock lock(mutex);
    if (isByHand) finished.wait(lock, [this] { return !done.empty() || unfinished == 0; });
    if (done.empty()) return nullptr;
    auto job = std::move(done.front());
    done.pop();
    return job;
}

bool Workers::IsFrameFull() const {
    constexpr auto mostOfAFrame = std::chrono::milliseconds(3);
    return !isByHand && std::chrono::steady_clock::now() - frameStart > mostOfAFrame;
}

Task<> Workers::Pace() {
    if (!IsFrameFull()) return {};
    return paused.emplace_back().Result();
}

void Workers::Serve() {
    frameStart = std::chrono::steady_clock::now();
    // The list is swapped out first, because a resumed task may call Pace again and add to paused.
    for (const CompletionSource<>& source : std::exchange(paused, {})) source.Complete();
    while (!IsFrameFull()) {
        const std::unique_ptr<Job> job = TakeDone();
        if (!job) return;
        job->deliver();
    }
}

}  // namespace platform
