#pragma once
#include <vector>

enum class TapticModel { heavy, medium, light, success, warning, error };

// Short feedback that is felt: VibrationManager::Vibrate(TapticModel::heavy). Nothing happens while the
// player has switched it off, or on a device that can't.
class VibrationManager {
public:
    struct Pulse {
        int milliseconds = 0;
        int amplitude = 0;  // from 1 to 255
        bool operator==(const Pulse&) const = default;
    };

    // Gives the pulses that the device is asked for, one after the other.
    static std::vector<Pulse> Vibrate(TapticModel model);
};
