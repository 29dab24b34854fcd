/*
 * Registers the type of the delivery settings with the platform.
 */
#include "app/content/RemoteAssetDeliveryConfig.h"

PLATFORM_REGISTER(Varrow::Tindle::RemoteAssetDelivery::RemoteAssetDeliveryConfig)
