// What is said, and what flies, above all panels of the home scene.
#include "menus/home/MainPanel.h"
#include "framework/common/Text.h"
#include "framework/scene/ComponentExtension.h"

using engine::RectTransform;

namespace CoreGameBase::UI {

static const char* LockReasonText(LockReasonType type) {
    constexpr std::pair<LockReasonType, const char*> kTexts[]{
        {LockReasonType::NotEnoughMoney, "Not enough resources"},
        {LockReasonType::NotEnoughVehicleLevel, "Need Plane Level {0}"},
        {LockReasonType::NotEnoughPlayerLevel, "Need Player Level {0}"},
        {LockReasonType::NotEnoughItems, "Not enough items"},
        {LockReasonType::NotUnlocked, "Unit is not unlocked yet"},
        {LockReasonType::NotHired, "Unit is not recruited yet"},
        {LockReasonType::FullSlot, "Full Slot"},
        {LockReasonType::Existed, "Existed"}};
    for (auto [reason, text] : kTexts)
        if (reason == type) return text;
    return "";
}

// Made from its template when it is first needed.
template <class T>
T& MainPanel::OnTop(engine::Ref<T>& widget) {
    if (engine::Object* original = widget->GetObject(); original->IsTemplate())
        widget = Utilities::Common::ComponentExtension::CopyOf(&*widget, GetObject(), original->Name());
    widget->GetObject()->SetAsLastSibling();
    return *widget;
}

void MainPanel::ShowMessageTooltip(RectTransform* target, const ::UITooltips::Message& message) {
    OnTop(mUIWidgets).ShowSimpleMessage(target, message);
}

void MainPanel::ShowWarningTooltip(RectTransform* target, const ::UITooltips::Message& message) {
    OnTop(mUIWidgets).ShowWarning(target, message);
}

void MainPanel::ShowLockReasonMessage(RectTransform* target, const LockReason& reason) {
    std::string text = Utilities::Common::Format(LockReasonText(reason.lockReasonType), reason.requiredValue);
    ShowWarningTooltip(target, {text, {500, 100}});
}

::UITooltips::Board* MainPanel::ShowNotificationBoard(RectTransform* target, const std::string& text,
                                                      ::UITooltips::Alignment alignment, engine::Vec2 size) {
    return ShowNotificationBoard({.target = target, .message = text, .alignment = alignment, .size = size});
}

::UITooltips::Board* MainPanel::ShowNotificationBoard(const ::UITooltips::Notification& notification) {
    return OnTop(mUIWidgets).ShowNotificationBoard(notification);
}

void MainPanel::ShowOptionsToolTip(RectTransform* target, std::vector<::UITooltips::Option> options,
                                   float width, engine::Delegate<void()> onCancel) {
    OnTop(mUIWidgets).ShowOptions(target, std::move(options), width, std::move(onCancel));
}

void MainPanel::ShowTradeToolTip(RectTransform* target, const ::UITooltips::QuickTrade& trade) {
    OnTop(mUIWidgets).ShowTradeOption(target, trade);
}

void MainPanel::SpawnEffect(const RectTransform* from, const UIEffects::Info& info) {
    OnTop(mEffects).SpawnEffect(from, info, 1.2f);
}

void MainPanel::SpawnEffect(const RectTransform* from, const RewardInfo& reward) {
    OnTop(mEffects).SpawnEffectRandomNearByFrom(from, reward, 1);
}

}  // namespace CoreGameBase::UI
