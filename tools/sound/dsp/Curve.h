#pragma once

#include <initializer_list>
#include <vector>

// A value that moves through points in time: the pitch, loudness or colour of a sound. Between two points
// above zero it moves in equal ratios, as the ear hears pitch and loudness; to and from zero in a straight
// line.
class Curve {
public:
    struct Point {
        double time, value;
    };

    Curve(double constant) : mPoints{{0, constant}} {}
    Curve(std::initializer_list<Point> points) : mPoints(points) {}

    double At(double time) const;

private:
    std::vector<Point> mPoints;
};

// The loudness of a thing that was struck: at once there, gone after the given time.
Curve Fading(double seconds);

// Rises to full at `peak` and falls again until `seconds`.
Curve Swelling(double peak, double seconds);
