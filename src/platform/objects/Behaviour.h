#pragma once

#include "platform/base/Signal.h"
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

protected:
    // Listens to an event with one of its methods, or any function, as long as it lives.
    template <class... Args, class Listener>
    void Hear(Listeners<Args...> event, Listener listener) {
        Listen(event, listener);
    }
    // The same until it is next disabled.
    template <class... Args, class Listener>
    void HearWhileEnabled(Listeners<Args...> event, Listener listener) {
        endings.push_back(Listen(event, listener));
    }

public:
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

    template <class... Args, class Class, class Result, class... Params>
    Subscription Listen(Listeners<Args...>& event, Result (Class::*method)(Params...)) {
        return event.Add(static_cast<Class*>(this), method);
    }
    template <class... Args, std::invocable<Args...> Function>
    Subscription Listen(Listeners<Args...>& event, Function& function) {
        return event.Add(this, std::move(function));
    }
    void StopHearing();
    void StartNow();

    bool hasWoken = false;
    bool isToldEnabled = false;
    bool hasStarted = false;
    std::vector<std::shared_ptr<RoutineRun>> routines;
    std::vector<Subscription> endings;  // of what it hears while it is enabled

    BOOST_DESCRIBE_CLASS(Behaviour, (Component), (), (), ())
};
extern template const Type& TypeOf<Behaviour>();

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
