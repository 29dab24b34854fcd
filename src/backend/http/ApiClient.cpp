/*
 * Carries typed records over a data sender that knows only text. Outgoing bodies are validated and
 * then written as JSON; answers are parsed, read into the caller's response by its form and
 * validated last.
 */
#include "backend/http/ApiClient.h"

#include "backend/http/HttpErrors.h"
#include "core/checks/TypeValidator.h"
#include "platform/description/Json.h"

namespace Fenn::Networking {

using Foundation::TypeValidator::Validate;

Task<std::string> ApiClient::SendQuery(ApiHttpMethod method, GetRequest request) {
    // The empty braces mean no body at all, not an empty text. SendData takes its arguments by
    // value, so the request need not outlive this call.
    return _dataSender->SendData({}, request.BuildQueryString(), request.Headers, method,
                                 request.AuthorizedBy);
}

Task<std::string> ApiClient::SendRequestAsync(ApiHttpMethod method, ApiRequest request, AnyRecord body) {
    std::string fault;
    if (!Validate(body.value.get(), *body.form, fault)) throw ArgumentError(fault);
    std::string text = WriteJsonOf(body.value.get(), *body.form, {});
    co_return co_await _dataSender->SendData(std::move(text), request.Url, request.Headers, method,
                                             request.AuthorizedBy);
}

// Errors cite nothing of the text: it may hold tokens.
void IApiClient::ReadAnswer(const std::string& text, void* response, const ValueForm& form) {
    // A blank answer is treated like the JSON text "null".
    const bool isBlank = text.find_first_not_of(" \t\r\n") == std::string::npos;
    const Json json = isBlank ? Json() : ParseJson(text);
    if (json.is_null()) {
        // A fresh response without content, such as an empty optional, is already the right
        // result.
        const bool canBeNothing = !form.content(response).value;
        if (canBeNothing) return;
        throw EmptyAnswerError();
    }
    const ReadingRules rules{.citesText = false};
    Reader reader(json, rules);
    ReadValue(response, form, reader);

    // Only a filled response can be checked, so this comes after reading.
    std::string fault;
    if (!Validate(response, form, fault)) throw platform::Error("Invalid response type: " + fault);
}

}  // namespace Fenn::Networking
