#pragma once

namespace Olm_Core::Templates::Runner {

// Something that passes by as the runner gets on.
class IScrollableItem {
public:
    virtual ~IScrollableItem() = default;
    virtual void Scroll(float value) = 0;  // units that the level has moved in this frame
};

// The level moves and the runner stays where it is.
class LevelScroll : public Behaviour {
public:
    float InitialSpeed() const { return _initialSpeed; }
    float CurrentSpeed() const { return _scrollSpeed; }
    void SetScrollSpeed(float speed) { _scrollSpeed = speed; }

    void StartScroll() { _isEnabled = true; }
    void StopScroll() { _isEnabled = false; }

    void Add(const Ref<IScrollableItem>& item) { _objects.push_back(item); }
    void Remove(const Ref<IScrollableItem>& item);

    void OnWake() override { _initialSpeed = _scrollSpeed; }
    void OnUpdate() override;

private:
    float _scrollSpeed = 1;  // units a second
    bool _isEnabled = true;
    float _initialSpeed = 1;
    std::vector<Ref<IScrollableItem>> _objects;

    BOOST_DESCRIBE_CLASS(LevelScroll, (Behaviour), (StartScroll, StopScroll, SetScrollSpeed), (),
                         (_scrollSpeed, _isEnabled))
};

}  // namespace Olm_Core::Templates::Runner
