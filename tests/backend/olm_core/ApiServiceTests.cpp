/*
 * Checks the newer HTTP client, and the sign-in built on it, against a scripted backend, with the
 * app's time and steps driven by the tests. A call goes from ApiService through the sender to the
 * backend and comes back as a Result that holds a value or typed errors. Tokens and account data
 * pass from one step to the next through a shared preferences storage. Answers have to be scripted
 * before the call that uses them, and a pending call gets on when the test runs the app, be it
 * through OutcomeOf, Run or Step.
 */
#include <gtest/gtest.h>

#include "backend/configs/Config.h"
#include "backend/configs/GamingServiceConfig.h"
#include "backend/olm_core/AccountService.h"
#include "backend/olm_core/ApiService.h"
#include "backend/olm_core/AuthMethods.h"
#include "backend/olm_core/HttpErrors.h"
#include "backend/olm_core/TokenService.h"
#include "backend/olm_core/WebRequestFactory.h"
#include "backend/olm_core/WebRequestSender.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "platform/device/AppLinks.h"
#include "support/Backends.h"
#include "support/Outcome.h"

using namespace Olm_Core::EnvCore;
using namespace Olm_Core::Networking::Errors;
using Account::Data::AccountModelDto;
using Networking::GetRequest;
using Networking::Result;
using Networking::Data::INetworkConfig;
using Varrow::Tindle::Configs::GamingService::GamingServiceConfig;

namespace {

template <class T>
using Setting = Configs::Config<T, T>;

// The selector hands back the very object it is given, so what a test passes to Consume is what
// the client reads, with no mapping in between.
template <class T>
std::shared_ptr<Setting<T>> Settings() {
    return std::make_shared<Setting<T>>([](const std::shared_ptr<const T>& all) { return all; });
}

// Members are built in order of declaration and destroyed in reverse. The app and the backend come
// first, so the client objects built on top of them are gone before they are.
struct NewerClientTest : testing::Test {
    NewerClientTest() {
        INetworkConfig config;
        config.InitialRetryDelay = 3;
        config.RefreshAccessTokenUrl = backend.ApiUrl() + "/Auth/refresh";
        network->Consume(std::make_shared<INetworkConfig>(config));
    }

    // Goes to the bare server address, while Url() adds the API root. Authorisation is off by
    // default, so the status tests need no account.
    Result<std::string> Get(const std::string& path, bool isAuthorized = false) {
        return OutcomeOf(app, api->Get<std::string>({{backend.Address() + path, isAuthorized}}));
    }
    std::string Url(const std::string& path) const { return backend.ApiUrl() + path; }

    // An account whose access token went with the last run of the app.
    void HaveAccount() {
        const auto signUp = api->Post<Auth::Data::LoginResultDto>(Networking::BodyRequest{
            {Url("/Auth/signupAnonymous")},
            Auth::Data::SignUpAnonymousRequestDto{.ClientId = The<Random>().NewGuid().ToText()}});
        // The empty access token makes the next authorised call depend on a refresh. A new backend
        // hands out refresh1 here, and later checks count from it.
        tokens->StoreAuthTokens("", OutcomeOf(app, signUp).Value().RefreshToken.value());
    }

    TestApp app;
    GameBackend backend;
    std::shared_ptr<Olm_Core::Converter::IDataSerializer> json =
        std::make_shared<Olm_Core::Converter::DefaultJsonSerializer>();
    std::shared_ptr<Olm_Core::LocalStorage::ILocalStorageService> storage =
        std::make_shared<Olm_Core::LocalStorage::PreferencesStorageService>(json);
    std::shared_ptr<Setting<INetworkConfig>> network = Settings<INetworkConfig>();
    std::shared_ptr<Token::TokenService> tokens = std::make_shared<Token::TokenService>(storage);
    std::shared_ptr<Olm_Core::Networking::Senders::WebRequestFactory> requests =
        std::make_shared<Olm_Core::Networking::Senders::WebRequestFactory>();
    std::shared_ptr<Olm_Core::Networking::WebRequestSender> sender =
        std::make_shared<Olm_Core::Networking::WebRequestSender>(requests);
    std::shared_ptr<Networking::ApiService> api =
        std::make_shared<Networking::ApiService>(sender, network, tokens, json);
};

// Asks for exactly one entry, so the right error with a second one beside it does not pass.
template <class E, class T>
bool IsFailedBy(const Result<T>& result) {
    return result.IsFailed() && result.Errors().Entries().size() == 1 && result.Errors().template Any<E>();
}

}  // namespace

TEST_F(NewerClientTest, EveryGoodStatusIsASuccessAndAllElseOneTypedError) {
    // Each Get takes the next answer, so the checks below must keep the order of this list. Eight
    // requests for eight answers also show that none of these statuses is tried again and that a
    // 401 on a call without authorisation sets off no refresh.
    backend.Script("GET /it", {{201, "made"}, {204}, {400}, {403}, {404}, {402}, {401}, {302}});
    EXPECT_EQ(Get("/it").Value(), "made");
    EXPECT_TRUE(Get("/it").IsSuccess());
    EXPECT_TRUE(IsFailedBy<BadRequestError>(Get("/it")));
    EXPECT_TRUE(IsFailedBy<ForbiddenError>(Get("/it")));
    EXPECT_TRUE(IsFailedBy<NotFoundError>(Get("/it")));
    EXPECT_TRUE(Get("/it").Errors().ToString().starts_with("HTTP Error: 402, Message: "));
    EXPECT_TRUE(IsFailedBy<UnauthorizedError>(Get("/it")));
    EXPECT_TRUE(Get("/it").IsFailed());
    EXPECT_EQ(backend.Requests().size(), 8u);
}

TEST_F(NewerClientTest, AServerOutOfOrderIsAskedFiveTimesWithAPauseBehindEach) {
    // The sixth answer would be a success, so a failure after five requests proves that the client
    // gives up instead of going on.
    backend.Script("GET /it", {{503}, {500}, {408}, {502}, {504}, {200}});
    const double start = The<Clock>().Now();
    EXPECT_TRUE(IsFailedBy<TransientError>(Get("/it")));
    EXPECT_EQ(backend.Requests().size(), 5u);
    // With InitialRetryDelay at 3, five equal pauses make 5 * 3 = 15, the one after the last try
    // included. A delay that doubled would already reach 3 + 6 + 12 + 24 = 45 before the fifth
    // try.
    EXPECT_NEAR(The<Clock>().Now() - start, 15, 2);
}

TEST_F(NewerClientTest, WithoutAnAnswerTheCallCountsAsCancelled) {
    backend.Script("GET /it", {{.fault = Server::Fault::ClosedBefore}});
    EXPECT_TRUE(IsFailedBy<OperationCancelled>(Get("/it")));
    // None of these can be called, so the result must be there before the app runs a step; hence
    // IsDone is checked ahead of OutcomeOf. The request count of 1 below covers both halves: the
    // closed connection was not retried, and none of these calls reached the backend.
    for (const char* nowhere : {"", "/Users", "http://", "no address"}) {
        const auto get = api->Get<std::string>({{nowhere, true}, {{"a", "b"}}});
        EXPECT_TRUE(get.IsDone()) << nowhere;
        EXPECT_TRUE(OutcomeOf(app, get).IsFailed());
    }
    EXPECT_EQ(backend.Requests().size(), 1u);

    const CancellationSource source;
    backend.Script("GET /it", {{.fault = Server::Fault::Stalled}});
    const auto stalled = api->Get<std::string>({{backend.Address() + "/it"}}, source.Token());
    // Lets the request get under way before the cancel. A cancel through the caller's own token
    // comes out as an exception, while the broken connection above is an entry inside the Result.
    app.Run(0.1);
    source.Cancel();
    EXPECT_THROW(OutcomeOf(app, stalled), OperationCancelled);
    backend.Release();
}

TEST_F(NewerClientTest, ParametersTakeThePlaceOfTheirNamesakes) {
    // Names match without regard to case: b replaces the value of B=1 but keeps its place and
    // spelling, c stays, and d is new and goes to the end. The slash before the question mark and
    // the fragment drop out. Values are escaped byte by byte in UTF-8, so é& becomes %C3%A9%26.
    EXPECT_EQ(
        (GetRequest{{"https://a.org:8080/it/?B=1&c=2#x"}, {{"b", "é&"}, {"d", "3"}}}).BuildQueryString(),
        "https://a.org:8080/it?B=%C3%A9%26&c=2&d=3");
}

TEST_F(NewerClientTest, CallsSideBySideShareOneRefresh) {
    HaveAccount();
    const auto account = [&] { return api->Get<AccountModelDto>({{Url("/Accounts"), true}}); };
    // Both calls have to start before the app runs, otherwise the first could finish its refresh
    // before the second needs one.
    const auto first = account(), second = account();
    EXPECT_EQ(OutcomeOf(app, first).Value().Id, 3);
    EXPECT_EQ(OutcomeOf(app, second).Value().Id, 3);

    backend.ExpireAccessToken();
    const auto third = account(), fourth = account();
    EXPECT_TRUE(OutcomeOf(app, third).IsSuccess());
    EXPECT_TRUE(OutcomeOf(app, fourth).IsSuccess());
    // One refresh for each pair of calls: sign-up gave refresh1, the first pair moved it to
    // refresh2, and the pair after the expiry to refresh3.
    EXPECT_EQ(backend.Count("POST /api/game-server/v1.0/Auth/refresh"), 2u);
    EXPECT_EQ(tokens->RefreshToken(), "refresh3");
}

TEST_F(NewerClientTest, ARefreshWithoutBothTokensChangesNothing) {
    HaveAccount();
    const std::string route = "POST /api/game-server/v1.0/Auth/refresh";
    // A refresh counts only when it brings both tokens, neither of them empty; status 200 alone is
    // not enough. As a failed one leaves the stored tokens alone, each round starts again from
    // refresh1 and an empty access token.
    for (const Server::Answer& answer : {Server::Answer{400},
                                         {401},
                                         {200, "null"},
                                         {200, R"({"accessToken": "new"})"},
                                         {200, R"({"accessToken": "new", "refreshToken": ""})"}}) {
        const size_t before = backend.Requests().size();
        backend.Script(route, {answer});
        EXPECT_TRUE(
            IsFailedBy<UnauthorizedError>(OutcomeOf(app, api->Get<std::string>({{Url("/Accounts"), true}}))));
        // The account call and the refresh make two, so a repeat of either would show here.
        EXPECT_EQ(backend.Requests().size(), before + 2);
        EXPECT_EQ(tokens->RefreshToken(), "refresh1");
        EXPECT_EQ(tokens->AccessToken(), "");
    }
}

TEST_F(NewerClientTest, TokensAreSharedWithTheOlderClientsEntries) {
    Preferences& preferences = The<Preferences>();
    // Entry names are a contract with what the older client has stored. If one were spelled
    // differently, an existing install would lose its id.
    preferences.SetText("PlayerRefsKeyInstallGuid", "older");
    EXPECT_EQ(tokens->InstallGuidToken(), "older");
    tokens->StoreAuthTokens("access", "refresh");
    EXPECT_EQ(preferences.FindText("RefreshToken"), "refresh");
    // Changed without the service knowing, so it must read the entry anew and not answer from a
    // copy of its own.
    preferences.SetText("RefreshToken", "changed");
    EXPECT_EQ(tokens->RefreshToken(), "changed");
    tokens->ClearTokens();
    EXPECT_EQ(preferences.FindText("RefreshToken"), std::nullopt);
}

namespace {

// A page that stays open until it is hidden.
struct Page : Olm_Core::EnvCore::WebView::IWebViewService {
    bool IsWebViewOpen() const override { return isOpen; }
    // Completes at once, which says only that the page is up. How the sign-in ends comes later, by
    // a link, by closing or by a cancel.
    Task<Olm_Core::EnvCore::WebView::WebViewCompletionStatus> ShowWebView(std::string url,
                                                                          platform::WebView::Toolbar,
                                                                          CancellationToken) override {
        address = url;
        isOpen = true;
        return Completed(Olm_Core::EnvCore::WebView::WebViewCompletionStatus::Completed);
    }
    Task<> WaitForCurrentWebViewClosed(CancellationToken token) override {
        closed.CancelWith(token);
        return closed.Result();
    }
    // Leaves closed alone, so a page hidden by the sign-in itself does not look like one shut by
    // the user. Tests complete closed for that.
    void HideWebView() override { isOpen = false; }

    std::string address;
    bool isOpen = false;
    CompletionSource<> closed;
};

struct SignInTest : NewerClientTest {
    SignInTest() {
        GamingServiceConfig config;
        config.apiUrl = backend.ApiUrl();
        config.gameCode = "tndl";
        config.accountActions = "/Accounts";
        config.authSignUpAnonymousAction = "/Auth/signupAnonymous";
        config.loginUrl = "https://login.example.org";
        config.loginUrlExtraArgsIPhonePlayer = "&apple=true";
        // One object feeds both settings, so the account and the sign-in addresses cannot drift
        // apart.
        const auto shared = std::make_shared<GamingServiceConfig>(config);
        accountUrls->Consume(shared);
        authUrls->Consume(shared);
    }

    using Urls = Networking::Data::IAccountApiUrlConfig;
    std::shared_ptr<Setting<Urls>> accountUrls = Settings<Urls>();
    std::shared_ptr<Setting<Networking::Data::IAuthApiUrlConfig>> authUrls =
        Settings<Networking::Data::IAuthApiUrlConfig>();
    std::shared_ptr<Account::AccountService> accounts =
        std::make_shared<Account::AccountService>(accountUrls, api, storage);
};

}  // namespace

TEST_F(SignInTest, ASignUpIsFoundAgainAfterARestart) {
    const Guid clientId = accounts->ClientId();
    Auth::Methods::AnonymousSignUpMethod signUp(api, accounts, tokens, authUrls);
    const auto login = OutcomeOf(app, signUp.Authenticate({}));
    EXPECT_EQ(login.Value().AuthAction, Auth::UserAuthAction::SignUp);
    EXPECT_TRUE(accounts->IsAuthorised());
    EXPECT_FALSE(accounts->IsAuthorisedAsRealAccount());

    // A second service over the same storage stands for the restarted app: it knows the account
    // only from what was stored.
    const auto later = std::make_shared<Account::AccountService>(accountUrls, api, storage);
    Auth::Methods::ExistedAccountSignInMethod signIn(tokens, later);
    const auto again = OutcomeOf(app, signIn.Authenticate({}));
    EXPECT_EQ(again.Value().AccountId, 3);
    EXPECT_EQ(again.Value().ClientId, clientId);

    EXPECT_TRUE(OutcomeOf(app, later->DeleteAccount({})).IsSuccess());
    EXPECT_FALSE(later->HasExistingAccount());
    EXPECT_EQ(OutcomeOf(app, signIn.Authenticate({})).Errors().ToString(), "Account not found\n");
    // Deletion takes the account but not the client id, so the device stays the same client for a
    // later sign-up.
    EXPECT_EQ(later->ClientId(), clientId);
}

TEST_F(SignInTest, ALinkSignsInOnlyWhileItIsAwaited) {
    HaveAccount();
    const auto links = std::make_shared<DeepLink::DeepLinkService>();
    const auto page = std::make_shared<Page>();
    const auto method =
        std::make_shared<Auth::Methods::WebSignInMethod>(links, tokens, accounts, authUrls, page);
    const auto receive = [&](const std::string& query) {
        // The step lets the app deliver the link before the next check looks for its effect.
        The<AppLinks>().Receive("olm-tndl://tnd?" + query);
        app.Step();
    };

    receive("id_token=bad&refresh_token=bad");
    EXPECT_EQ(tokens->RefreshToken(), "refresh1");

    auto login = method->Authenticate({});
    // The address is ready before the app runs a step. The extra arguments are appended as they
    // stand, so the setting has to bring its own leading ampersand.
    EXPECT_EQ(page->address, "https://login.example.org?gameCode=tndl&platform=linuxplayer&clientId=" +
                                 accounts->ClientId().ToText() + "&apple=true");
    // %20 decodes to a blank, which counts as a missing token. Such a link ends the sign-in with
    // an error and does not leave it waiting.
    receive("id_token=access1&refresh_token=%20");
    EXPECT_EQ(OutcomeOf(app, login).Errors().ToString(), "Missing required authentication tokens.\n");
    EXPECT_FALSE(page->isOpen);

    login = method->Authenticate({});
    receive("id_token=access1&refresh_token=refresh1&action=signIn");
    EXPECT_EQ(OutcomeOf(app, login).Value().AuthAction, Auth::UserAuthAction::SignIn);
    // That sign-in is over, so this link must be ignored just like the one that came before any
    // sign-in.
    receive("id_token=bad&refresh_token=bad");
    EXPECT_EQ(tokens->AccessToken(), "access1");

    login = method->Authenticate({});
    page->closed.Complete();
    EXPECT_TRUE(
        IsFailedBy<Olm_Core::EnvCore::WebView::WebViewClosedBeforehandException>(OutcomeOf(app, login)));

    // The completed source would end the next wait at once, so the page needs a new one.
    page->closed = {};
    const CancellationSource source;
    login = method->Authenticate(source.Token());
    source.Cancel();
    EXPECT_EQ(OutcomeOf(app, login).Errors().ToString(), "Authentication cancelled\n");

    const CancellationSource behindLink;
    login = method->Authenticate(behindLink.Token());
    receive("id_token=access2&refresh_token=refresh2");
    behindLink.Cancel();  // while the account is fetched
    EXPECT_EQ(OutcomeOf(app, login).Errors().ToString(), "Authentication cancelled\n");
    EXPECT_FALSE(page->isOpen);
}

TEST_F(NewerClientTest, ARefreshTokenDoesNotLeaveOverPlainHttp) {
    INetworkConfig config;
    config.RefreshAccessTokenUrl = "http://example.org/Auth/refresh";
    network->Consume(std::make_shared<INetworkConfig>(config));
    // A token has to be stored, or the refresh could fail for lack of one and prove nothing about
    // the address.
    tokens->StoreAuthTokens("", "refresh1");
    Networking::AccessTokenRefresher refresher(tokens, api, network);
    const auto refresh = refresher.TryRefreshAccessToken({});
    // Done before the app has run at all, so the refusal cannot come from a failed connection.
    EXPECT_TRUE(refresh.IsDone());
    EXPECT_TRUE(OutcomeOf(app, refresh).IsFailed());
}
