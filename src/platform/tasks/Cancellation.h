#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <vector>

namespace platform {

struct CancellationState;

// Keeps a callback registered on a token; letting go of it takes the callback back.
class [[nodiscard]] CancellationRegistration {
public:
    CancellationRegistration() = default;
    CancellationRegistration(std::weak_ptr<CancellationState> state, size_t number)
        : state(std::move(state)), number(number) {}
    CancellationRegistration(CancellationRegistration&&) = default;
    CancellationRegistration& operator=(CancellationRegistration&& other) noexcept;
    ~CancellationRegistration() { End(); }

    void End();

private:
    std::weak_ptr<CancellationState> state;
    size_t number = 0;
};

// Tells a task that nobody waits for it any more. One made from nothing never does.
class CancellationToken {
public:
    CancellationToken() = default;
    explicit CancellationToken(std::shared_ptr<CancellationState> state) : state(std::move(state)) {}

    static CancellationToken Never() { return {}; }

    bool IsCancelled() const;
    bool CanBeCancelled() const { return state != nullptr; }
    void ThrowIfCancelled() const;

    // The callback runs inside the cancelling call, or at once on a cancelled token.
    CancellationRegistration Register(std::function<void()> callback) const;

    friend bool operator==(const CancellationToken&, const CancellationToken&) = default;

private:
    std::shared_ptr<CancellationState> state;
};

class CancellationSource {
public:
    CancellationSource();

    // Cancelled as soon as one of the tokens is; its links end with it.
    explicit CancellationSource(std::initializer_list<CancellationToken> linked);

    CancellationToken Token() const { return CancellationToken(state); }
    bool IsCancelled() const { return Token().IsCancelled(); }

    void Cancel() const;

    // Cancels after so many seconds of scaled time, unless it is disarmed before.
    void CancelAfter(double seconds);
    void Disarm() { timer = nullptr; }

private:
    std::shared_ptr<CancellationState> state;
    std::shared_ptr<void> timer;
    std::shared_ptr<std::vector<CancellationRegistration>> links =
        std::make_shared<std::vector<CancellationRegistration>>();  // ends with the last copy
};

}  // namespace platform
