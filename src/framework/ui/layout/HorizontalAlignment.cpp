/*
 * Lines up the active children of an object by writing their positions. Steps works out where each
 * of them stands and where it should go; Align puts them there at once, while AlignByTweener
 * starts a routine that slides them between the two and then reports. Inactive children take no
 * room in the row.
 */
#include "framework/ui/layout/HorizontalAlignment.h"

#include "engine/scene/RectTransform.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"

using engine::Object;
using engine::Tween;
using engine::Vec2;

namespace Utilities::Components {
namespace {

// Widgets count from their anchors.
Vec2 PlaceOf(const Object& child) {
    return child.Rect() ? child.Rect()->anchoredPosition : Vec2(child.LocalPosition());
}
void Put(Object& child, Vec2 place) {
    if (child.Rect())
        child.Rect()->anchoredPosition = place;
    else
        child.SetLocalPosition({place, child.LocalPosition().z});
}

}  // namespace

std::vector<HorizontalAlignment::Step> HorizontalAlignment::Steps() const {
    std::vector<Step> steps;
    for (const auto& child : GetObject()->Children())
        if (child->ActiveSelf()) steps.push_back({child.get(), PlaceOf(*child), {}});

    // The authored distance stays, so that a long row does not squeeze later short ones.
    float distance = cellDistance, length = std::abs(distance * float(steps.size()));
    // Five children at 100 count as 500, so a limit of 400 brings the distance down to 80. An
    // empty row has length 0 and does not get to the division.
    if (maxContainerWidth > 0 && length > maxContainerWidth) distance *= maxContainerWidth / length;
    float last = float(steps.size()) - 1;
    for (size_t i = 0; i < steps.size(); ++i) {
        float index = float(i);
        switch (alignmentType) {
            case Alignment::Left:
                steps[i].to = {distance * index, yOffset * index};
                break;
            case Alignment::Right:
                // With three children at 100 the last stands at 0 and the others at -200 and -100.
                steps[i].to = {distance * (index - last), yOffset * (index - last)};
                break;
            case Alignment::Center:
                // Three children at 100 stand at -100, 0 and 100 across; two stand at -50 and 50.
                steps[i].to = {distance * (index - last / 2), yOffset * (index + 1)};
                break;
        }
    }
    return steps;
}

void HorizontalAlignment::OnStart() {
    if (autoWhenStart) Align();
}

void HorizontalAlignment::Align() {
    for (const Step& step : Steps()) Put(*step.child, step.to);
}

void HorizontalAlignment::AlignByTweener(engine::Delegate<void()> onFinish) {
    StartRoutine(IE_Align(std::move(onFinish)));
}

engine::Routine HorizontalAlignment::IE_Align(engine::Delegate<void()> onFinish) {
    Tween::Cancel(mTweener);
    mTweener = Tween::Start({.seconds = tweenTime,
                             .ease = engine::ease::QuintIn,
                             .update =
                                 [steps = Steps()](float way) {
                                     // Starts and ends were fixed when the tween began, but a
                                     // child may have gone since.
                                     for (const Step& step : steps)
                                         if (step.child)
                                             Put(*step.child, engine::Lerp(step.from, step.to, way));
                                 },
                             .owner = this});
    // The wait, not the tween, decides when onFinish is called.
    co_await engine::Seconds(tweenTime);
    onFinish();
}

REGISTER_COMPONENT(HorizontalAlignment)
REGISTER_COMPONENT(HorizontalAlignmentUI)

}  // namespace Utilities::Components
