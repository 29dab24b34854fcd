#include "backend/olm_core/ApiRequest.h"

#include "backend/http/ApiRequest.h"

namespace Olm_Core::EnvCore::Networking {

std::string GetRequest::BuildQueryString() const {
    return Fenn::Networking::GetRequest{{Url}, Parameters}.BuildQueryString();
}

}  // namespace Olm_Core::EnvCore::Networking
