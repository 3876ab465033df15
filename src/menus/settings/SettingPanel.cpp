#include "menus/settings/SettingPanel.h"

#include "engine/app/Device.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/debug/DevSetting.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "services/server/ServerManager.h"

using CoreGameBase::UI::MainPanel;

REGISTER_COMPONENT(SettingPanel)

namespace {

struct SettingSwitch {
    engine::Ref<Utilities::Components::CustomToggleSlider> SettingPanel::*toggle;
    bool (GameConfigGroup::*read)() const;
    void (GameConfigGroup::*write)(bool);
};
constexpr SettingSwitch kSwitches[]{
    {&SettingPanel::mTogMusic, &GameConfigGroup::EnableMusic, &GameConfigGroup::SetEnableMusic},
    {&SettingPanel::mTogSFX, &GameConfigGroup::EnableSFX, &GameConfigGroup::SetEnableSFX},
    {&SettingPanel::mTogVibration, &GameConfigGroup::EnableVibration, &GameConfigGroup::SetEnableVibration},
    {&SettingPanel::mTogNotification, &GameConfigGroup::EnableNotification,
     &GameConfigGroup::SetEnableNotification}};

}  // namespace

void SettingPanel::OnStart() {
    for (const SettingSwitch& setting : kSwitches)
        (this->*setting.toggle)->changed.Add({this, [write = setting.write](bool on) {
                                                  (GameData::Instance()->GameConfigGroup()->*write)(on);
                                                  GameData::Instance()->SaveGame();
                                              }});
    mBtnPolicy->click.Add({this, &SettingPanel::OnBtnPolicy_Pressed});
    mBtnLicences->click.Add(&engine::Device::ShowLicences);
    mBtnGiftCode->click.Add({MainPanel::instance(), &MainPanel::ShowGiftCodePanel});
    Widgets::SetShown(mBtnDebugPanel, false);
}

void SettingPanel::Refresh() {
    const bool hasPolicy = !DevSetting::Instance().profile.policyUrl.empty(),
               hasLicences = engine::Device::HasLicences(), hasGiftCodes = ServerManager::HasServerUrl();
    Widgets::SetShown(mBtnPolicy, hasPolicy);
    Widgets::SetShown(mBtnLicences, hasLicences);
    Widgets::SetShown(mBtnGiftCode, hasGiftCodes);
    if (!hasPolicy && !hasLicences && !hasGiftCodes) {
        // The switches take the room of the buttons, as in ui/PopupFrame.
        mInset->sizeDelta.y = -112;
        mInset->anchoredPosition.y = -24;
    }
    for (const SettingSwitch& setting : kSwitches) {
        const auto& toggle = this->*setting.toggle;
        toggle->SetOnSilently((GameData::Instance()->GameConfigGroup()->*setting.read)());
        toggle->Refresh();
    }
}

void SettingPanel::OnBtnPolicy_Pressed() {
    const std::string& page = DevSetting::Instance().profile.policyUrl;
    if (!page.empty()) engine::Device::OpenUrl(page);
}
