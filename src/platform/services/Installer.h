#pragma once

#include "platform/objects/Injector.h"
#include "platform/services/Container.h"

namespace platform {

// Binds services for a context: a component, so that its settings come from the scene's data.
class Installer : public Behaviour {
public:
    virtual void InstallBindings(Container& container) = 0;
    bool IsInstalled() const { return isInstalled; }

private:
    friend class ContainerContext;
    bool isInstalled = false;

    BOOST_DESCRIBE_CLASS(Installer, (Behaviour), (), (), ())
};
extern template const Type& TypeOf<Installer>();

// Opens a container and has it filled by installers, in the order of the data; when none are named, by those
// on its own object.
class ContainerContext : public Context {
public:
    Injector* Open(Injector* outer) override;
    void Close() override;
    Container& GetContainer() const { return *container; }

private:
    std::vector<Ref<Installer>> installers;
    std::shared_ptr<Container> container;

    BOOST_DESCRIBE_CLASS(ContainerContext, (Context), (), (), (installers))
};

// For its object and all below it: an activity, say.
class ObjectContext : public ContainerContext {
public:
    Reach GetReach() const override { return Reach::Object; }

private:
    BOOST_DESCRIBE_CLASS(ObjectContext, (ContainerContext), (), (), ())
};

class SceneContext : public ContainerContext {
public:
    Reach GetReach() const override { return Reach::Scene; }

private:
    BOOST_DESCRIBE_CLASS(SceneContext, (ContainerContext), (), (), ())
};

// For the whole app. Its object is made before any scene and stays to the end.
class ProjectContext : public ContainerContext {
public:
    Reach GetReach() const override { return Reach::Object; }
    Injector* Open(Injector* outer) override;

private:
    BOOST_DESCRIBE_CLASS(ProjectContext, (ContainerContext), (), (), ())
};

}  // namespace platform
