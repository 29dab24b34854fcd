/*
 * Fetches the record of one game and sorts the outcomes: an answer becomes a success, and a
 * BadRequestError becomes an error result with the problem read from the response's text. Other
 * exceptions pass on to whoever awaits the task.
 */
#include "backend/api/GamesService.h"

#include "backend/http/HttpErrors.h"
#include "platform/description/Records.h"

namespace Fenn::GamingService {

using Games::GameModelDto;
using Answer = Foundation::Result<GameModelDto, ProblemDetails>;

GamesService::GamesService(const GameService::GamingServiceSettings& settings,
                           Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager)
    : endpointUrl(settings.apiUrl + settings.gamesActions),
      apiClient(std::move(apiClient)),
      tokenManager(std::move(tokenManager)) {}

Task<Answer> GamesService::GetGame(std::string gameCode) {
    const std::string url =
        Foundation::StringExtensions::ReplacePlaceholders(endpointUrl, {{"gameCode", gameCode}});
    try {
        // The await has to stand inside the try block, because a failed request throws here and
        // not when the task is made.
        co_return Answer::Success(co_await apiClient->Get<GameModelDto>(
            {{url, Networking::ApiRequest::GetCommonHeaders(tokenManager->AccessToken())}}));
    } catch (const Networking::BadRequestError& error) {
        co_return Answer::Error(ReadJsonAs<ProblemDetails>(error.ResponseText(), {.citesText = false}));
    }
}

}  // namespace Fenn::GamingService
