/*
 * Puts three ways of signing in behind one interface: a new anonymous account, the backend's web
 * page, and what is already on the device. A caller awaits Authenticate and gets a login result or
 * a failure, whichever way was chosen. All three are given the same kinds of token and account
 * services, through which the outcome is shared with the rest of the app. The other services
 * differ with the way: an API service for the anonymous sign-up, links and a web view for the
 * page.
 */
#pragma once

#include "backend/api/records/AuthRecords.h"
#include "backend/configs/ApiUrlConfigs.h"
#include "backend/configs/IConfigProvider.h"
#include "backend/newer/DeepLinkService.h"
#include "backend/newer/IAccountService.h"
#include "backend/newer/IApiService.h"
#include "backend/newer/ITokenService.h"
#include "backend/newer/IWebViewService.h"

namespace Olm_Core::EnvCore::Auth {

using Utils::ResultOptionTool::Result;

// Unknown comes first and is the starting value, so a result that nobody has marked does not pass
// for a sign-in or a sign-up.
enum class UserAuthAction { Unknown, SignIn, SignUp };

namespace Data {

using Fenn::GamingService::Auth::SignUpAnonymousRequestDto;

// The backend's login result with one local field added, so that callers can tell a new account
// from a returning one.
struct LoginResultDto : Fenn::GamingService::Auth::LoginResult {
    UserAuthAction AuthAction = UserAuthAction::Unknown;  // not from the backend

    // The member lists are left empty on purpose of the description: only the base is named, so
    // code that goes by it neither reads nor writes AuthAction. A field that should travel as JSON
    // would have to be listed here.
    BOOST_DESCRIBE_CLASS(LoginResultDto, (Fenn::GamingService::Auth::LoginResult), (), (), ())
};

}  // namespace Data

// One way to sign in. It leaves the tokens with the token service and the account with the account service.
class IAuthMethod {
public:
    virtual ~IAuthMethod() = default;
    // The default token applies to calls through this interface. The overrides below declare none,
    // so a call on a concrete method has to pass one.
    virtual platform::Task<Result<Data::LoginResultDto>> Authenticate(
        platform::CancellationToken token = {}) = 0;
};

namespace Methods {

using UrlProvider = Configs::IConfigProvider<Networking::Data::IAuthApiUrlConfig>;

// A new account without a name, for this installation.
class AnonymousSignUpMethod : public IAuthMethod, public platform::Living {
public:
    // Stores the services and sends nothing; work starts with Authenticate.
    AnonymousSignUpMethod(platform::Ref<Networking::IApiService> apiService,
                          platform::Ref<Account::IAccountService> accountService,
                          platform::Ref<Token::ITokenService> tokenService,
                          platform::Ref<UrlProvider> authApiUrlProvider)
        : _apiService(std::move(apiService)),
          _accountService(std::move(accountService)),
          _tokenService(std::move(tokenService)),
          _authApiUrlProvider(std::move(authApiUrlProvider)) {}

    platform::Task<Result<Data::LoginResultDto>> Authenticate(platform::CancellationToken token) override;

private:
    platform::Ref<Networking::IApiService> _apiService;
    platform::Ref<Account::IAccountService> _accountService;
    platform::Ref<Token::ITokenService> _tokenService;
    // Asked for through a provider instead of being a fixed text, so the address need not be known
    // when the method is made.
    platform::Ref<UrlProvider> _authApiUrlProvider;
};

// The backend's own page, which hands the tokens back in a link. Links count only while somebody waits here:
// any other page could send one.
class WebSignInMethod : public IAuthMethod, public platform::Living {
public:
    // Takes no API service, since the tokens arrive in the link and not as the answer to a request
    // made here.
    WebSignInMethod(platform::Ref<DeepLink::IDeepLinkService> deepLinkService,
                    platform::Ref<Token::ITokenService> tokenService,
                    platform::Ref<Account::IAccountService> accountService,
                    platform::Ref<UrlProvider> authApiUrlProvider,
                    platform::Ref<WebView::IWebViewService> webViewService)
        : _deepLinkService(std::move(deepLinkService)),
          _tokenService(std::move(tokenService)),
          _accountService(std::move(accountService)),
          _authApiUrlProvider(std::move(authApiUrlProvider)),
          _webViewService(std::move(webViewService)) {}

    platform::Task<Result<Data::LoginResultDto>> Authenticate(platform::CancellationToken token) override;

private:
    std::string GetLoginUrl() const;
    // Gives no value, as the page's outcome comes by link and not from showing it.
    platform::Task<> ShowLoginPage(platform::CancellationToken token);
    // The link is taken by value, so that a coroutine has its own copy to use after a wait, when
    // the sender's text may be gone.
    platform::Task<Result<Data::LoginResultDto>> ProcessDeepLink(std::string url,
                                                                 platform::CancellationToken token);

    platform::Ref<DeepLink::IDeepLinkService> _deepLinkService;
    platform::Ref<Token::ITokenService> _tokenService;
    platform::Ref<Account::IAccountService> _accountService;
    platform::Ref<UrlProvider> _authApiUrlProvider;
    platform::Ref<WebView::IWebViewService> _webViewService;
};

// What an earlier sign-in has left on this device.
class ExistedAccountSignInMethod : public IAuthMethod {
public:
    // Needs neither an address nor the API service: tokens and account come from the two services
    // that keep them.
    ExistedAccountSignInMethod(platform::Ref<Token::ITokenService> tokenService,
                               platform::Ref<Account::IAccountService> accountService)
        : _tokenService(std::move(tokenService)), _accountService(std::move(accountService)) {}

    platform::Task<Result<Data::LoginResultDto>> Authenticate(platform::CancellationToken token) override;

private:
    // Gives its result at once and not as a task, so nothing in it can be awaited.
    Result<Data::LoginResultDto> SignIn();

    platform::Ref<Token::ITokenService> _tokenService;
    platform::Ref<Account::IAccountService> _accountService;
};

}  // namespace Methods

}  // namespace Olm_Core::EnvCore::Auth
