#pragma once

#include <condition_variable>
#include <functional>
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "platform/web/HttpClient.h"

// A small HTTP/1.1 server on this machine, on a port that the system chooses. It keeps what it was asked, in
// order, and answers a route from its script, as long as that lasts, then from its handler, else with 404.
class Server {
public:
    struct Request {
        std::string method;
        std::string target;  // with its query
        platform::HttpHeaders headers;
        std::string body;
        size_t number = 0;  // how many came before it

        std::string Path() const { return std::string(platform::WithoutQuery(target)); }
        std::string Header(const std::string& name) const {
            return platform::FindHeader(headers, name).value_or("");
        }
        std::string Query(const std::string& name) const;  // as it was sent
        std::string Line() const { return method + " " + target; }
    };

    // What can go wrong on the way.
    enum class Fault { None, ClosedBefore, ClosedInBody, LengthTooLong, Stalled };

    struct Answer {
        int status = 200;
        std::string body;
        platform::HttpHeaders headers = {};
        Fault fault = Fault::None;
    };
    using Handler = std::function<Answer(const Request&)>;

    Server();
    ~Server();

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }

    // Routes are "GET /Accounts", without a query; one that ends in "*" takes whatever begins so.
    void On(const std::string& route, Handler handler);
    void Script(const std::string& route, std::vector<Answer> answers);

    std::vector<Request> Requests() const;
    std::vector<std::string> Lines() const;  // "GET /Accounts?a=b" for each
    size_t Count(const std::string& route) const;

    // Refuses every connection from now on; no handler runs any more. Whoever derives from this closes it
    // before his own members go.
    void Close();
    void Release();  // lets stalled answers go, to all requests that have come so far

private:
    void Accept();
    void Serve(int connection);
    bool ReadRequest(int connection, std::string& buffer, Request& request) const;
    bool Send(int connection, const Request& request, const Answer& answer);
    Answer Find(Request& request);

    int listener = -1;
    int port = 0;
    mutable std::mutex mutex;
    std::condition_variable letGo;
    bool isClosing = false;
    size_t released = 0;  // requests whose answers need not stall any longer
    std::map<std::string, Handler> handlers;
    std::map<std::string, std::vector<Answer>> scripts;
    std::vector<Request> requests;
    std::vector<int> connections;
    std::list<std::thread> threads;
    std::thread accepting;
};
