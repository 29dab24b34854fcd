/*
 * Writes the loaded scenes and then the kept objects as indented text, walking each tree from
 * parent to child.
 */
#include "platform/objects/TreeText.h"

#include <cstdio>

#include <fmt/format.h>

#include "platform/base/Text.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

namespace platform {

static std::string Bracketed(const std::string& text, bool isOn) { return isOn ? text : "(" + text + ")"; }

static void Write(std::string& text, const SceneObject& object, size_t depth) {
    const Vector3 place = object.Place().LocalPosition();
    // The empty string is padded to twice the depth: Door at depth 1 and place (1.5, -2, 0) begins
    // with two spaces, then Door 1.5 -2 and a colon. z is left out.
    text += fmt::format("{:{}}{} {:.6g} {:.6g}:", "", depth * 2,
                        Bracketed(object.Name(), object.IsSwitchedOn()), place.x, place.y);
    for (const auto& listed : object.Components()) {
        // Through a reference typeid gives the class of the object itself, not Component.
        const Component& component = *listed;
        text += " " + Bracketed(std::string(SimpleName(TypeName(typeid(component)))), component.IsEnabled());
    }
    text += '\n';
    for (const auto& child : object.Children()) Write(text, *child, depth + 1);
}

std::string TreeText() {
    World& world = The<World>();
    std::string text;
    const auto write = [&](const Scene& scene) {
        text += scene.Name() + '\n';
        for (const auto& root : scene.Roots()) Write(text, *root, 1);
    };
    for (const auto& scene : world.Scenes()) write(*scene);
    write(world.KeptObjects());
    return text;
}

void PrintTree() { std::fputs(TreeText().c_str(), stderr); }

}  // namespace platform
