#include <gtest/gtest.h>

#include "backend/api/records/AccountRecords.h"
#include "backend/api/records/AuthRecords.h"
#include "backend/api/records/UserRecords.h"
#include "core/checks/TypeValidator.h"
#include "platform/description/Records.h"

using namespace Fenn::GamingService;

TEST(RecordsTest, AbsentMembersAreWrittenAsNull) {
    EXPECT_EQ(
        WriteJsonOf(Accounts::UpdateAccountRequestDto{.Consents = Accounts::ApplyConsentRequestDto{true}}),
        R"({"name":null,"emailConfirmed":false,"consents":{"isEulaAccepted":true,"marketingOptIn":false}})");
    EXPECT_EQ(
        WriteJsonOf(Auth::SignUpRequestDto{.Name = "Ann"}),
        R"({"name":"Ann","email":null,"password":null,"clientId":"00000000-0000-0000-0000-000000000000",)"
        R"("createdInGame":null,"createdInPlatform":null})");
}

TEST(RecordsTest, DatesAndIdentifiersAreReadAsTheBackendWritesThem) {
    for (const char* date : {"2025-06-02T09:00:00Z", "2025-06-02T09:00:00.000Z",
                             "2025-06-02T09:00:00.0000000Z", "2025-06-02T11:00:00+02:00"}) {
        const auto user = ReadJsonAs<Users::FullUserInfo>(R"({"lastPlayedAt": null, "createdAt": ")" +
                                                          std::string(date) + "\"}");
        EXPECT_EQ(user.LastPlayedAt, std::nullopt);
        EXPECT_EQ(user.CreatedAt.ToIsoText(), "2025-06-02T09:00:00.000Z") << date;
    }
    EXPECT_TRUE(ReadJsonAs<Auth::LoginResult>("{}").ClientId.IsEmpty());
    EXPECT_THROW(ReadJsonAs<Auth::LoginResult>(R"({"clientId": null})"), FormatError);
}

TEST(RecordsTest, TextsHaveTheirLengths) {
    const auto isFine = [](const auto& record) {
        std::string fault;
        return Fenn::Foundation::TypeValidator::Validate(record, fault);
    };
    const auto text = [](size_t length) { return std::string(length, 'x'); };
    for (const auto& [length, fits] : {std::pair(2, false), {3, true}, {100, true}, {101, false}}) {
        EXPECT_EQ(isFine(CreateUserRequestDto{text(length)}), fits) << length;
        EXPECT_EQ(isFine(Users::UpdateUserRequestDto{text(length)}), fits) << length;
        EXPECT_EQ(isFine(Accounts::UpdateAccountRequestDto{text(length)}), fits) << length;
    }
    EXPECT_TRUE(isFine(Accounts::UpdateAccountRequestDto{}));
    EXPECT_TRUE(isFine(LoginRequestDto{text(256), text(256)}));
    EXPECT_FALSE(isFine(LoginRequestDto{text(256), text(257)}));
    EXPECT_FALSE(isFine(LoginRequestDto{"", text(1)}));
    EXPECT_TRUE(isFine(Auth::SignUpAnonymousRequestDto{"", "", ""}));
    EXPECT_FALSE(isFine(Auth::SignUpAnonymousRequestDto{"", ""}));
}

TEST(RecordsTest, AnIdentityTokenTellsWhoItSpeaksOf) {
    // {"name":"Ann","user_id":"u1","exp":1750000000,"email_verified":true}
    const std::string token =
        "e30.eyJuYW1lIjoiQW5uIiwidXNlcl9pZCI6InUxIiwiZXhwIjoxNzUwMDAwMDAwLCJlbWFpbF92ZXJpZmllZCI6dHJ1ZX0.sig";
    const Auth::AuthIdentity identity = Auth::AuthIdentity::FromIdToken(token);
    EXPECT_EQ(identity.Name, "Ann");
    EXPECT_EQ(identity.UserId, "u1");
    EXPECT_EQ(identity.ExpireAt, 1'750'000'000);
    EXPECT_TRUE(identity.EmailVerified);
    EXPECT_EQ(identity.Token, token);
    EXPECT_THROW(Auth::AuthIdentity::FromIdToken("e30.e30"), ArgumentError);
}
