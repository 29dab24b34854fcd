#pragma once

namespace Tindle::Utilities {

enum class CustomInjectorEnum { CurrentAdditiveSceneContext = 0, MainSceneContext = 1, Activity = 2 };
BOOST_DESCRIBE_ENUM(CustomInjectorEnum, CurrentAdditiveSceneContext, MainSceneContext, Activity)

// For objects that are made without services: one second later they get those of the container that is named.
class DelayedContainerInjector : public Behaviour {
public:
    void OnWake() override;
    void Construct();  // by a container; before it has woken, that is a mistake

    Ref<Container> LookupContainer() const;  // or none

private:
    Task<> InjectLater();

    CustomInjectorEnum _customInjectorEnum = CustomInjectorEnum::CurrentAdditiveSceneContext;
    bool hasInjected = false;

    BOOST_DESCRIBE_CLASS(DelayedContainerInjector, (Behaviour), (Construct), (), (_customInjectorEnum))
    friend void Mark(Marks<DelayedContainerInjector>& marks);
};

namespace Debug {

// Takes the developers' console and version display out of its scene.
class DebugObjectManager : public Behaviour {
public:
    void OnWake() override;

private:
    Ref<SceneObject> debugConsole;
    Ref<SceneObject> appVersionHelper;

    BOOST_DESCRIBE_CLASS(DebugObjectManager, (Behaviour), (), (), (debugConsole, appVersionHelper))
};

}  // namespace Debug

}  // namespace Tindle::Utilities
