#pragma once
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "model/ConfigGP.h"

// Gems for a video, a few times in each period.
namespace GemVideo {

inline constexpr int kGems = ConfigGP::GEM_GET_MAIN_MENU_ADS;

std::string WaitText();  // how long it is until the next one; empty when one can be watched
// The button says why when there is none.
void Watch(const engine::Component* button, engine::Delegate<void()> onGranted);

}  // namespace GemVideo
