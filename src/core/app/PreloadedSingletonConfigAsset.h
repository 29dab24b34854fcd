#pragma once

#include "platform/assets/Assets.h"

namespace Olm_Core::Utils {

// Settings of which the app has one set. `OnLoad` is told when they have been read.
class PreloadedSingletonConfigAsset : public DataAsset {
    BOOST_DESCRIBE_CLASS(PreloadedSingletonConfigAsset, (DataAsset), (), (), ())
};

}  // namespace Olm_Core::Utils
