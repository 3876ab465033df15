/*
 * Translates a kind of feedback into pulses and plays them in a routine, while the caller gets the
 * same list at once.
 */
#include "services/device/VibrationManager.h"

#include "engine/app/Device.h"
#include "engine/time/Routine.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"

namespace {

using Pulses = std::vector<VibrationManager::Pulse>;

Pulses PatternOf(TapticModel model) {
    switch (model) {
        case TapticModel::heavy:
            return {{60, 200}};
        case TapticModel::medium:
            return {{40, 170}};
        case TapticModel::light:
            return {{20, 140}};
        case TapticModel::success:
            return {{20, 170}, {40, 140}};
        case TapticModel::warning:
            return {{60, 200}, {40, 170}};
        case TapticModel::error:
            return {{60, 200}, {20, 140}};
    }
    return {};
}

// Takes the pulses by value, because the routine goes on after Vibrate has returned.
engine::Routine Play(Pulses pulses) {
    for (const VibrationManager::Pulse& pulse : pulses) {
        engine::Device::Vibrate(float(pulse.amplitude) / 255, pulse.milliseconds);
        // Waits as long as the pulse lasts, so the next follows directly: success takes 20 + 40 =
        // 60 milliseconds.
        co_await engine::RealSeconds(float(pulse.milliseconds) / 1000);
    }
}

}  // namespace

Pulses VibrationManager::Vibrate(TapticModel model) {
    const GameData* game = GameData::Instance();
    // An empty result means that nothing was started.
    if (!game || !game->GameConfigGroup()->EnableVibration()) return {};
    Pulses pulses = PatternOf(model);
    engine::Routines::Start(Play(pulses));
    return pulses;
}
