#pragma once

#include <string>

#include "platform/assets/Assets.h"

namespace Fenn::Analytic {

// What is done about an event that finds no connection.
struct RetrySettings {
    int32_t MaxRetryAttempts = 5;
    float InitialRetryDelayInSeconds = 1;  // doubled before each wait, also before the first one
    float MaxRetryDelayInSeconds = 30;

    BOOST_DESCRIBE_CLASS(RetrySettings, (),
                         (MaxRetryAttempts, InitialRetryDelayInSeconds, MaxRetryDelayInSeconds), (), ())
};

class AnalyticSettings : public DataAsset {
public:
    enum class SenderType { Default, Mock };
    BOOST_DESCRIBE_NESTED_ENUM(SenderType, Default, Mock)

    SenderType currentSender = SenderType::Default;
    std::string endpointUrl;    // takes the events; without one they are dropped
    float throttleSeconds = 1;  // of quiet, before what has gathered is sent
    std::string gameId;
    std::string basicAuthHeader;  // the credentials in Base64; a secret, and never part of any JSON
    RetrySettings retrySettings;

    BOOST_DESCRIBE_CLASS(AnalyticSettings, (DataAsset),
                         (currentSender, endpointUrl, throttleSeconds, gameId, basicAuthHeader,
                          retrySettings),
                         (), ())
    friend void Mark(Marks<AnalyticSettings>& marks);
};

}  // namespace Fenn::Analytic
