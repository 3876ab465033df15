#include "framework/common/math/BigNumberAlpha.h"

#include <cmath>

namespace Utilities::Common {

BigNumberAlpha::BigNumberAlpha(float value, int power)
    : readableValue(std::isfinite(value) ? value : 0), pow(power) {
    if (readableValue == 0) pow = 0;
    while (std::abs(readableValue) > MAX_READ_VALUE) {
        readableValue /= 10;
        ++pow;
    }
    while (std::abs(readableValue) < MAX_READ_VALUE / 10 && pow > 0) {
        readableValue *= 10;
        --pow;
    }
    if (pow < 0) {
        readableValue *= std::pow(10.f, float(pow));
        pow = 0;
    }
    if (readableValue != 0) valueLength = int(std::floor(std::log10(std::abs(readableValue)))) + 1;
}

}  // namespace Utilities::Common
