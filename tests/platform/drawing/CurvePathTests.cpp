#include <gtest/gtest.h>

#include "platform/base/Maths.h"
#include "platform/drawing/CurvePath.h"
#include "platform/objects/World.h"
#include "support/Printers.h"
#include "support/TestApp.h"

TEST(CurvePathTest, TellsLengthPointsAndCornersInTheWorld) {
    TestApp app;
    const Ref<SceneObject> stroke = app.World().Make("Stroke", {.position = Vector3(10, 0, 2)});
    const Ref<CurvePath> path = stroke->AddComponent<CurvePath>();
    EXPECT_EQ(path->Length(), 0);
    EXPECT_EQ(path->PointAt(1), Vector3(10, 0, 2));

    path->SetNodes({{.place = {0, 0}}, {.place = {3, 0}}, {.place = {3, 4}}});
    EXPECT_FLOAT_EQ(path->Length(), 7);
    EXPECT_EQ(path->Corners().size(), 3u);
    EXPECT_EQ(path->PointAt(5), Vector3(13, 2, 2));
    EXPECT_EQ(path->PointAt(8), Vector3(11, 0, 2));  // on from the start

    stroke->Place().SetLocalScale({2, 2, 1});
    EXPECT_FLOAT_EQ(path->Length(), 14);
    EXPECT_EQ(path->Corners()[2], Vector3(16, 8, 2));
}

TEST(CurvePathTest, BendsCloseToACircle) {
    TestApp app;
    const Ref<CurvePath> path = app.World().Make("Quarter")->AddComponent<CurvePath>();
    path->SetNodes({{.place = {2, 0}, .out = {0, 1.1046f}}, {.place = {0, 2}, .in = {1.1046f, 0}}});
    EXPECT_NEAR(path->Length(), ToRadians(180), 0.01f);
    for (const Vector3 corner : path->Corners()) EXPECT_NEAR(corner.Length(), 2, 0.005f);
}
