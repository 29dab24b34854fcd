#pragma once

#include "presentation/input/InputReader.h"
#include "presentation/input/PathSampler.h"

namespace Fenn::Input {

// Hears the app's reader while it is enabled. Switched off in mid-drag, it forgets that drag.
class DragSampler : public PathSampler {
public:
    void Construct(Service<InputReader> reader) { inputReader = reader; }

    void OnEnable() override;
    void OnDisable() override { isDragging = false; }

private:
    Ref<InputReader> inputReader;

    BOOST_DESCRIBE_CLASS(DragSampler, (PathSampler), (Construct), (), ())
};

}  // namespace Fenn::Input

namespace Olm_Core::EnvCore::Input {

// Hears the activity's reader from its start to its end.
class DragSampler : public Fenn::Input::PathSampler {
public:
    void OnStart() override;

private:
    Service<InputReader> inputReader;

    BOOST_DESCRIBE_CLASS(DragSampler, (Fenn::Input::PathSampler), (), (), (inputReader))
};

}  // namespace Olm_Core::EnvCore::Input
