#pragma once

#include "colouring/painting/LxPaintableTexture.h"

namespace Daubery {

// A layer of paint on the nearest paintable sprite above it.
class LxPaintableSpriteTexture : public Smearcore::LxPaintableTexture {
    BOOST_DESCRIBE_CLASS(LxPaintableSpriteTexture, (Smearcore::LxPaintableTexture), (), (), ())
};

}  // namespace Daubery
