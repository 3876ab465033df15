#pragma once
#include <compare>
#include <string>

namespace Utilities::Common {

// A number that may grow beyond what a float holds: readableValue times ten to the power of pow, with at most
// MAX_READ_LENGTH digits before the point.
class BigNumberAlpha {
public:
    static constexpr int MAX_READ_LENGTH = 12;
    static constexpr float MAX_READ_VALUE = 999999999999.f;

    BigNumberAlpha(double value = 0, int power = 0);

    BigNumberAlpha operator-() const { return {-readableValue, pow}; }
    BigNumberAlpha operator+(const BigNumberAlpha& other) const;
    BigNumberAlpha operator-(const BigNumberAlpha& other) const { return *this + -other; }
    BigNumberAlpha operator*(const BigNumberAlpha& other) const;
    BigNumberAlpha operator/(const BigNumberAlpha& other) const;  // by 0 it gives 0
    std::partial_ordering operator<=>(const BigNumberAlpha& other) const {
        return (*this - other).readableValue <=> 0.f;
    }
    bool operator==(const BigNumberAlpha& other) const { return (*this <=> other) == 0; }

    std::string ToString() const;  // "950", "1.5E+15"

    float readableValue;
    int pow;
    int valueLength = 1;  // digits before the point
};

class BigNumberAlphaExtension {
public:
    static BigNumberAlpha ToBigNumber(float value) { return value; }
};

}  // namespace Utilities::Common
