#include "assets/delivery/AssetKeyOverride.h"

PLATFORM_REGISTER(Olm_Core::RemoteAssetDelivery::AssetKeyOverride)
