#pragma once

#include "backend/http/IApiClient.h"

namespace Fenn::Networking {

class ApiClient : public IApiClient, public platform::Living {
public:
    explicit ApiClient(platform::Ref<IDataSender> dataSender) : _dataSender(std::move(dataSender)) {}

protected:
    platform::Task<std::string> SendQuery(ApiHttpMethod method, GetRequest request) override;
    platform::Task<std::string> SendRequestAsync(ApiHttpMethod method, ApiRequest request,
                                                 AnyRecord body) override;

private:
    platform::Ref<IDataSender> _dataSender;
};

}  // namespace Fenn::Networking
