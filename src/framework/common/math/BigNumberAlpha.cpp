/*
 * Keeps large numbers as a float times a power of ten; results of the operators pass through the
 * constructor, which normalises them.
 */
#include "framework/common/math/BigNumberAlpha.h"

#include <cmath>

#include "framework/common/Text.h"

namespace Utilities::Common {

BigNumberAlpha::BigNumberAlpha(double value, int power) : pow(power) {
    // A division by zero arrives as infinity or NaN and ends as 0.
    if (!std::isfinite(value)) value = 0;
    if (value == 0) pow = 0;
    while (std::abs(value) > MAX_READ_VALUE) {
        value /= 10;
        ++pow;
    }
    while (std::abs(value) < MAX_READ_VALUE / 10 && pow > 0) {
        value *= 10;
        --pow;
    }
    // A negative power is folded into the value, so 50 with power -1 becomes 5 with power 0.
    if (pow < 0) {
        value *= std::pow(10., pow);
        pow = 0;
    }
    readableValue = float(value);
    if (readableValue != 0) valueLength = int(std::floor(std::log10(std::abs(readableValue)))) + 1;
}

BigNumberAlpha BigNumberAlpha::operator+(const BigNumberAlpha& other) const {
    // The larger power goes left, so the other value is scaled down.
    if (pow < other.pow) return other + *this;
    return {readableValue + other.readableValue * std::pow(10., other.pow - pow), pow};
}
BigNumberAlpha BigNumberAlpha::operator*(const BigNumberAlpha& other) const {
    return {double(readableValue) * other.readableValue, pow + other.pow};
}
BigNumberAlpha BigNumberAlpha::operator/(const BigNumberAlpha& other) const {
    return {double(readableValue) / other.readableValue, pow - other.pow};
}

std::string BigNumberAlpha::ToString() const {
    if (pow == 0) return ToText(readableValue);
    // Leaves one digit before the point: 250 with power 4 reads "2.5E+6".
    int digits = valueLength - 1;
    return ToText(float(readableValue / std::pow(10., digits))) + "E+" + std::to_string(pow + digits);
}

}  // namespace Utilities::Common
