#include <gtest/gtest.h>

#include "platform/base/Maths.h"
#include "support/Printers.h"

TEST(QuaternionTest, AnglesComeBackFromZeroTo360) {
    const Vector3 cases[] = {{0, 0, 350}, {20, 40, 60}, {0, 180, 0}, {90, 30, 0}, {300, 10, 200}};
    for (const Vector3 angles : cases) {
        const Vector3 back = Quaternion::FromEuler(angles).Euler();
        EXPECT_NEAR(back.x, angles.x, 0.05) << angles.x;
        EXPECT_NEAR(back.y, angles.y, 0.05) << angles.y;
        EXPECT_NEAR(back.z, angles.z, 0.05) << angles.z;
    }
    EXPECT_EQ(Quaternion::Looking({}), Quaternion());
    EXPECT_EQ(Quaternion::Looking({0, 3, 0}) * Vector3(0, 0, 1), Vector3(0, 1, 0));
}

TEST(MatrixTest, ItsInverseHoldsNumbersAlsoWhereAnAxisIsFlat) {
    const Matrix flat = Matrix::Placing({1, 2, 3}, Quaternion::Flat(30), {2, -3, 0});
    EXPECT_EQ(flat.Inverse().Point(flat.Point({4, 5, 0})).XY(), Vector2(4, 5));
}

TEST(MathsTest, SmoothingArrivesAndNeverSwingsPast) {
    float velocity = 0, value = 0;
    for (int i = 0; i < 300; ++i) {
        value = SmoothDamp(value, 10, velocity, 0.3f, 1.0f / 60);
        ASSERT_LE(value, 10);
    }
    EXPECT_NEAR(value, 10, 0.01);
    EXPECT_EQ(MoveTowards(Vector2{0, 0}, Vector2{3, 4}, 10), Vector2(3, 4));
}

TEST(CurveTest, EasesInAndOutAndHoldsItsEnds) {
    const Curve curve = Curve::EaseInOut(0, 0, 1, 1);
    EXPECT_EQ(curve.At(-1), 0);
    EXPECT_LT(curve.At(0.1f), 0.05f);
    EXPECT_FLOAT_EQ(curve.At(0.5f), 0.5f);
    EXPECT_EQ(curve.At(2), 1);
}
