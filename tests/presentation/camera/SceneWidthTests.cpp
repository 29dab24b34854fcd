#include <gtest/gtest.h>

#include "platform/drawing/Camera.h"
#include "support/Printers.h"
#include "support/TestApp.h"

TEST(SceneWidthTest, ANarrowScreenShowsTheWholeSceneAndMoreSky) {
    for (const auto& [screen, halfHeight] : {std::pair(Vector2Int(1600, 800), 5.0f), {{1000, 1000}, 8}}) {
        TestApp app({.screenSize = screen});
        app.Put("view.template", R"({"components": [{"$type": "Camera"}, {"$type": "SceneWidth"}]})");
        const Ref<SceneObject> view = app.Copy("view");
        EXPECT_EQ(view->Find<Camera>()->OrthographicSize(), halfHeight);
        EXPECT_EQ(view->Place().Position().y, halfHeight - 5);
    }
}
