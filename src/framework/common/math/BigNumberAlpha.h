#pragma once

namespace Utilities::Common {

// A number that may grow beyond what a float holds: readableValue times ten to the power of pow, with at most
// MAX_READ_LENGTH digits before the point.
class BigNumberAlpha {
public:
    static constexpr int MAX_READ_LENGTH = 12;
    static constexpr float MAX_READ_VALUE = 999999999999.f;

    BigNumberAlpha(float value = 0, int power = 0);
    bool operator==(const BigNumberAlpha&) const = default;

    float readableValue;
    int pow;
    int valueLength = 1;  // digits before the point
};

class BigNumberAlphaExtension {
public:
    static BigNumberAlpha ToBigNumber(float value) { return value; }
};

}  // namespace Utilities::Common
