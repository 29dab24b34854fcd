/*
 * Answers HTTP requests over loopback with plain sockets. One thread accepts connections, and each
 * connection gets a thread that reads a request, finds its answer and sends it, over and over
 * until the client leaves or a fault ends it. The mutex guards what these threads share with the
 * test: routes, scripts, recorded requests, open connections and the closing flag. It is not held
 * while a thread reads, sends or runs a handler. `Close` wakes all threads and waits for them.
 */
#include "support/Server.h"

#include <algorithm>
#include <stdexcept>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

std::string Server::Request::Query(const std::string& name) const {
    // The "&" put in front lets the first parameter match like the others, and keeps "b" from
    // matching inside "ab". For "/a?x=1&y=2" and "y" the find gives 4, so the value starts at 2 +
    // 1 + 4 + 1 + 1 = 9, which is "2".
    const size_t start = ("&" + target.substr(target.find('?') + 1)).find("&" + name + "=");
    if (target.find('?') == std::string::npos || start == std::string::npos) return {};
    const std::string rest = target.substr(target.find('?') + 1 + start + name.size() + 1);
    return rest.substr(0, rest.find('&'));
}

Server::Server() {
    listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // The port in the address is still 0, so the system picks a free one, and `getsockname` reads
    // back which.
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener, 16) != 0 ||
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size) != 0)
        throw std::runtime_error("The test's server could not listen.");
    port = ntohs(address.sin_port);
    // Started last, when listener and port are ready.
    accepting = std::thread([this] { Accept(); });
}

Server::~Server() { Close(); }

void Server::Close() {
    {
        const std::lock_guard lock(mutex);
        // A second call does nothing, so the destructor may follow an explicit `Close`.
        if (isClosing) return;
        isClosing = true;
        // Shutting down wakes threads that are blocked in `recv` or `accept4`, while the
        // descriptors stay valid until those threads are done with them.
        for (const int connection : connections) shutdown(connection, SHUT_RDWR);
        shutdown(listener, SHUT_RDWR);
    }
    letGo.notify_all();
    // Joined before the others, because this thread is the one that adds to `threads`. The lock is
    // free by now, since each thread needs it to finish.
    accepting.join();
    for (std::thread& thread : threads) thread.join();
    close(listener);
}

void Server::Release() {
    const std::lock_guard lock(mutex);
    // Numbers count from 0: after three requests this is 3, so 0, 1 and 2 may go, and the next one
    // stalls again.
    released = requests.size();
    letGo.notify_all();
}

void Server::On(const std::string& route, Handler handler) {
    const std::lock_guard lock(mutex);
    handlers[route] = std::move(handler);
}

void Server::Script(const std::string& route, std::vector<Answer> answers) {
    const std::lock_guard lock(mutex);
    // Replaces what was left of an earlier script for this route.
    scripts[route] = std::move(answers);
}

std::vector<Server::Request> Server::Requests() const {
    const std::lock_guard lock(mutex);
    return requests;
}

std::vector<std::string> Server::Lines() const {
    std::vector<std::string> lines;
    for (const Request& request : Requests()) lines.push_back(request.Line());
    return lines;
}

size_t Server::Count(const std::string& route) const {
    return size_t(std::ranges::count_if(
        Requests(), [&](const Request& r) { return r.method + " " + r.Path() == route; }));
}

void Server::Accept() {
    while (true) {
        const int connection = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        const std::lock_guard lock(mutex);
        // Checked under the lock, so no connection can be added after `Close` has gone through the
        // list. A failed accept ends the accepting for good.
        if (isClosing || connection < 0) {
            if (connection >= 0) close(connection);
            return;
        }
        connections.push_back(connection);
        threads.emplace_back([this, connection] { Serve(connection); });
    }
}

void Server::Serve(int connection) {
    // Lives as long as the connection, because one read may already bring the start of the next
    // request.
    std::string buffer;
    Request request;
    while (ReadRequest(connection, buffer, request)) {
        const Answer answer = Find(request);
        if (!Send(connection, request, answer)) break;
        request = {};
    }
    // Taken off the list and closed under one lock, or `Close` could shut down a descriptor number
    // that the system has meanwhile given to something else.
    const std::lock_guard lock(mutex);
    std::erase(connections, connection);
    close(connection);
}

static bool Receive(int connection, std::string& buffer) {
    char bytes[16384];
    const ssize_t count = recv(connection, bytes, sizeof bytes, 0);
    if (count > 0) buffer.append(bytes, size_t(count));
    return count > 0;
}

// Gives false when the connection ends before head and body are complete.
bool Server::ReadRequest(int connection, std::string& buffer, Request& request) const {
    size_t end = 0;
    while ((end = buffer.find("\r\n\r\n")) == std::string::npos)
        if (!Receive(connection, buffer)) return false;

    const size_t space = buffer.find(' ');
    request.method = buffer.substr(0, space);
    request.target = buffer.substr(space + 1, buffer.find(' ', space + 1) - space - 1);
    // Starts behind the request line and stops at the blank line; without headers it does not run
    // at all.
    for (size_t at = buffer.find("\r\n") + 2; at < end + 2;) {
        const size_t next = buffer.find("\r\n", at);
        const std::string line = buffer.substr(at, next - at);
        const size_t colon = line.find(':');
        // A header with nothing behind its colon finds no such place; the `min` then makes its
        // value empty instead of letting `substr` throw.
        const size_t value = std::min(line.find_first_not_of(' ', colon + 1), line.size());
        if (colon != std::string::npos)
            request.headers.emplace_back(line.substr(0, colon), line.substr(value));
        at = next + 2;
    }
    const std::string length = request.Header("Content-Length");
    const size_t size = length.empty() ? 0 : std::stoul(length);
    while (buffer.size() < end + 4 + size)
        if (!Receive(connection, buffer)) return false;
    request.body = buffer.substr(end + 4, size);
    // What follows the body belongs to the next request and stays.
    buffer.erase(0, end + 4 + size);
    return true;
}

Server::Answer Server::Find(Request& request) {
    Handler handler;
    {
        const std::lock_guard lock(mutex);
        request.number = requests.size();
        // Recorded before it is answered, so a handler already sees it in `Requests`, and unknown
        // routes are recorded too.
        requests.push_back(request);
        const std::string route = request.method + " " + request.Path();
        if (const auto script = scripts.find(route); script != scripts.end() && !script->second.empty()) {
            const Answer answer = script->second.front();
            script->second.erase(script->second.begin());
            return answer;
        }
        size_t longest = 0;
        for (const auto& [pattern, known] : handlers) {
            const bool isPrefix = pattern.ends_with('*');
            const bool fits =
                isPrefix ? route.starts_with(pattern.substr(0, pattern.size() - 1)) : route == pattern;
            if (!fits || pattern.size() <= longest) continue;
            longest = pattern.size();
            handler = known;
        }
    }
    // Runs on a copy after the lock is gone, so a handler may itself call `On` or `Requests`
    // without blocking.
    return handler ? handler(request) : Answer{.status = 404};
}

static bool SendAll(int connection, std::string_view bytes, int flags) {
    while (!bytes.empty()) {
        // One call may take only part of the bytes, hence the loop. `MSG_NOSIGNAL` turns a client
        // that has gone into an error instead of a signal that would end the whole run.
        const ssize_t count = send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL | flags);
        if (count <= 0) return false;
        bytes.remove_prefix(size_t(count));
    }
    return true;
}

// Tells whether the connection can serve another request; after false, `Serve` closes it.
bool Server::Send(int connection, const Request& request, const Answer& answer) {
    if (answer.fault == Fault::ClosedBefore) return false;
    if (answer.fault == Fault::Stalled) {
        std::unique_lock lock(mutex);
        letGo.wait(lock, [&] { return isClosing || released > request.number; });
        if (isClosing) return false;
    }
    // A body of 20 bytes is announced as 120, so the client waits for more until the connection
    // closes.
    const size_t length = answer.body.size() + (answer.fault == Fault::LengthTooLong ? 100 : 0);
    std::string head = "HTTP/1.1 " + std::to_string(answer.status) + " .\r\n";
    for (const auto& [name, value] : answer.headers) head += name + ": " + value + "\r\n";
    if (answer.status != 204 && answer.status != 304)
        head += "Content-Length: " + std::to_string(length) + "\r\n";
    head += "\r\n";

    std::string_view body = answer.body;
    // The head still names the full length, as HTTP allows for HEAD.
    if (request.method == "HEAD") body = {};
    // Of 10 announced bytes only 5 are sent.
    if (answer.fault == Fault::ClosedInBody) body = body.substr(0, body.size() / 2);
    // `MSG_MORE` holds the head back to travel with the body; without a body nothing would follow,
    // so it goes at once.
    return SendAll(connection, head, body.empty() ? 0 : MSG_MORE) && SendAll(connection, body, 0) &&
           (answer.fault == Fault::None || answer.fault == Fault::Stalled);
}
