#include "backend/http/ApiClient.h"

#include "backend/http/HttpErrors.h"
#include "core/utils/TypeValidator.h"
#include "platform/description/Json.h"

namespace Fenn::Networking {

using Foundation::TypeValidator::Validate;

platform::Task<std::string> ApiClient::SendQuery(ApiHttpMethod method, GetRequest request) {
    return _dataSender->SendData({}, request.BuildQueryString(), request.Headers, method,
                                 request.Unauthorized);
}

platform::Task<std::string> ApiClient::SendRequestAsync(ApiHttpMethod method, ApiRequest request,
                                                        AnyRecord body) {
    std::string fault;
    if (!Validate(body.value.get(), *body.form, fault)) throw platform::ArgumentError(fault);
    std::string text = platform::WriteJsonOf(body.value.get(), *body.form, {});
    co_return co_await _dataSender->SendData(std::move(text), request.Url, request.Headers, method,
                                             request.Unauthorized);
}

// Errors cite nothing of the text: it may hold tokens.
void IApiClient::ReadAnswer(const std::string& text, void* response, const platform::ValueForm& form) {
    const bool isBlank = text.find_first_not_of(" \t\r\n") == std::string::npos;
    const platform::Json json = isBlank ? platform::Json() : platform::ParseJson(text);
    if (json.is_null()) {
        const bool canBeNothing = !form.content(response).value;
        if (canBeNothing) return;
        throw EmptyAnswerError();
    }
    const platform::ReadingRules rules{.citesText = false};
    platform::Reader reader(json, rules);
    platform::ReadValue(response, form, reader);

    std::string fault;
    if (!Validate(response, form, fault)) throw platform::Error("Invalid response type: " + fault);
}

}  // namespace Fenn::Networking
