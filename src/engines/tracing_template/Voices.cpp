#include "core/values/ListUtils.h"
#include "engines/tracing_template/PathTracer.h"
#include "presentation/audio/AudioService.h"

// What is said and heard about the shapes.

namespace Olm_Core::Templates::Tracing {

using namespace Audio;

namespace VO {

struct ShapeVOData {
    std::string shape;  // its key
    LocalizedAudioData shapeName;
    LocalizedAudioData shapeCompletePayoff;

    BOOST_DESCRIBE_CLASS(ShapeVOData, (), (shape, shapeName, shapeCompletePayoff), (), ())
};

class ShapeVOContainer : public Behaviour {
public:
    const ShapeVOData* GetData(const std::string& key) const {
        const auto found = std::ranges::find(_shapeVoDatas, key, &ShapeVOData::shape);
        return found == _shapeVoDatas.end() ? nullptr : &*found;
    }

private:
    std::vector<ShapeVOData> _shapeVoDatas;
    BOOST_DESCRIBE_CLASS(ShapeVOContainer, (Behaviour), (), (), (_shapeVoDatas))
};

}  // namespace VO

namespace Operations {

class TracingAudioOperation : public Base::Operations::Operation {
protected:
    Task<> EndOf(const AudioPlayTokenPointer& token) const {
        return token && _awaitForPlayback ? token->GetAwaiter() : Task<>();
    }

    Ref<Core::PathTracer> _pathTracer;
    bool _isLoop = false;
    bool _awaitForPlayback = false;

private:
    BOOST_DESCRIBE_CLASS(TracingAudioOperation, (Operation), (), (_pathTracer, _isLoop, _awaitForPlayback),
                         ())
};

// A child who hesitates hears something else at the second shape of a kind.
class PlayInactivityAudioOperation : public TracingAudioOperation {
    Task<> Execute(CancellationToken ct) override {
        const auto& lines = _pathTracer->IsSameShapeKey() ? _inactivitySameShape : _inactivity;
        if (_inactivity.empty() || lines.empty()) return {};
        _last = Fenn::Utils::ListUtils::AnotherPlace(int(lines.size()), _last);
        return EndOf(_audioService->PlayAudio(lines[size_t(_last)], _isLoop, std::move(ct)));
    }

    Service<LocalizedAudioService> _audioService;
    std::vector<LocalizedAudioData> _inactivity;
    std::vector<LocalizedAudioData> _inactivitySameShape;
    int _last = -1;

    BOOST_DESCRIBE_CLASS(PlayInactivityAudioOperation, (TracingAudioOperation), (), (),
                         (_audioService, _inactivity, _inactivitySameShape))
};

// Each stroke of a shape has its own sound, round and round.
class PlayPathCompletedAudioOperation : public TracingAudioOperation {
    Task<> Execute(CancellationToken ct) override {
        if (_audioDataList.empty()) return {};
        const AudioData& sound = _audioDataList[size_t(_pathTracer->PathIndex) % _audioDataList.size()];
        return EndOf(_audioService->PlayAudio(sound, _isLoop, std::move(ct)));
    }

    Service<AudioService> _audioService;
    std::vector<AudioData> _audioDataList;

    BOOST_DESCRIBE_CLASS(PlayPathCompletedAudioOperation, (TracingAudioOperation), (), (),
                         (_audioService, _audioDataList))
};

// Names a new shape, or praises it.
class PlayShapeAudioOperation : public TracingAudioOperation {
    Task<> Execute(CancellationToken ct) override {
        if (_pathTracer->IsSameShapeKey() || !_shapeVoContainer) return {};
        const VO::ShapeVOData* const data = _shapeVoContainer->GetData(_pathTracer->CurrShapeKey());
        if (!data) return {};
        return EndOf(_audioService->PlayAudio(_isPayoff ? data->shapeCompletePayoff : data->shapeName,
                                              _isLoop, std::move(ct)));
    }

    Service<LocalizedAudioService> _audioService;
    Ref<VO::ShapeVOContainer> _shapeVoContainer;
    bool _isPayoff = false;

    BOOST_DESCRIBE_CLASS(PlayShapeAudioOperation, (TracingAudioOperation), (), (),
                         (_audioService, _shapeVoContainer, _isPayoff))
};

PLATFORM_REGISTER(VO::ShapeVOContainer, PlayInactivityAudioOperation, PlayPathCompletedAudioOperation,
                  PlayShapeAudioOperation)

}  // namespace Operations

}  // namespace Olm_Core::Templates::Tracing
