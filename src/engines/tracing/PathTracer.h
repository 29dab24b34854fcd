#pragma once

#include "engines/tracing/Tracer.h"
#include "platform/sound/AudioClip.h"
#include "presentation/audio_manager/SpokenLines.h"

// The tracer of the older activities: it hears the app's reader and has its sounds made behind an interface.
namespace Fenn::TraceCore {

using Tindle::Tracing::PathData;
using Tindle::Tracing::PathPointHitTestResult;
using Tindle::Tracing::PathPointType;
using Tindle::Tracing::TracePoint;
using Tindle::Tracing::TracingPathConfig;

class TracePaths : public Tindle::Tracing::TracedShape {
    BOOST_DESCRIBE_CLASS(TracePaths, (TracedShape), (), (), ())
};

class TracingPathCanvas : public Tindle::Tracing::DotCanvas {
    BOOST_DESCRIBE_CLASS(TracingPathCanvas, (DotCanvas), (), (), ())
};

class TraceMask : public Tindle::Tracing::StrokeMask {
    BOOST_DESCRIBE_CLASS(TraceMask, (StrokeMask), (), (), ())
};

class TraceTutorial : public Tindle::Tracing::HandTutorial {
    BOOST_DESCRIBE_CLASS(TraceTutorial, (HandTutorial), (), (), ())
};

class ITraceAudioManager {
public:
    virtual ~ITraceAudioManager() = default;
    virtual void OnPathProgress(float share) = 0;  // a dot is reached, and more of the stroke are to come
    virtual void PathCompleted(int pathIndex) = 0;
    virtual void PathFailed() = 0;
};

class StubAudioManager : public ITraceAudioManager {
public:
    void OnPathProgress(float) override {}
    void PathCompleted(int) override {}
    void PathFailed() override {}
};

class PathTracer : public Tindle::Tracing::Tracer {
public:
    void OnWake() override;  // whoever overrides it calls this one first

protected:
    virtual Ref<ITraceAudioManager> GetAudioManager() = 0;  // or none

private:
    void TellProgress() override { audioManager->OnPathProgress(ReachedShare()); }
    void TellPathCompleted(int pathIndex) override { audioManager->PathCompleted(pathIndex); }
    void TellPathFailed() override { audioManager->PathFailed(); }

    const std::shared_ptr<StubAudioManager> silence = std::make_shared<StubAudioManager>();
    Ref<ITraceAudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(PathTracer, (Tracer), (), (), ())
};

namespace VO {

// What is said about a shape.
struct ShapeVO {
    std::string shape;  // its key
    AudioManager::SpokenLines shapeName;
    AudioManager::SpokenLines shapeCompletePayoff;

    BOOST_DESCRIBE_CLASS(ShapeVO, (), (shape, shapeName, shapeCompletePayoff), (), ())
};

}  // namespace VO

}  // namespace Fenn::TraceCore
