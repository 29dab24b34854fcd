#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/description/Reader.h"

namespace Fenn::Foundation::AppVersion {

// Two to four numbers, as "1.2.0". A missing one is below any other: 1.2 comes before 1.2.0.
class Version {
public:
    static std::optional<Version> Parse(std::string_view text);
    std::string ToString() const;

    friend auto operator<=>(const Version&, const Version&) = default;

private:
    std::vector<int> parts;
};

// Which versions of the app still do on one kind of device, and what the others are told.
struct UpgradeConfig {
    std::string MinVersion = "0.0.0";          // below it the app must be updated
    std::string RecommendedVersion = "0.0.0";  // below it an update is offered
    std::string StoreLink;
    std::string MinPromptTitle;
    std::string MinPromptBody;
    std::string RecommendedPromptTitle;
    std::string RecommendedPromptBody;

    // The default for a text that is no version.
    Version GetMinVersion(std::string_view defaultVersion = "0.0.0") const;
    Version GetRecommendedVersion(std::string_view defaultVersion = "0.0.0") const;

    BOOST_DESCRIBE_CLASS(UpgradeConfig, (),
                         (MinVersion, RecommendedVersion, StoreLink, MinPromptTitle, MinPromptBody,
                          RecommendedPromptTitle, RecommendedPromptBody),
                         (), ())
};

struct UpgradeConfigs {
    UpgradeConfig iOSConfig;
    UpgradeConfig androidConfig;

    // From the "upgrade" member of the game's settings; the defaults when there is none.
    static UpgradeConfigs PopulateFrom(const Json* token);

    BOOST_DESCRIBE_CLASS(UpgradeConfigs, (), (iOSConfig, androidConfig), (), ())
    friend void Mark(Marks<UpgradeConfigs>& marks);
};

}  // namespace Fenn::Foundation::AppVersion
