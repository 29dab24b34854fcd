#pragma once

#include <string>
#include <vector>

#include "platform/assets/Assets.h"

namespace Fenn::UI {

// The pages outside of the app.
enum class UrlKey {
    Unknown = 0,
    FAQ = 1,
    RateApp = 2,
    ContactUs = 3,
    PrivacyPolicy = 4,
    TermsOfService = 5,
    CookiesPolicy = 6,
};
BOOST_DESCRIBE_ENUM(UrlKey, Unknown, FAQ, RateApp, ContactUs, PrivacyPolicy, TermsOfService, CookiesPolicy)

struct KeyedUrl {
    UrlKey key = UrlKey::Unknown;
    std::string url;

    BOOST_DESCRIBE_CLASS(KeyedUrl, (), (key, url), (), ())
};

struct LocalisedUrls {
    std::string language;  // as the system calls it: "English"
    std::vector<KeyedUrl> Urls;

    BOOST_DESCRIBE_CLASS(LocalisedUrls, (), (language, Urls), (), ())
};

class ExternalUrlsSettings : public DataAsset {
public:
    std::vector<LocalisedUrls> UrlsList;

private:
    BOOST_DESCRIBE_CLASS(ExternalUrlsSettings, (DataAsset), (UrlsList), (), ())
};

}  // namespace Fenn::UI
