/*
 * The geometry types of the platform: vectors, rectangles, boxes, rotations and matrices, all
 * plain values without shared state. Simple arithmetic is inline and mostly constexpr, while the
 * longer operations lie in the source file. Quaternion and Matrix share one convention: in a
 * product the right-hand factor acts first. Most types list their fields for Boost.Describe, so
 * that other code can go through them by name. Equality differs by type: some compare with a
 * tolerance, others exactly.
 */
#pragma once

#include <cmath>
#include <cstdint>

#include "platform/base/Describe.h"

namespace platform {

// Vectors count as equal when they lie less than 0.00001 apart.
constexpr float sameSquaredDistance = 1e-10f;

// Stays an aggregate, so it can be written as {x, y}, which the operators below make use of.
struct Vector2 {
    float x = 0;
    float y = 0;

    Vector2& operator+=(Vector2 b) { return *this = {x + b.x, y + b.y}; }
    Vector2& operator-=(Vector2 b) { return *this = {x - b.x, y - b.y}; }
    Vector2& operator*=(float factor) { return *this = {x * factor, y * factor}; }

    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
    // Multiplies component by component, as for scaling each axis by itself; Dot gives the scalar
    // product.
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend constexpr Vector2 operator*(float factor, Vector2 a) { return a * factor; }
    // No check for zero: the result is then infinite or not a number, so Normalised looks at the
    // length first.
    friend constexpr Vector2 operator/(Vector2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }

    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vector2 Normalised() const;  // zero stays zero

    // Nearness does not carry over: 0 equals 0.000006 and that equals 0.000012, yet 0 and 0.000012
    // differ. This makes the type unfit as a key that is hashed by its exact numbers.
    friend constexpr bool operator==(Vector2 a, Vector2 b) {
        return (a - b).SquaredLength() < sameSquaredDistance;
    }

    // The lists are bases, then public, protected and private members. A new field must be added
    // here too, or code that works through the description will not see it.
    BOOST_DESCRIBE_CLASS(Vector2, (), (x, y), (), ())
};

// Whole numbers, so equality is exact here.
struct Vector2Int {
    int x = 0;
    int y = 0;

    friend constexpr bool operator==(Vector2Int, Vector2Int) = default;

    BOOST_DESCRIBE_CLASS(Vector2Int, (), (x, y), (), ())
};

struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit on purpose of use: a Vector2 can be passed wherever a Vector3 is taken, and
    // lies at z = 0 then.
    constexpr Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr Vector2 XY() const { return {x, y}; }

    Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    Vector3& operator-=(Vector3 b) { return *this = *this - b; }
    Vector3& operator*=(float factor) { return *this = *this * factor; }

    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
    friend constexpr Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend constexpr Vector3 operator*(Vector3 a, float factor) {
        return {a.x * factor, a.y * factor, a.z * factor};
    }
    friend constexpr Vector3 operator*(float factor, Vector3 a) { return a * factor; }
    friend constexpr Vector3 operator/(Vector3 a, float d) { return {a.x / d, a.y / d, a.z / d}; }

    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vector3 Normalised() const;  // zero stays zero

    // The same tolerance as for Vector2, over all three axes.
    friend constexpr bool operator==(Vector3 a, Vector3 b) {
        return (a - b).SquaredLength() < sameSquaredDistance;
    }

    BOOST_DESCRIBE_CLASS(Vector3, (), (x, y, z), (), ())
};

struct Vector4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    friend constexpr bool operator==(const Vector4&, const Vector4&) = default;

    BOOST_DESCRIBE_CLASS(Vector4, (), (x, y, z, w), (), ())
};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The z that the 3D product would have: positive when `b` lies counter-clockwise of `a`. (1, 0)
// and (0, 1) give 1, swapped they give -1.
constexpr float Cross(Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; }
// Zero for parallel vectors, which Quaternion::Looking and Matrix::Inverse use as their test.
// Swapping the two flips the sign.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }

// From one axis-parallel corner to the other; the lower edges belong to it, the upper ones do not.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    // Expects min to be the lower corner: (1, 2) and (4, 6) give width 3 and height 4. Swapped
    // corners give negative sizes, and such a rectangle contains no point.
    static constexpr Rect Between(Vector2 min, Vector2 max) {
        return {min.x, min.y, max.x - min.x, max.y - min.y};
    }

    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {x + width, y + height}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Centre() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vector2 p) const {
        // With the upper edges left out, a point on the border of two neighbours belongs to one of
        // them: x = 1 is in 1 to 2, not in 0 to 1.
        return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height;
    }
    constexpr bool Overlaps(const Rect& other) const {
        // Strict comparisons, so rectangles that merely touch do not overlap.
        return x < other.x + other.width && other.x < x + width && y < other.y + other.height &&
               other.y < y + height;
    }

    // Compares the floats exactly, unlike the vectors.
    friend constexpr bool operator==(const Rect&, const Rect&) = default;

    BOOST_DESCRIBE_CLASS(Rect, (), (x, y, width, height), (), ())
};

// An axis-parallel box, by its centre and its half size.
struct Box {
    Vector3 centre;
    // Half the size, measured from the centre to each side.
    Vector3 extents;

    // Corners (0, 0, 0) and (4, 2, 6) give the centre (2, 1, 3) and the same extents.
    static constexpr Box Between(Vector3 min, Vector3 max) { return {(min + max) / 2, (max - min) / 2}; }

    constexpr Vector3 Min() const { return centre - extents; }
    constexpr Vector3 Max() const { return centre + extents; }
    constexpr Vector3 Size() const { return extents * 2; }
    Box Around(const Box& other) const;  // the smallest one that holds both

    // Goes through the equality of Vector3 and so has its tolerance.
    friend constexpr bool operator==(const Box&, const Box&) = default;

    BOOST_DESCRIBE_CLASS(Box, (), (centre, extents), (), ())
};

// A rotation. Angles are degrees everywhere; positive ones turn to the left about z.
struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    // With w = 1 a default quaternion turns nothing; functions that return {} rely on it.
    float w = 1;

    static Quaternion FromEuler(Vector3 degrees);  // about z first, then x, then y
    static Quaternion About(Vector3 axis, float degrees);
    // The turn within the plane of x and y, as 2D content needs it.
    static Quaternion Flat(float degrees) { return About({0, 0, 1}, degrees); }

    // Looks along `forward`; safe when the directions are zero or parallel.
    static Quaternion Looking(Vector3 forward, Vector3 up = {0, 1, 0});

    Vector3 Euler() const;  // each 0 to 360
    // The conjugate, which is the inverse only at unit length. Call Normalised first on one that
    // has drifted.
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalised() const;

    // `b` turns first, then `a`.
    friend Quaternion operator*(const Quaternion& a, const Quaternion& b);
    friend Vector3 operator*(const Quaternion& rotation, Vector3 v);

    // The same rotation, whichever of its two signs it has.
    friend bool operator==(const Quaternion& a, const Quaternion& b);

    BOOST_DESCRIBE_CLASS(Quaternion, (), (x, y, z, w), (), ())
};

// From `a` at 0 to `b` at 1; `t` outside that range is clamped.
Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);

// Four columns, as the graphics card reads them.
struct Matrix {
    // The first index is the column, the second the row. The translation lies in m[3], and a
    // default matrix is the identity.
    float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    static Matrix Placing(Vector3 position, const Quaternion& rotation, Vector3 scale);
    static Matrix Translation(Vector3 by) { return Placing(by, {}, {1, 1, 1}); }
    static Matrix Scaling(Vector3 by) { return Placing({}, {}, by); }

    Vector3 Point(Vector3 p) const;      // with the translation
    Vector3 Direction(Vector3 d) const;  // without
    // Leaves out the fourth row, so Point and Direction do no perspective division.
    Vector3 Column(int i) const { return {m[i][0], m[i][1], m[i][2]}; }

    // Axes that the matrix squeezes to nothing count as left alone, so that no inverse holds anything but
    // numbers.
    Matrix Inverse() const;

    friend Matrix operator*(const Matrix& a, const Matrix& b);
    // Exact in all sixteen numbers, so results that differ by rounding count as different.
    friend bool operator==(const Matrix&, const Matrix&) = default;
};

}  // namespace platform
