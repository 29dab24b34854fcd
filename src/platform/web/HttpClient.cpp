#include "platform/web/HttpClient.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>

#include <curl/curl.h>

#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"

namespace platform {

std::optional<std::string> FindHeader(const HttpHeaders& headers, std::string_view name) {
    for (const auto& [known, value] : headers)
        if (EqualIgnoringCase(known, name)) return value;
    return std::nullopt;
}

std::string_view WithoutQuery(std::string_view address) {
    return address.substr(0, address.find_first_of("?#"));
}

namespace {

struct Address {
    std::string scheme;
    std::string host;
    bool hasUser = false;  // who is told to the server, as "Authorization" does

    bool IsLoopback() const {
        const bool isNumber = host.find_first_not_of("0123456789.") == std::string::npos;
        return host == "localhost" || host == "[::1]" || (isNumber && host.starts_with("127."));
    }
};

std::optional<Address> ParseAddress(const std::string& text) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
    if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), 0) != CURLUE_OK) return std::nullopt;
    const auto part = [&](CURLUPart which) {
        char* value = nullptr;
        curl_url_get(url.get(), which, &value, 0);
        const std::string copy = value ? value : "";
        curl_free(value);
        return copy;
    };
    Address address{LowerCase(part(CURLUPART_SCHEME)), LowerCase(part(CURLUPART_HOST)),
                    !part(CURLUPART_USER).empty()};
    if ((address.scheme != "http" && address.scheme != "https") || address.host.empty()) return std::nullopt;
    return address;
}

// Why a request cannot leave at all, or nothing.
std::string FindFault(const HttpRequest& request, const std::optional<Address>& address) {
    if (!address) return "This is no address of a server.";
    const bool isSecret =
        request.holdsTokens || address->hasUser || FindHeader(request.headers, "Authorization");
    if (isSecret && address->scheme == "http" && !address->IsLoopback())
        return "Authorization does not leave over plain http.";
    for (const auto& [name, value] : request.headers)
        if ((name + value).find_first_of("\r\n") != std::string::npos) return "A header holds a line break.";
    return {};
}

}  // namespace

class HttpClient::Transfer {
public:
    Transfer(HttpRequest given, const Address& address, const Limits& limits, Frame& frame);
    ~Transfer();

    void GoOn();  // in a new frame
    bool IsLate();

    void Finish(CURLcode code);
    void Deliver() { result.Complete(std::move(response)); }

    HttpRequest request;
    HttpResponse response;
    CompletionSource<HttpResponse> result;
    CURL* easy = curl_easy_init();

private:
    void SetMethod();
    void SetHeaders();
    size_t Take(std::string_view bytes);
    void Keep(std::string_view bytes);
    void ReadHeader(std::string_view line);
    void Touch() { lastSign = The<Clock>().RealNow(); }

    Limits limits;
    Frame* frame;
    bool hasTaken = false;  // something in this frame
    bool isPaused = false;
    double start = The<Clock>().RealNow();
    double lastSign = start;  // of life
    int64_t received = 0;
    curl_off_t sent = 0;
    curl_slist* headers = nullptr;
    std::FILE* file = nullptr;
    std::string storingError;
};

HttpClient::Transfer::Transfer(HttpRequest given, const Address& address, const Limits& limits, Frame& frame)
    : request(std::move(given)), limits(limits), frame(&frame) {
    result.CancelWith(request.token);
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_URL, request.address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_CONNECTTIMEOUT_MS, long(limits.connectSeconds * 1000));
    set(CURLOPT_BUFFERSIZE, 128L * 1024);
    if (address.IsLoopback()) set(CURLOPT_PROXY, "");
    SetMethod();
    SetHeaders();

    set(CURLOPT_WRITEDATA, this);
    set(
        CURLOPT_WRITEFUNCTION, +[](char* data, size_t size, size_t count, void* self) -> size_t {
            return static_cast<Transfer*>(self)->Take({data, size * count});
        });
    set(CURLOPT_HEADERDATA, this);
    set(
        CURLOPT_HEADERFUNCTION, +[](char* data, size_t size, size_t count, void* self) {
            static_cast<Transfer*>(self)->ReadHeader({data, size * count});
            return size * count;
        });
}

HttpClient::Transfer::~Transfer() {
    if (file) {  // ended early: nothing half done stays
        std::fclose(file);
        std::error_code ignored;
        std::filesystem::remove(request.file, ignored);
    }
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
}

void HttpClient::Transfer::SetMethod() {
    const bool takesBody = request.method == "POST" || request.method == "PUT" || request.method == "PATCH";
    if (request.method == "HEAD") {
        curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
    } else if (request.body || takesBody) {
        if (!request.body) request.body = "";
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body->c_str());
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body->size()));
    }
    curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.c_str());
}

void HttpClient::Transfer::SetHeaders() {
    const auto add = [this](const std::string& line) { headers = curl_slist_append(headers, line.c_str()); };
    // A name with a bare colon keeps the library from sending one of its own.
    for (const char* unasked : {"Accept", "Expect", "Content-Type"})
        if (!FindHeader(request.headers, unasked)) add(std::string(unasked) + ":");
    for (const auto& [name, value] : request.headers) add(value.empty() ? name + ";" : name + ": " + value);
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
}

void HttpClient::Transfer::GoOn() {
    hasTaken = false;
    if (std::exchange(isPaused, false)) curl_easy_pause(easy, CURLPAUSE_CONT);
}

// The library hands out all that has come, however long that takes. What no longer fits into the frame stays
// with it, but each transfer gets on a little in every frame.
size_t HttpClient::Transfer::Take(std::string_view bytes) {
    Touch();
    if (hasTaken && frame->IsFull()) {
        isPaused = true;
        return CURL_WRITEFUNC_PAUSE;
    }
    hasTaken = true;
    Keep(bytes);
    return storingError.empty() ? bytes.size() : 0;
}

static std::string FileError() {
    return std::string("The file could not be written: ") + std::strerror(errno);
}

void HttpClient::Transfer::Keep(std::string_view bytes) {
    frame->received += bytes.size();
    received += int64_t(bytes.size());
    const int64_t longest = request.file.empty() ? int64_t(limits.answerBytes) : request.longestFile;
    if (longest > 0 && received > longest) {
        storingError = "The answer is too long.";
    } else if (request.file.empty()) {
        response.body.append(bytes);
    } else {
        if (!file && (file = std::fopen(request.file.c_str(), "wbe"))) {
            constexpr size_t atOnce = 1 << 18;
            std::setvbuf(file, nullptr, _IOFBF, atOnce);
        }
        if (!file || std::fwrite(bytes.data(), 1, bytes.size(), file) != bytes.size())
            storingError = FileError();
    }
    if (!request.progress) return;
    curl_off_t soFar = 0, expected = 0;
    curl_easy_getinfo(easy, CURLINFO_SIZE_DOWNLOAD_T, &soFar);
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
    request.progress({int64_t(soFar), std::max<int64_t>(0, expected)});
}

// Neither a byte has come nor one has left for long, or an answer drips into memory.
bool HttpClient::Transfer::IsLate() {
    curl_off_t sentByNow = 0;
    curl_easy_getinfo(easy, CURLINFO_SIZE_UPLOAD_T, &sentByNow);
    if (std::exchange(sent, sentByNow) != sentByNow) Touch();
    const double now = The<Clock>().RealNow();
    return now - lastSign >= limits.silentSeconds ||
           (request.file.empty() && now - start >= limits.answerSeconds);
}

void HttpClient::Transfer::ReadHeader(std::string_view line) {
    Touch();
    while (!line.empty() && (line.back() == '\r' || line.back() == '\n')) line.remove_suffix(1);
    if (line.starts_with("HTTP/")) return response.headers.clear();  // an interim answer came before
    const size_t colon = line.find(':');
    if (colon == std::string_view::npos) return;
    const size_t value = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
    response.headers.emplace_back(line.substr(0, colon), line.substr(value));
}

void HttpClient::Transfer::Finish(CURLcode code) {
    using Outcome = HttpResponse::Outcome;
    if (file && std::fclose(std::exchange(file, nullptr)) != 0 && storingError.empty())
        storingError = FileError();
    if (!storingError.empty()) code = CURLE_WRITE_ERROR;

    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    if (code == CURLE_OK) {
        response.status = int(status);
        response.outcome = status >= 200 && status < 300 ? Outcome::Success : Outcome::ProtocolError;
        if (!response.IsSuccess()) response.error = "HTTP status " + std::to_string(status);
        return;
    }
    const bool isData = code == CURLE_WRITE_ERROR || code == CURLE_BAD_CONTENT_ENCODING;
    response = {.outcome = isData ? Outcome::DataError : Outcome::ConnectionError,
                .error = storingError.empty() ? curl_easy_strerror(code) : storingError};
    std::error_code ignored;
    if (!request.file.empty()) std::filesystem::remove(request.file, ignored);
}

HttpClient::HttpClient() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = curl_multi_init();
    The<Phases>().At(Phase::Events).Add([this] { Serve(); });
}

HttpClient::~HttpClient() {
    for (const auto& transfer : transfers) curl_multi_remove_handle(multi, transfer->easy);
    transfers.clear();
    curl_multi_cleanup(multi);
    curl_global_cleanup();
}

Task<HttpResponse> HttpClient::Send(HttpRequest request) {
    request.token.ThrowIfCancelled();
    const std::optional<Address> address = ParseAddress(request.address);
    if (std::string fault = FindFault(request, address); !fault.empty())
        co_return HttpResponse{.error = std::move(fault)};

    transfers.push_back(std::make_unique<Transfer>(std::move(request), *address, limits, frame));
    const Task<HttpResponse> result = transfers.back()->result.Result();
    curl_multi_add_handle(multi, transfers.back()->easy);
    co_return co_await result;
}

void HttpClient::Serve() {
    std::erase_if(transfers, [this](const auto& transfer) {
        if (!transfer->result.IsDone()) return false;  // nobody waits for it any more
        curl_multi_remove_handle(multi, transfer->easy);
        return true;
    });
    if (!transfers.empty()) {
        // Steps by hand go faster than any server: give it a moment.
        const bool isByHand = The<Clock>().IsByHand();
        curl_multi_poll(multi, nullptr, 0, isByHand ? 4 : 0, nullptr);
        constexpr auto mostOfAFrame = std::chrono::milliseconds(3);
        frame = {.end = std::chrono::steady_clock::now() + mostOfAFrame};
        for (const auto& transfer : transfers) transfer->GoOn();
        int running = 0, ready = 0;
        size_t before = 0;
        do {
            before = frame.received;
            curl_multi_perform(multi, &running);
            // Where bytes come, more are on their way.
            const int patience = frame.received > before && !frame.IsFull() ? 1 : 0;  // milliseconds
            curl_multi_poll(multi, nullptr, 0, patience, &ready);
        } while (running > 0 && ready > 0 && !frame.IsFull());
        Collect();
        EndLate();
    }
    const bool isPaused = The<Notices>().IsPaused();
    for (auto& transfer : std::exchange(ended, {}))
        isPaused && !transfer->request.holdsTokens ? ended.push_back(std::move(transfer))
                                                   : transfer->Deliver();
}

void HttpClient::Collect() {
    int left = 0;
    while (const CURLMsg* const message = curl_multi_info_read(multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode code = message->data.result;
        const auto transfer =
            std::ranges::find(transfers, message->easy_handle, [](const auto& t) { return t->easy; });
        curl_multi_remove_handle(multi, (*transfer)->easy);
        (*transfer)->Finish(code);
        ended.push_back(std::move(*transfer));
        transfers.erase(transfer);
    }
}

void HttpClient::EndLate() {
    std::erase_if(transfers, [&](auto& transfer) {
        if (!transfer->IsLate()) return false;
        curl_multi_remove_handle(multi, transfer->easy);
        transfer->Finish(CURLE_OPERATION_TIMEDOUT);
        ended.push_back(std::move(transfer));
        return true;
    });
}

}  // namespace platform
