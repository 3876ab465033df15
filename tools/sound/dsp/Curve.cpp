/*
 * Reads a value off a chain of points in rising order of time, blending between the two around the
 * moment and holding the end values outside them.
 */
#include "Curve.h"

#include <algorithm>
#include <cmath>

double Curve::At(double time) const {
    const auto next =
        std::find_if(mPoints.begin(), mPoints.end(), [&](const Point& point) { return point.time > time; });
    if (next == mPoints.begin()) {
        return next->value;
    }
    const Point& from = *(next - 1);
    if (next == mPoints.end()) {
        return from.value;
    }
    const double share = (time - from.time) / (next->time - from.time);
    if (from.value > 0 && next->value > 0) {
        // Halfway from 100 to 400 this gives 200, not 250. A zero at either end has no such ratio,
        // hence the straight line below.
        return from.value * std::pow(next->value / from.value, share);
    }
    return from.value + (next->value - from.value) * share;
}

Curve Fading(double seconds) { return {{0, 0}, {0.0007, 1}, {seconds, 0.001}}; }

Curve Swelling(double peak, double seconds) { return {{0, 0.12}, {peak, 1}, {seconds, 0.002}}; }
