#include "framework/common/math/MathHelper.h"

#include <cmath>

#include "engine/scene/Object.h"

namespace Utilities::Common {

engine::Vec3 MathHelper::DirOfYAngle(float degrees) {
    float angle = degrees * engine::kDegreesToRadians;
    return {std::sin(angle), 0, std::cos(angle)};
}

float MathHelper::Round(float value, int decimals) {
    float factor = std::pow(10.f, float(decimals));
    return std::nearbyint(value * factor) / factor;
}

engine::Vec2 MathExtension::Round(engine::Vec2 value, int decimals) {
    return {MathHelper::Round(value.x, decimals), MathHelper::Round(value.y, decimals)};
}
engine::Vec3 MathExtension::Round(engine::Vec3 value, int decimals) {
    return {MathHelper::Round(value.x, decimals), MathHelper::Round(value.y, decimals),
            MathHelper::Round(value.z, decimals)};
}

float MathExtension::ToPositiveAngle(float degrees) {
    return degrees < 0 ? degrees + 360 * std::ceil(-degrees / 360) : degrees;
}

engine::Vec3 MathExtension::ToPositiveAngle(engine::Vec3 degrees) {
    return {ToPositiveAngle(degrees.x), ToPositiveAngle(degrees.y), ToPositiveAngle(degrees.z)};
}

float MathExtension::DistanceTo(const engine::Object* from, engine::Vec3 to) {
    return DistanceTo(from->Position(), to);
}
float MathExtension::DistanceTo(const engine::Object* from, const engine::Component* to) {
    return DistanceTo(from->Position(), to->GetObject()->Position());
}

std::string MathExtension::ToBinary(int value, int bits) {
    std::string text;
    for (int bit = bits - 1; bit >= 0; --bit) {
        if (bit == 23 || bit == 15 || bit == 7) text += ' ';
        text += unsigned(value) >> bit & 1 ? '1' : '0';
    }
    return text;
}

}  // namespace Utilities::Common
