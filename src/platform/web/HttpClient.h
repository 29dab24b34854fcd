#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/tasks/Task.h"

namespace platform {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// The value of the first header of this name, in any letter case.
std::optional<std::string> FindHeader(const HttpHeaders& headers, std::string_view name);

// As a log line may show an address: signatures and tokens stand in its query.
std::string_view WithoutQuery(std::string_view address);

struct HttpProgress {
    int64_t received = 0;
    int64_t expected = 0;  // 0 when the server does not say
};

struct HttpRequest {
    std::string method = "GET";
    std::string address;
    HttpHeaders headers;  // sent as they are, in this order; others only where the protocol demands them
    std::optional<std::string> body;
    std::filesystem::path file;  // where the answer's body goes, if not into memory
    int64_t longestFile = 0;     // bytes; a longer answer ends with an error. 0: there is no limit
    std::function<void(const HttpProgress&)> progress;
    CancellationToken token;

    // In it or in its answer. It never leaves over plain http, except to this machine, and the answer is
    // handed over even while the app is minimised: the server may give it only once.
    bool holdsTokens = false;
};

struct HttpResponse {
    enum class Outcome {
        Success,          // status 200 to 299
        ProtocolError,    // any other status
        ConnectionError,  // no answer, or only a part of one
        DataError,        // an answer that could not be stored or unpacked
    };

    Outcome outcome = Outcome::ConnectionError;
    int status = 0;  // 0 without an answer
    HttpHeaders headers;
    std::string body;
    std::string error;

    bool IsSuccess() const { return outcome == Outcome::Success; }
};

// Sends requests side by side; The<HttpClient>(). What comes of one is always delivered, never thrown; only a
// cancelled request ends as cancelled, at its waiter's next turn, and is not heard of again.
//
// Certificates are always checked, redirects never followed. "Authorization" leaves over plain http only to
// this machine.
class HttpClient {
public:
    struct Limits {
        double connectSeconds = 5;
        double silentSeconds = 10;

        // For an answer that is kept in memory.
        double answerSeconds = 30;
        size_t answerBytes = 64 << 20;
    };

    HttpClient();
    ~HttpClient();
    HttpClient(const HttpClient&) = delete;

    Task<HttpResponse> Send(HttpRequest request);

    void SetLimits(Limits newLimits) { limits = newLimits; }
    size_t CountOpen() const { return transfers.size(); }

private:
    class Transfer;

    // What all transfers share of one frame.
    struct Frame {
        std::chrono::steady_clock::time_point end;
        size_t received = 0;  // bytes

        bool IsFull() const { return std::chrono::steady_clock::now() >= end; }
    };

    void Serve();
    void Collect();
    void EndLate();

    void* multi = nullptr;
    Frame frame;
    Limits limits;
    std::vector<std::unique_ptr<Transfer>> transfers;
    std::vector<std::unique_ptr<Transfer>> ended;  // delivered in the next frame
};

}  // namespace platform
