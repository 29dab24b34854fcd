#pragma once

#include <string>

namespace Olm_Core::RemoteAssetDelivery {

// An object's own asset key, for whoever looks for one.
class AssetKeyOverride : public Behaviour {
public:
    const std::string& Key() const { return _key; }

private:
    std::string _key;

    BOOST_DESCRIBE_CLASS(AssetKeyOverride, (Behaviour), (), (), (_key))
};

}  // namespace Olm_Core::RemoteAssetDelivery
