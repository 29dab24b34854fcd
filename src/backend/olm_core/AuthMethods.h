#pragma once

#include "backend/api/records/AuthRecords.h"
#include "backend/configs/ApiUrlConfigs.h"
#include "backend/configs/IConfigProvider.h"
#include "backend/olm_core/DeepLinkService.h"
#include "backend/olm_core/IAccountService.h"
#include "backend/olm_core/IApiService.h"
#include "backend/olm_core/ITokenService.h"
#include "backend/olm_core/IWebViewService.h"

namespace Olm_Core::EnvCore::Auth {

using Utils::ResultOptionTool::Result;

enum class UserAuthAction { Unknown, SignIn, SignUp };

namespace Data {

using Fenn::GamingService::Auth::SignUpAnonymousRequestDto;

struct LoginResultDto : Fenn::GamingService::Auth::LoginResult {
    UserAuthAction AuthAction = UserAuthAction::Unknown;  // not from the backend

    BOOST_DESCRIBE_CLASS(LoginResultDto, (Fenn::GamingService::Auth::LoginResult), (), (), ())
};

}  // namespace Data

// One way to sign in. It leaves the tokens with the token service and the account with the account service.
class IAuthMethod {
public:
    virtual ~IAuthMethod() = default;
    virtual Task<Result<Data::LoginResultDto>> Authenticate(CancellationToken token = {}) = 0;
};

namespace Methods {

using UrlProvider = Configs::IConfigProvider<Networking::Data::IAuthApiUrlConfig>;

// A new account without a name, for this installation.
class AnonymousSignUpMethod : public IAuthMethod, public Living {
public:
    AnonymousSignUpMethod(Ref<Networking::IApiService> apiService,
                          Ref<Account::IAccountService> accountService,
                          Ref<Token::ITokenService> tokenService, Ref<UrlProvider> authApiUrlProvider)
        : _apiService(std::move(apiService)),
          _accountService(std::move(accountService)),
          _tokenService(std::move(tokenService)),
          _authApiUrlProvider(std::move(authApiUrlProvider)) {}

    Task<Result<Data::LoginResultDto>> Authenticate(CancellationToken token) override;

private:
    Ref<Networking::IApiService> _apiService;
    Ref<Account::IAccountService> _accountService;
    Ref<Token::ITokenService> _tokenService;
    Ref<UrlProvider> _authApiUrlProvider;
};

// The backend's own page, which hands the tokens back in a link. Links count only while somebody waits here:
// any other page could send one.
class WebSignInMethod : public IAuthMethod, public Living {
public:
    WebSignInMethod(Ref<DeepLink::IDeepLinkService> deepLinkService, Ref<Token::ITokenService> tokenService,
                    Ref<Account::IAccountService> accountService, Ref<UrlProvider> authApiUrlProvider,
                    Ref<WebView::IWebViewService> webViewService)
        : _deepLinkService(std::move(deepLinkService)),
          _tokenService(std::move(tokenService)),
          _accountService(std::move(accountService)),
          _authApiUrlProvider(std::move(authApiUrlProvider)),
          _webViewService(std::move(webViewService)) {}

    Task<Result<Data::LoginResultDto>> Authenticate(CancellationToken token) override;

private:
    std::string GetLoginUrl() const;
    Task<> ShowLoginPage(CancellationToken token);
    Task<Result<Data::LoginResultDto>> ProcessDeepLink(std::string url, CancellationToken token);

    Ref<DeepLink::IDeepLinkService> _deepLinkService;
    Ref<Token::ITokenService> _tokenService;
    Ref<Account::IAccountService> _accountService;
    Ref<UrlProvider> _authApiUrlProvider;
    Ref<WebView::IWebViewService> _webViewService;
};

// What an earlier sign-in has left on this device.
class ExistedAccountSignInMethod : public IAuthMethod {
public:
    ExistedAccountSignInMethod(Ref<Token::ITokenService> tokenService,
                               Ref<Account::IAccountService> accountService)
        : _tokenService(std::move(tokenService)), _accountService(std::move(accountService)) {}

    Task<Result<Data::LoginResultDto>> Authenticate(CancellationToken token) override;

private:
    Result<Data::LoginResultDto> SignIn();

    Ref<Token::ITokenService> _tokenService;
    Ref<Account::IAccountService> _accountService;
};

}  // namespace Methods

}  // namespace Olm_Core::EnvCore::Auth
