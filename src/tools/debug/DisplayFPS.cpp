/*
 * Counts frames until at least one second of unscaled time has passed, then writes their average
 * rate and starts over.
 */
#include "tools/debug/DisplayFPS.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

namespace CoreGameBase::UI {

REGISTER_COMPONENT(DisplayFPS)

void DisplayFPS::Update() {
    if (!showFps) return;
    ++countFrame;
    timeEslap += engine::Time::UnscaledDelta();
    if (timeEslap < 1) return;
    // Both counters are reset as they are read: 61 frames in 1.02 seconds give 59.8, shown as 60.
    float rate = float(std::exchange(countFrame, 0)) / std::exchange(timeEslap, 0.f);
    txtFps->text = "FPS: " + std::to_string(std::lrint(rate));
}

}  // namespace CoreGameBase::UI
