#pragma once
#include <string>

#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/ui/touch/TouchListener.h"
#include "units/effects/KeyedTimer.h"

// Marks where a dragged item will fall. It refuses until the finger has been over the road, and again when it
// is held beyond the road's edge for a while.
class TargetPosDrag : public engine::Component {
public:
    FIELDS(TargetPosDrag, figure, defautIdle, deniIdle, timeDeny)
    engine::Ref<engine::SkeletonRenderer> figure;
    std::string defautIdle, deniIdle;  // its loops: allowed and refused
    float timeDeny = 0.5f;
    bool isDeny = true;

    void OnStartDrag();
    void OnDrag(const engine::WidgetTouch& gesture);
    void OnDragEnd();
    void ActiveShowDeny();
    void ActiveShowApply();
    void CountDeny();

private:
    KeyedTimer ect;
};
