#include "backend/olm_core/AuthMethods.h"

#include <algorithm>

#include "backend/http/Url.h"
#include "backend/olm_core/HttpErrors.h"
#include "platform/base/Text.h"
#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::Auth::Data::LoginResultDto)

namespace Olm_Core::EnvCore::Auth::Methods {

using Data::LoginResultDto;
using LoginResult = Result<LoginResultDto>;

static bool IsBlank(const std::string& text) {
    return text.find_first_not_of(" \t\r\n") == std::string::npos;
}

Task<LoginResult> AnonymousSignUpMethod::Authenticate(CancellationToken token) {
    const auto urls = _authApiUrlProvider->Current();
    if (!urls) co_return LoginResult::Fail("There is no game backend.");
    Data::SignUpAnonymousRequestDto request{.ClientId = _accountService->ClientId().ToText(),
                                            .CreatedInGame = urls->GameCode(),
                                            .CreatedInPlatform = The<Facts>().platform};
    const LoginResult answer = co_await _apiService->Post<LoginResultDto>(
        Networking::BodyRequest{{.Url = urls->ApiUrl() + urls->SignUpAnonymousPath(), .HoldsTokens = true},
                                std::move(request)},
        token);
    if (answer.IsFailed()) co_return answer;

    LoginResultDto login = answer.Value();
    const std::string accessToken = login.AccessToken.value_or("");
    const std::string refreshToken = login.RefreshToken.value_or("");
    if (IsBlank(accessToken) || IsBlank(refreshToken))
        co_return LoginResult::Fail("Missing required authentication tokens.");
    _tokenService->StoreAuthTokens(accessToken, refreshToken);
    co_await _accountService->GetAccountFromRemote(token);
    login.AuthAction = UserAuthAction::SignUp;
    co_return login;
}

std::string WebSignInMethod::GetLoginUrl() const {
    const auto urls = _authApiUrlProvider->Current();
    if (!urls) return {};
    const std::string& platformName = The<Facts>().platform;
    std::string extra = urls->GetLoginUrlExtraArgs(platformName);
    if (extra.starts_with('?') || extra.starts_with('&')) extra.erase(0, 1);
    return urls->LogInUrl() + "?gameCode=" + urls->GameCode() + "&platform=" + LowerCase(platformName) +
           "&clientId=" + _accountService->ClientId().ToText() + "&" + extra;
}

Task<LoginResult> WebSignInMethod::Authenticate(CancellationToken token) {
    const CompletionSource<std::string> source;
    Subscription listening =
        _deepLinkService->OnActivated().Add(this, [source](const std::string& url) { source.Complete(url); });
    const Task<std::string> link = source.Result();
    const Task<> page = ShowLoginPage(token);

    co_await WhenAny({WithoutResult(link), page});
    listening.End();
    if (_webViewService->IsWebViewOpen()) _webViewService->HideWebView();

    try {
        if (link.IsDone()) co_return co_await ProcessDeepLink(co_await link, token);
        token.ThrowIfCancelled();
        co_await page;  // throws what went wrong with it
        co_return WebView::WebViewClosedBeforehandException();
    } catch (const OperationCancelled&) {
        co_return Olm_Core::Networking::Errors::CancellationError("Authentication cancelled");
    }
}

// Until the player leaves it.
Task<> WebSignInMethod::ShowLoginPage(CancellationToken token) {
    const auto status =
        co_await _webViewService->ShowWebView(GetLoginUrl(), platform::WebView::Toolbar::Shown, token);
    if (status == WebView::WebViewCompletionStatus::ClosedByUser) co_return;
    co_await _webViewService->WaitForCurrentWebViewClosed(token);
}

Task<LoginResult> WebSignInMethod::ProcessDeepLink(std::string url, CancellationToken token) {
    std::string idToken, refreshToken, action;
    url.erase(std::min(url.find('#'), url.size()));
    for (const auto& [name, value] : Fenn::Networking::DecodeQuery(url.substr(url.find('?') + 1))) {
        if (name == "id_token") idToken = value;
        if (name == "refresh_token") refreshToken = value;
        if (name == "action") action = value;
    }
    if (IsBlank(idToken) || IsBlank(refreshToken))
        co_return LoginResult::Fail("Missing required authentication tokens.");

    _tokenService->StoreAuthTokens(idToken, refreshToken);
    const auto account = co_await _accountService->GetAccountFromRemote(token);
    if (account.IsFailed()) co_return account.Errors();

    LoginResultDto login;
    login.AccessToken = idToken;
    login.RefreshToken = refreshToken;
    login.AccountId = account.Value().Id;
    login.ClientId = account.Value().ClientId;
    if (action == "signUp") login.AuthAction = UserAuthAction::SignUp;
    if (action == "signIn") login.AuthAction = UserAuthAction::SignIn;
    co_return login;
}

Task<LoginResult> ExistedAccountSignInMethod::Authenticate(CancellationToken) { return Completed(SignIn()); }

LoginResult ExistedAccountSignInMethod::SignIn() {
    const auto account = _accountService->LoadExistingAccountFromLocal();
    if (account.IsFailed()) return account.Errors();
    const std::string refreshToken = _tokenService->RefreshToken();
    if (refreshToken.empty()) return LoginResult::Fail("Refresh token not found");
    if (!account.Value()) return LoginResult::Fail("Account not found");

    LoginResultDto login;
    login.AccessToken = _tokenService->AccessToken();
    login.RefreshToken = refreshToken;
    login.AccountId = account.Value()->Id;
    login.ClientId = account.Value()->ClientId;
    login.AuthAction = UserAuthAction::SignIn;
    return login;
}

}  // namespace Olm_Core::EnvCore::Auth::Methods
