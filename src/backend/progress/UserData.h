#pragma once

#include <string>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/base/Dictionary.h"

namespace Fenn::GameData::Models {

// A child's progress, as it is saved on this device and on the backend.
struct UserData {
    int32_t ConfigVersion = 0;  // of the configuration it was made for
    DateTime Timestamp;         // when it was last cached
    std::string AccountId;      // the device's client identifier, a dot and the account's number
    int32_t UserId = 0;
    Dictionary<std::string, int32_t> ActivityCompleteCount;  // by "farm_tracing_0"

    int32_t Version() const { return ConfigVersion; }

    BOOST_DESCRIBE_CLASS(UserData, (), (ConfigVersion, Timestamp, AccountId, UserId, ActivityCompleteCount),
                         (), ())
    friend void Mark(Marks<UserData>& marks);
};

}  // namespace Fenn::GameData::Models
