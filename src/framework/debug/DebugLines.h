#pragma once
#include <vector>

#include "engine/draw/Drawable.h"

namespace Utilities::Common {

// Shows the lines of DebugDraw above all else in the world, as the camera sees them: without their depth.
class DebugLines : public engine::Drawable {
public:
    FIELDS_WITH_BASE(DebugLines, Drawable)
    struct Line {
        engine::Vec3 start, end;
        engine::Color color;
        int64_t frame = 0;  // in which it was added, and is shown in any case
        double until = 0;   // in scaled time
    };

    static DebugLines& Instance();  // made at the first use, and kept across scenes
    void Add(engine::Vec3 start, engine::Vec3 end, engine::Color color, float duration);
    const std::vector<Line>& Lines() const { return mLines; }

    void LateUpdate() override;
    void Draw(engine::Painter& painter) override;
    engine::Rect WorldBounds() const override;

private:
    std::vector<Line> mLines;
};

}  // namespace Utilities::Common
