/*
 * Builds a request over the app's HTTP client from a body, an address, headers and a method, and
 * sends it. CreateRequest fills the wrapper completely before handing it out. The caller then
 * awaits SendWebRequest, which stores the response for the getters to read.
 */
#include "backend/http/WebRequestFactory.h"

#include "platform/base/Errors.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Networking {

WebRequestWrapper::WebRequestWrapper(std::string url, std::string method) {
    request.address = std::move(url);
    request.method = std::move(method);
}

// The request is moved out, so a wrapper is good for one send; a repeat needs a new one from the
// factory.
Task<> WebRequestWrapper::SendWebRequest() { response = co_await The<HttpClient>().Send(std::move(request)); }

static const char* NameOf(ApiHttpMethod method) {
    switch (method) {
        case ApiHttpMethod::GET:
            return "GET";
        case ApiHttpMethod::POST:
            return "POST";
        case ApiHttpMethod::PUT:
            return "PUT";
        case ApiHttpMethod::PATCH:
            return "PATCH";
        case ApiHttpMethod::DELETE:
            return "DELETE";
    }
    throw ArgumentError("There is no such HTTP method.");
}

std::shared_ptr<IWebRequest> WebRequestFactory::CreateRequest(std::optional<std::string> body,
                                                              std::string url, const TextDictionary& headers,
                                                              ApiHttpMethod method) {
    const auto request = std::make_shared<WebRequestWrapper>(std::move(url), NameOf(method));
    // A body given with GET or DELETE is dropped without an error. With POST an empty string still
    // counts as a body, because only an absent one is skipped.
    const bool takesBody = method != ApiHttpMethod::GET && method != ApiHttpMethod::DELETE;
    if (body && takesBody) request->SetUploadData(std::move(*body));
    for (const auto& [name, value] : headers) request->SetRequestHeader(name, value);
    return request;
}

}  // namespace Fenn::Networking
