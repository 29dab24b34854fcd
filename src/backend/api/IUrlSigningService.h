#pragma once

#include <string>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::RemoteAssetDelivery {

struct SignedUrls {
    std::vector<std::string> Signatures;  // complete addresses, as the signer gave them
    DateTime ExpirationTimeUtc;
};

// Makes addresses of files that can be fetched for a while.
class IUrlSigningService {
public:
    virtual ~IUrlSigningService() = default;

    // Paths within the store go out. Nobody checks that as many addresses come back.
    virtual Task<SignedUrls> SignUrls(std::vector<std::string> urls) = 0;
};

}  // namespace Olm_Core::RemoteAssetDelivery
