#pragma once
#include <array>

#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"
#include "engine/time/Routine.h"

namespace Utilities::Components {

// What lines its children up when it is told to.
class MyAlignment : public engine::Component {
public:
    FIELDS(MyAlignment)
    virtual void Initialize() {}
    virtual void Align() {}
    virtual void AlignByTweener(engine::Delegate<void()> /*onFinish*/) {}
};

// Its active children in a row, each at the same distance from the one before it, at once or sliding there.
class HorizontalAlignment : public MyAlignment {
public:
    enum class Alignment { Left, Right, Center };

    FIELDS(HorizontalAlignment, maxContainerWidth, alignmentType, cellDistance, tweenTime, autoWhenStart,
           yOffset)
    float maxContainerWidth = 0;  // a longer row moves closer together; 0 is no limit
    Alignment alignmentType = Alignment::Left;
    float cellDistance = 0;
    float tweenTime = 0.25f;
    bool autoWhenStart = false;
    float yOffset = 0;  // each child stands that much above the one before it

    void Align() override;
    void AlignByTweener(engine::Delegate<void()> onFinish = {}) override;
    void OnStart() override;

private:
    struct Step {
        engine::Ref<engine::Object> child;
        engine::Vec2 from, to;
    };
    std::vector<Step> Steps() const;
    engine::Routine IE_Align(engine::Delegate<void()> onFinish);

    int mTweener = 0;
};

// The same for widgets.
class HorizontalAlignmentUI : public HorizontalAlignment {
public:
    FIELDS_WITH_BASE(HorizontalAlignmentUI, HorizontalAlignment)
};

constexpr auto EnumNames(HorizontalAlignment::Alignment) { return std::array{"left", "right", "center"}; }

}  // namespace Utilities::Components
