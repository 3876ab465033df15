#pragma once
#include <algorithm>
#include <cmath>

// The few shapes that everything in space is made of. World units, y up; angles in degrees,
// counter-clockwise.
namespace engine {

inline constexpr float kDegreesToRadians = 0.017453292f;
inline constexpr float kRadiansToDegrees = 57.29578f;

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float Dot(Vec2 o) const { return x * o.x + y * o.y; }
    constexpr float SquaredLength() const { return Dot(*this); }
    float Length() const { return std::sqrt(SquaredLength()); }
    // The unit vector of this direction; the zero vector stays zero.
    Vec2 Normalized() const {
        float length = Length();
        return length > 1e-5f ? *this / length : Vec2{};
    }
};

// A place in the world: z is the depth, larger is farther from the eye.
struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr operator Vec2() const { return {x, y}; }

    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    constexpr bool operator==(const Vec3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Rect {
    Vec2 min, max;

    static constexpr Rect Around(Vec2 center, Vec2 size) {
        return {center - size * 0.5f, center + size * 0.5f};
    }
    constexpr Vec2 Size() const { return max - min; }
    constexpr Vec2 Center() const { return (min + max) * 0.5f; }
    constexpr bool Contains(Vec2 p) const {
        return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y;
    }
    constexpr bool Overlaps(const Rect& o) const {
        return min.x <= o.max.x && max.x >= o.min.x && min.y <= o.max.y && max.y >= o.min.y;
    }
    // The smallest rectangle that holds both.
    constexpr Rect Joined(const Rect& o) const {
        return {{std::min(min.x, o.min.x), std::min(min.y, o.min.y)},
                {std::max(max.x, o.max.x), std::max(max.y, o.max.y)}};
    }
    constexpr bool operator==(const Rect&) const = default;
};

// Red, green, blue and opacity, each from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

constexpr float Lerp(float a, float b, float t) { return a + (b - a) * t; }
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }
constexpr Color Lerp(const Color& a, const Color& b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// A turn, scale and shift of the plane: (x, y) becomes (a x + c y + e, b x + d y + f).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;

    static Affine Place(Vec2 position, float degrees, Vec2 scale) {
        float s = degrees == 0 ? 0 : std::sin(degrees * kDegreesToRadians);
        float k = degrees == 0 ? 1 : std::cos(degrees * kDegreesToRadians);
        return {k * scale.x, s * scale.x, -s * scale.y, k * scale.y, position.x, position.y};
    }
    // First the right one, then this one.
    constexpr Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,     a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.e + c * o.f + e, b * o.e + d * o.f + f};
    }
    constexpr Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + e, b * p.x + d * p.y + f}; }
    constexpr Vec2 Direction(Vec2 p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
    constexpr float Determinant() const { return a * d - b * c; }
    // A flattened plane has no way back; it gives the identity.
    constexpr Affine Inverse() const {
        float det = Determinant();
        if (det == 0) return {};
        return {d / det, -b / det, -c / det, a / det, (c * f - d * e) / det, (b * e - a * f) / det};
    }
    constexpr bool operator==(const Affine&) const = default;
};

// The upright rectangle round a placed one.
constexpr Rect BoundsOf(const Affine& place, const Rect& area) {
    Vec2 first = place * area.min;
    Rect bounds{first, first};
    for (Vec2 corner : {Vec2{area.max.x, area.min.y}, area.max, Vec2{area.min.x, area.max.y}}) {
        Vec2 p = place * corner;
        bounds = bounds.Joined({p, p});
    }
    return bounds;
}

}  // namespace engine
