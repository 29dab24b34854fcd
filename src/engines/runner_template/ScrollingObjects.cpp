#include "activity_framework/base/Operation.h"
#include "engines/runner_template/LevelController.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Olm_Core::Templates::Runner {

// Moves with the level that it names, else with the activity's: what is made from a template can name none.
class ScrollingObject : public Behaviour, public IScrollableItem {
public:
    void OnStart() override { _levelController->GetLevelScroll()->Add(this); }
    void OnDestroy() override {
        if (_levelController && _levelController->GetLevelScroll())
            _levelController->GetLevelScroll()->Remove(this);
    }

private:
    void Construct(OptionalService<LevelController> levelController) {
        if (!_levelController) _levelController = levelController;
    }

    Ref<LevelController> _levelController;

    BOOST_DESCRIBE_CLASS(ScrollingObject, (Behaviour), (), (), (_levelController, Construct))
};

// Moves to the left up to a line, where it starts anew or is switched off. Places are those in its parent.
class ObjectScroll : public ScrollingObject {
    void OnStart() override {
        const float x = Place().LocalPosition().x;
        if (_useCurrentXAsInitial) _initialX = x;
        if (_useCurrentXAsFinish) _finishX = x;
        ScrollingObject::OnStart();
    }

    void Scroll(float value) override {
        if (!Object().IsActive()) return;
        const float finish = _finishX + _finishXOffset;
        const float x = Place().LocalPosition().x - _scrollSpeed * value;
        MoveTo(std::max(x, finish));
        if (x > finish) return;
        Base::Operations::Start(_finishOperation, Lifetime());
        if (_resetWhenFinished)
            MoveTo(_initialX + _initialXOffset);
        else
            Object().SetActive(false);
    }

    void MoveTo(float x) { Place().SetLocalPosition({x, Place().LocalPosition().y, 0}); }

    float _scrollSpeed = 0.2f;  // units for each one of the level
    float _finishX = 0;
    float _finishXOffset = 0;
    bool _resetWhenFinished = true;
    float _initialX = 0;
    float _initialXOffset = 0;
    bool _useCurrentXAsInitial = true;
    bool _useCurrentXAsFinish = true;
    Ref<Base::Operations::Operation> _finishOperation;

    BOOST_DESCRIBE_CLASS(ObjectScroll, (ScrollingObject), (), (),
                         (_scrollSpeed, _finishX, _finishXOffset, _resetWhenFinished, _initialX,
                          _initialXOffset, _useCurrentXAsInitial, _useCurrentXAsFinish, _finishOperation))
};

// A background that goes on for ever: its picture moves and comes in again on the other side.
class SpriteUVScroll : public ScrollingObject {
    void OnWake() override { _renderer = Object().Find<SpriteRenderer>(); }
    void OnUpdate() override {
        if (_scrollInUpdate) Scroll(The<Clock>().Delta());
    }

    void Scroll(float value) override {
        const auto wrapped = [](float offset) { return offset > 1 ? offset - 1 : offset; };
        const Vector2 offset = _renderer->TextureOffset() + _scrollSpeed * value;
        _renderer->SetTextureOffset({wrapped(offset.x), wrapped(offset.y)});
    }

    Vector2 _scrollSpeed = {0.2f, 0};  // of its size, for each unit of the level
    bool _scrollInUpdate = false;      // also by itself, for each second
    Ref<SpriteRenderer> _renderer;

    BOOST_DESCRIBE_CLASS(SpriteUVScroll, (ScrollingObject), (), (), (_scrollSpeed, _scrollInUpdate))
};

PLATFORM_REGISTER(ObjectScroll, SpriteUVScroll)

}  // namespace Olm_Core::Templates::Runner
