#pragma once

#include "platform/objects/Component.h"
#include "platform/tasks/Routine.h"

namespace platform {

// A component with a life of its own. The steps are called in the order in which they stand here, each
// guarded: what it throws is logged, and the frame goes on.
class Behaviour : public Component {
public:
    virtual void OnWake() {}  // once, when its object is first active; parents before children
    virtual void OnEnable() {}
    virtual void OnStart() {}  // once, before any other callback reaches it
    virtual void OnPhysicsStep() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}  // only if it has woken; its tree can still be read

    virtual void OnFocus(bool) {}
    virtual void OnPause(bool) {}
    virtual void OnQuit() {}

    // Components with a higher number get their late update later; from `lastOfAll` on also later than the
    // camera rigs.
    virtual int LateOrder() const { return 0; }
    static constexpr int lastOfAll = 1000;

    // Runs up to its first wait at once. It ends when the object is switched off or goes, not with this
    // component.
    std::shared_ptr<RoutineRun> StartRoutine(Routine routine);
    void StopRoutines();

    bool HasWoken() const { return hasWoken; }

    // Calls one of its callbacks: guarded, and behind its start. Whoever tells components something goes
    // through here.
    template <class Callback>
    void Tell(const char* name, Callback&& callback) {
        if (!hasStarted) StartNow();
        Guard(name, callback);
    }

protected:
    void End() override;

private:
    friend class World;

    template <class Callback>
    void Guard(const char* name, Callback&& callback) {
        try {
            callback();
        } catch (...) {
            ReportError(name);
        }
    }
    void ReportError(const char* callback) const;
    void StartNow();

    bool hasWoken = false;
    bool isToldEnabled = false;
    bool hasStarted = false;
    std::vector<std::shared_ptr<RoutineRun>> routines;

    BOOST_DESCRIBE_CLASS(Behaviour, (Component), (), (), ())
};

template <class Step>
concept IsInherited = std::is_same_v<Step, void (Behaviour::*)()>;

template <class T>
const ComponentKind& KindOf() {
    constexpr bool isDescribed = requires { boost_public_member_descriptor_fn(static_cast<T**>(nullptr)); };
    // A step that cannot be named from here was overridden out of sight.
    constexpr bool idles = requires { requires IsInherited<decltype(&T::OnUpdate)>; };
    constexpr bool idlesLate = requires { requires IsInherited<decltype(&T::OnLateUpdate)>; };
    constexpr bool idlesInPhysics = requires { requires IsInherited<decltype(&T::OnPhysicsStep)>; };
    static constexpr ComponentKind kind = {.info = &typeid(T),
                                           .make = &MakeComponent<T>,
                                           .isDescribed = isDescribed,
                                           .updates = !idles,
                                           .lateUpdates = !idlesLate,
                                           .stepsPhysics = !idlesInPhysics};
    return kind;
}

}  // namespace platform
