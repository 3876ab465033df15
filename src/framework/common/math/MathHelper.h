#pragma once
#include <string>

#include "engine/base/Math.h"

namespace engine {
class Component;
class Object;
}  // namespace engine

namespace Utilities::Common {

class MathHelper {
public:
    // The direction of a turn about the upright axis: (sin, 0, cos).
    static engine::Vec3 DirOfYAngle(float degrees);
    // Halves go to the even neighbour.
    static float Round(float value, int decimals);
};

class MathExtension {
public:
    static constexpr int Sign(int value) { return (value > 0) - (value < 0); }
    static constexpr float Sign(float value) { return float((value > 0) - (value < 0)); }
    static engine::Vec2 Round(engine::Vec2 value, int decimals);
    static engine::Vec3 Round(engine::Vec3 value, int decimals);
    // Whole turns are added to a negative angle; one above 360 stays.
    static float ToPositiveAngle(float degrees);
    static engine::Vec3 ToPositiveAngle(engine::Vec3 degrees);
    static float DistanceTo(engine::Vec3 from, engine::Vec3 to) { return (to - from).Length(); }
    static float DistanceTo(const engine::Object* from, engine::Vec3 to);
    static float DistanceTo(const engine::Object* from, const engine::Component* to);
    // Binary digits, highest first, with a blank before each of the three lower bytes.
    static std::string ToBinary(int value, int bits);
};

}  // namespace Utilities::Common
