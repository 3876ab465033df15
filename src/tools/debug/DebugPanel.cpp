/*
 * Builds a developer's panel at run time by copying two templates, a button and a toggle, into
 * their containers. OnStart hides the templates themselves; the copies are switched on one by one
 * as callers ask for them. Apart from that it turns a typed number into a hero reward and keeps a
 * text about sent events in the preferences.
 */
#include "tools/debug/DebugPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/storage/Preferences.h"
#include "framework/common/Text.h"
#include "framework/common/math/ColorHelper.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"

namespace CoreGameBase::UI {

REGISTER_COMPONENT(DebugPanel)

namespace {

constexpr const char* kEventsSentKey = "Events_Sent";

// The copy is activated by hand because the template may already be hidden by OnStart. Callers may
// thus add controls before or after the panel has started.
template <class T>
T* ShownCopy(const T& original, engine::Object* parent, const std::string& name) {
    engine::Object* copy = original.GetObject()->Copy(parent, name);
    copy->SetActive(true);
    return copy->GetComponent<T>();
}

}  // namespace

void DebugPanel::OnStart() {
    mToggle->GetObject()->SetActive(false);
    mButton->GetObject()->SetActive(false);
    mBtnUnlockHero->click.Add({this, &DebugPanel::OnBtnUnlockHero_Pressed});
}

void DebugPanel::OnBtnUnlockHero_Pressed() {
    // Text that does not parse as a number gives no id, and the press then does nothing.
    if (auto id = Utilities::Common::ParseInt(mTxtIdHeroToUnlock->GetText()))
        LogicAPI::ClaimReward(RewardInfo(IDs::REWARD_TYPE_UNLOCK_CHARACTER, *id, 1));
}

DebugPanel::Button* DebugPanel::CreateButton(const std::string& name, engine::Color pButtonColor,
                                             engine::Delegate<void()> pDoSomething) {
    Button* button = ShownCopy(*mButton, mButtonContainer, name);
    button->click.Add(std::move(pDoSomething));
    button->img()->color = pButtonColor;
    button->labelTMP()->text = name;
    // The label takes the inverse of the button's colour, to stand out from it.
    button->labelTMP()->color = Utilities::Common::ColorExtension::Invert(pButtonColor);
    return button;
}

engine::Toggle* DebugPanel::CreateToggle(const std::string& name, engine::Delegate<void(bool)> pDoSomething,
                                         bool pDefault) {
    engine::Toggle* toggle = ShownCopy(*mToggle, mToggleContainer, name);
    // Added before SetOn below; in the other order the listener would miss a default that differs
    // from the template's state.
    toggle->changed.Add(std::move(pDoSomething));
    toggle->GetObject()->GetComponentInChildren<engine::Text>(true)->text = name;
    toggle->SetOn(pDefault);
    return toggle;
}

std::string DebugPanel::EventsSent() { return engine::Preferences::GetText(kEventsSentKey); }
void DebugPanel::SetEventsSent(const std::string& value) {
    engine::Preferences::SetText(kEventsSentKey, value);
}

}  // namespace CoreGameBase::UI
