/*
 * Sets up a TestApp with a project container, a window manager and an event system for tests that
 * open windows. The constructor puts the content in place first, then binds the services, and
 * resolves the window manager only after the container is finished. Tests add their own bindings
 * to project later and look up open windows with Find.
 */
#pragma once

#include "core/resources/ResourceInstallers.h"
#include "presentation/windows/WindowManager.h"
#include "support/Fingers.h"
#include "support/Outcome.h"
#include "support/Pictures.h"

// An app with a window manager and what it needs.
struct WindowsApp {
    enum class Content { FromTest, Own };

    explicit WindowsApp(Content content = Content::FromTest) {
        if (content == Content::Own) {
            app.UseOwnContent();
        } else {
            app.Put(
                "WindowManager.template",
                R"({"name": "WindowManager", "components": [{"$type": "WindowManager", "_canvas": "./Canvas"}],
                        "children": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}]}]})");
            app.Put("EventSystem.template", R"({"components": [{"$type": "EventSystem"}]})");
        }
        using namespace Olm_Core::ResourceManagement;
        ResourceManagementInstaller().InstallBindings(project);
        ResourceAccessInstaller().InstallBindings(project);
        project.Bind<Container>().Instance(held);
        project.Bind<Olm_Core::UI::WindowManager>().OnCopyOf(Root("WindowManager"));
        // Set before the event system is copied, so the world already has its injector when the
        // copy is made.
        app.World().SetProjectInjector(&project);
        app.World().Copy(Root("EventSystem"))->KeepAcrossScenes();
        project.Finish();
        windows = project.Resolve<Olm_Core::UI::WindowManager>();
    }
    // Runs before the members are destroyed, so the container closes while the app and the
    // templates still exist.
    ~WindowsApp() { project.Close(); }

    // The returned reference points into the template, so the vector keeps a share of it. Growing
    // the vector moves the pointers, not the templates.
    const SceneObject& Root(const std::string& key) {
        return templates.emplace_back(The<Assets>().Load<Template>(key))->Root();
    }

    // In long frames, as each of them is drawn.
    void Wait(double seconds) {
        // Rounds up to whole steps: 0.25 s takes three frames of 0.1 s.
        for (; seconds > 0; seconds -= 0.1) app.Step(0.1);
    }

    template <class Window>
    Ref<Window> Find() const {
        return windows->TryGetFromCurrentWindows<Window>();
    }

    TestApp app;
    Fingers fingers{app};
    std::vector<std::shared_ptr<Template>> templates;
    std::shared_ptr<Container> held = std::make_shared<Container>("Project");
    // Must stay below held, which it dereferences when the members are initialised.
    Container& project = *held;
    Ref<Olm_Core::UI::WindowManager> windows;
};
