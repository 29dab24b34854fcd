#pragma once

#include "engines/tracing/PathTracer.h"
#include "presentation/audio_manager/SoundPlayer.h"

namespace Varrow::Tindle::Tracing {

class TraceShape : public Fenn::TraceCore::TracePaths {
public:
    std::string GetShapeIdentity() const override { return Key; }
    void RevealPayoff() override;

    std::string Key;

private:
    Ref<SoundPlayer> soundPlayer;

    BOOST_DESCRIBE_CLASS(TraceShape, (TracePaths), (Key), (), (soundPlayer))
};

}  // namespace Varrow::Tindle::Tracing
