#pragma once
#include "tools/debug/DebugPanel.h"
#include "tools/debug/DisplayFPS.h"

// The scene DebugTools: the debug panel on the player's real save, with the developer's switches, the
// benchmark and a sample of the debug drawing.
class DebugTools : public engine::Component {
public:
    FIELDS(DebugTools, panel, displayFPS, txtResult)
    engine::Ref<CoreGameBase::UI::DebugPanel> panel;
    engine::Ref<CoreGameBase::UI::DisplayFPS> displayFPS;
    engine::Ref<engine::Text> txtResult;

    void OnStart() override;

private:
    void AddSwitches();
    void ShowTime();
    void ShowLastEvents();
    void RunBenchmark();
    void DrawShapes();
};
