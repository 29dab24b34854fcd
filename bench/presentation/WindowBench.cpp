#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "core/resources/ResourceInstallers.h"
#include "core/resources/ResourceManager.h"
#include "platform/assets/Assets.h"
#include "platform/description/Register.h"
#include "platform/ui/Canvas.h"
#include "presentation/windows/WindowManager.h"
#include "support/TestApp.h"

using namespace Olm_Core;

namespace {

class BenchWindow : public UI::Window {
    BOOST_DESCRIBE_CLASS(BenchWindow, (UI::Window), (), (), ())
};
PLATFORM_REGISTER(BenchWindow)

// Closes a window of 50 elements, and shows it again from the cache.
void ReopenWindowOf50Elements(benchmark::State& state) {
    TestApp app;
    std::string buttons;
    for (int i = 0; i < 49; ++i)
        buttons += fmt::format(
            R"({}{{"rect": {{"size": [90, 60]}}, "components": [{{"$type": "Image"}}, {{"$type": "Button"}}]}})",
            i ? "," : "");
    app.Put(
        "BenchWindow.template",
        fmt::format(
            R"({{"name": "Menu", "rect": {{}}, "components": [{{"$type": "Image"}}, {{"$type": "BenchWindow"}}],
                             "children": [{}]}})",
            buttons));
    app.Put("manager.template",
            R"({"name": "Manager", "components": [{"$type": "WindowManager", "_canvas": "./Canvas"}],
        "children": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}]}]})");
    const auto original = The<Assets>().Load<Template>("manager");

    const auto container = std::make_shared<Container>("Bench");
    container->Bind<Container>().Instance(Ref<Container>(container));
    container->Bind<ResourceManagement::ResourceManager, ResourceManagement::IResourceManager>();
    container->BindInterfacesAndSelf<ResourceManagement::ResourceAccessTokenProvider>();
    container->Bind<ResourceManagement::ResourceAccessToken>().From([&](const Request& request) {
        return container->Resolve<ResourceManagement::ResourceAccessTokenProvider>()->GetToken(
            request.member);
    });
    container->Bind<UI::WindowManager>().OnCopyOf(original->Root());
    const auto manager = container->Resolve<UI::WindowManager>();
    const Task<> loading = manager->PreLoad<BenchWindow>();
    app.RunUntil([&] { return loading.IsDone(); });

    for (auto _ : state) {
        const auto window = manager->Open<BenchWindow>();
        window->ShowImmediate();
        Canvas::UpdateAll();
        window->CloseImmediate();
    }
    container->Close();
    app.Step();
}
BENCHMARK(ReopenWindowOf50Elements)->Unit(benchmark::kMicrosecond);

}  // namespace
