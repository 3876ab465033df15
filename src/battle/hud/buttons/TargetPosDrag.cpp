/*
 * Moves the drop marker with the finger and decides whether an item may fall there. OnStartDrag
 * shows it refusing, OnDrag updates it, and OnDragEnd hides it while isDeny keeps the last verdict
 * for the caller. Entering the zone allows at once, but leaving it refuses only after timeDeny.
 */
#include "battle/hud/buttons/TargetPosDrag.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "model/ConfigGP.h"

namespace {

constexpr engine::Rect kDropZone{{ConfigGP::xMinDrag, ConfigGP::yMinDrag},
                                 {ConfigGP::xMaxDrag, ConfigGP::yMaxDrag}};
constexpr engine::Vec2 kBesideFinger{-1, 0.4f};  // which would hide it
constexpr float kFrontRow = ConfigGP::yMinMap;

}  // namespace

void TargetPosDrag::OnStartDrag() {
    if (!MainGamePlay::TakesOrders()) return;
    GetObject()->SetPosition({Config::xStartTargetPos, kFrontRow, GetObject()->Position().z});
    GetObject()->SetActive(true);
    ActiveShowDeny();
}

void TargetPosDrag::OnDrag(const engine::WidgetTouch& gesture) {
    if (!MainGamePlay::TakesOrders()) return;
    engine::Vec2 wanted = kBesideFinger + MainGamePlay::Instance->GetMouseWorldPosition(gesture.pixels);
    GetObject()->SetPosition({std::clamp(wanted.x, kDropZone.min.x, kDropZone.max.x),
                              std::clamp(wanted.y, kDropZone.min.y, kDropZone.max.y)});
    // Judges the point before clamping, since the marker itself is held at the zone's edge.
    kDropZone.Contains(wanted) ? ActiveShowApply() : CountDeny();
}

void TargetPosDrag::OnDragEnd() {
    ect.Stop();
    GetObject()->SetActive(false);
}

void TargetPosDrag::CountDeny() {
    // A running timer is not restarted, or a finger moving about outside would put off the refusal
    // indefinitely.
    if (!isDeny && !ect.IsRunning()) ect.Start(timeDeny, {this, &TargetPosDrag::ActiveShowDeny});
}

void TargetPosDrag::ActiveShowDeny() {
    isDeny = true;
    figure->Player().Set(0, deniIdle, true);
}

void TargetPosDrag::ActiveShowApply() {
    ect.Stop();
    if (std::exchange(isDeny, false)) figure->Player().Set(0, defautIdle, true);
}

REGISTER_COMPONENT(TargetPosDrag)
