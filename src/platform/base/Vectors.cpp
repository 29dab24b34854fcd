/*
 * Carries out the vector, rotation and matrix operations that are too long for the header, in part
 * through glm. The conversions at the top are the one place where the two orders of quaternion
 * components meet. Input without a direction, such as a zero axis, yields a zero vector or the
 * identity instead of a division by zero, and callers here test for that result. Euler undoes
 * FromEuler, so the two have to keep the same order of axes.
 */
#include "platform/base/Vectors.h"

#include <algorithm>

#include <glm/glm.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtc/type_ptr.hpp>

#include "platform/base/Maths.h"

namespace platform {

static glm::vec3 ToGlm(Vector3 v) { return {v.x, v.y, v.z}; }
// The constructor of glm takes w first, while our own fields put it last.
static glm::quat ToGlm(const Quaternion& q) { return {q.w, q.x, q.y, q.z}; }
static Vector3 FromGlm(const glm::vec3& v) { return {v.x, v.y, v.z}; }
static Quaternion FromGlm(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }

Vector2 Vector2::Normalised() const {
    const float length = Length();
    // Below this length the division would blow up rounding errors or give no number at all.
    return length > 1e-12f ? *this / length : Vector2();
}

Vector3 Vector3::Normalised() const {
    const float length = Length();
    return length > 1e-12f ? *this / length : Vector3();
}

Box Box::Around(const Box& other) const {
    const Vector3 a = Min(), b = other.Min(), c = Max(), d = other.Max();
    return Between({std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)},
                   {std::max(c.x, d.x), std::max(c.y, d.y), std::max(c.z, d.z)});
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    // The rightmost factor acts first. Euler below is derived from this very order.
    return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::About(Vector3 axis, float degrees) {
    const Vector3 unit = axis.Normalised();
    if (unit.SquaredLength() == 0) return {};
    return FromGlm(glm::angleAxis(ToRadians(degrees), ToGlm(unit)));
}

Quaternion Quaternion::Looking(Vector3 forward, Vector3 up) {
    const Vector3 ahead = forward.Normalised();
    if (ahead.SquaredLength() == 0) return {};
    Vector3 right = Cross(up, ahead).Normalised();
    // `up` is zero or parallel to the view, so another axis must give the right-hand side; looking
    // along z itself leaves x.
    if (right.SquaredLength() == 0) right = Cross(Vector3(0, 0, 1), ahead).Normalised();
    if (right.SquaredLength() == 0) right = {1, 0, 0};
    // The columns are where x, y and z end up, so z turns into `forward`. `ahead` and `right` are
    // perpendicular unit vectors, which makes their cross product one too.
    return FromGlm(glm::quat_cast(glm::mat3(ToGlm(right), ToGlm(Cross(ahead, right)), ToGlm(ahead))));
}

Vector3 Quaternion::Euler() const {
    // Rounding can push the sine just past 1, where asin would give no number. The formulas expect
    // a quaternion of unit length.
    const float sine = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
    Vector3 angles(std::asin(sine), 0, 0);
    if (std::abs(sine) > 0.99999f) {
        // Looking straight up or down: y and z turn about the same axis, and y takes it all.
        angles.y = std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z));
    } else {
        angles.y = std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y));
        angles.z = std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z));
    }
    const auto turn = [](float radians) {
        const float degrees = Repeat(ToDegrees(radians), 360);
        // An angle a hair below zero wraps to almost 360 and is given as 0. The arcsine yields -90
        // to 90, so a tilt of -30 comes out as 330, and FromEuler({100, 0, 0}) comes back as the
        // equal rotation {80, 180, 180}.
        return degrees > 359.9999f ? 0 : degrees;
    };
    return {turn(angles.x), turn(angles.y), turn(angles.z)};
}

Quaternion Quaternion::Normalised() const {
    const float length = std::sqrt(x * x + y * y + z * z + w * w);
    return length > 1e-12f ? Quaternion{x / length, y / length, z / length, w / length} : Quaternion();
}

Quaternion operator*(const Quaternion& a, const Quaternion& b) { return FromGlm(ToGlm(a) * ToGlm(b)); }
Vector3 operator*(const Quaternion& rotation, Vector3 v) { return FromGlm(ToGlm(rotation) * ToGlm(v)); }

bool operator==(const Quaternion& a, const Quaternion& b) {
    // Negating all four components leaves the rotation as it is, hence the absolute value. For
    // unit quaternions the tolerance is about 0.16 degrees.
    return std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w) > 1 - 1e-6f;
}

Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t) {
    // `t` is held between 0 and 1, so nothing turns past either end.
    return FromGlm(glm::slerp(ToGlm(a), ToGlm(b), std::clamp(t, 0.0f, 1.0f)));
}

Matrix Matrix::Placing(Vector3 position, const Quaternion& rotation, Vector3 scale) {
    // The columns are the scaled axes after turning: a point is scaled first, then turned, then
    // moved.
    const Vector3 x = rotation * Vector3(scale.x, 0, 0);
    const Vector3 y = rotation * Vector3(0, scale.y, 0);
    const Vector3 z = rotation * Vector3(0, 0, scale.z);
    return {{{x.x, x.y, x.z, 0},
             {y.x, y.y, y.z, 0},
             {z.x, z.y, z.z, 0},
             {position.x, position.y, position.z, 1}}};
}

Vector3 Matrix::Point(Vector3 p) const { return Direction(p) + Column(3); }
Vector3 Matrix::Direction(Vector3 d) const { return Column(0) * d.x + Column(1) * d.y + Column(2) * d.z; }

Matrix Matrix::Inverse() const {
    glm::mat4 matrix = glm::make_mat4(&m[0][0]);
    for (int i = 0; i < 3; ++i)
        if (Column(i).SquaredLength() < 1e-20f) {
            // A direction that the other two do not have already.
            Vector3 free = Cross(Column((i + 1) % 3), Column((i + 2) % 3)).Normalised();
            // The other two are parallel or squeezed as well, so the axis stands in for itself.
            // Scaling by (2, 3, 0) is inverted as (2, 3, 1), which gives 1/2, 1/3 and 1.
            if (free.SquaredLength() == 0) free = {float(i == 0), float(i == 1), float(i == 2)};
            matrix[i] = glm::vec4(ToGlm(free), 0);
        }
    // Three long columns can still lie in one plane; then the identity is returned.
    if (std::abs(glm::determinant(matrix)) < 1e-30f) return {};
    const glm::mat4 inverse = glm::inverse(matrix);
    Matrix result;
    std::copy_n(glm::value_ptr(inverse), 16, &result.m[0][0]);
    return result;
}

Matrix operator*(const Matrix& a, const Matrix& b) {
    Matrix product;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            // Acts on a point as `b` first and `a` second.
            for (int i = 0; i < 4; ++i) sum += a.m[i][row] * b.m[column][i];
            product.m[column][row] = sum;
        }
    return product;
}

}  // namespace platform
