/*
 * Implements the two sending methods of IApiClient on top of a data sender, while the typed calls
 * and the reading of answers stay in the base.
 */
#pragma once

#include "backend/http/IApiClient.h"

namespace Fenn::Networking {

class ApiClient : public IApiClient, public Living {
public:
    explicit ApiClient(Ref<IDataSender> dataSender) : _dataSender(std::move(dataSender)) {}

protected:
    Task<std::string> SendQuery(ApiHttpMethod method, GetRequest request) override;
    Task<std::string> SendRequestAsync(ApiHttpMethod method, ApiRequest request, AnyRecord body) override;

private:
    Ref<IDataSender> _dataSender;
};

}  // namespace Fenn::Networking
