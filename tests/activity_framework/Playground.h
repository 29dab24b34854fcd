#pragma once

#include "support/TestApp.h"

// Opens a scene with these objects and what every activity has around its own: driver, camera, fingers.
// Things on the layer "Default" can be picked up.
inline void OpenPlayground(TestApp& app, const std::string& objects,
                           const std::string& driver = R"({"$type": "StaticActivity"})") {
    app.Put("WindowManager.template", R"({"components": [{"$type": "WindowManager"}]})");
    app.Put("playground.scene", R"({"objects": [
        {"name": "Playground", "components": [
            {"$type": "SceneContext"}, )" +
                                    driver + R"(,
            {"$type": "ActivityInstaller", "_windowManagerTemplate": "WindowManager", "_cameraController": "Camera",
             "_inputReader": "Fingers"},
            {"$type": "DragNDropInstaller", "_dragNDropController": "Fingers"}]},
        {"name": "Camera", "position": [0, 0, -10], "components": [
            {"$type": "Camera"}, {"$type": "Olm_Core.EnvCore.CameraControl.CameraController"}]},
        {"name": "Fingers", "components": [
            {"$type": "Olm_Core.EnvCore.Input.InputReader"},
            {"$type": "DragNDropController", "_interactionLayerMask": ["Default"]}]})" +
                                    (objects.empty() ? "" : ", ") + objects + "]}");
    app.Open("playground");
}
