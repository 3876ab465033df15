#pragma once
#include <functional>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "engine/data/Fields.h"

// Numbers that change over time.
namespace engine {

// Share of the way at a share of the time, both from 0 to 1; an ease may shoot past.
using Ease = float (*)(float);
namespace ease {
inline float Linear(float t) { return t; }
inline float QuadOut(float t) { return t * (2 - t); }
inline float CubicOut(float t) { return 1 - (1 - t) * (1 - t) * (1 - t); }
inline float QuintIn(float t) { return t * t * t * t * t; }
inline float ExpoIn(float t) { return t <= 0 ? 0 : t >= 1 ? 1 : std::exp2(10 * (t - 1)); }
}  // namespace ease

// A curve through authored points, flat at each of them.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        FIELDS(Key, time, value)
    };
    std::vector<Key> keys;
    FIELDS(Curve, keys)

    float At(float time) const;
};

class Tween {
public:
    struct Settings {
        float from = 0, to = 1, seconds = 1, delay = 0;
        bool unscaled = false;
        Ease ease = ease::QuadOut;
        std::function<void(float)> update;
        std::function<void()> complete;
        // Both callbacks are silent once it is destroyed.
        const Referable* owner = nullptr;
        int id = 0;  // for Cancel
    };
    // Gives a number for Cancel and Complete; `settings.id`, if it is not 0.
    static int Start(Settings settings);
    static void Cancel(int id);    // without completion
    static void Complete(int id);  // jumps to the end and completes
    static bool IsRunning(int id);
    // For the main loop.
    static void Advance();
    static void Clear();
};

}  // namespace engine
