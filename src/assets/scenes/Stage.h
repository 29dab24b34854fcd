#pragma once

namespace Olm_Core::SceneManagement {

// A part of a scene that is switched on and off as a whole, with the object that it sits on.
class Stage : public Behaviour {
public:
    virtual void Activate() {}
    virtual void Deactivate() {}
    void Close() { Deactivate(); }

private:
    BOOST_DESCRIBE_CLASS(Stage, (Behaviour), (Close), (), ())
};

// One of several stages of the same kind, told apart by their keys.
template <class TKey>
class KeyedStage : public Stage {
public:
    virtual TKey Key() const = 0;

private:
    BOOST_DESCRIBE_CLASS(KeyedStage, (Stage), (), (), ())
};

}  // namespace Olm_Core::SceneManagement
