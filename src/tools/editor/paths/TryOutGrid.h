#pragma once
#include "engine/ui/controls/Button.h"

// Shows the author of a try-out on which cells the units walk: a button in the battle, and the grid that it
// switches. Other battles have neither.
class TryOutGrid : public engine::Component {
public:
    FIELDS(TryOutGrid, btnGrid, overlay)
    engine::Ref<engine::Button> btnGrid;
    engine::Ref<engine::Object> overlay;

    void OnCreate() override;

private:
    void Switch() { overlay->SetActive(!overlay->ActiveSelf()); }
};
