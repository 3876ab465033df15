#pragma once
#include "engine/ui/graphics/Text.h"

namespace CoreGameBase::UI {

// Writes the frame rate into a label, once a second. SystemPanel shows it when the developer's settings say
// so.
class DisplayFPS : public engine::Component {
public:
    FIELDS(DisplayFPS, showFps, txtFps)
    bool showFps = true;
    engine::Ref<engine::Text> txtFps;

    void Update() override;

private:
    int countFrame = 0;
    float timeEslap = 0;
};

}  // namespace CoreGameBase::UI
