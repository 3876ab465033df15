#include "menus/gifts/SafePopup.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/gifts/SafeData.h"
#include "services/cloud/CloudInfo.h"

using Utilities::Common::Format;
using Utilities::Components::JustButton;
using Widgets::SetShown;

REGISTER_COMPONENT(ItemExploreUI)
REGISTER_COMPONENT(SafePopup)

static SafeData& Safes() { return *GameData::Instance()->SafeData(); }

void ItemExploreUI::OnStart() {
    btnUnlock->click.Add({this, &ItemExploreUI::BtnUnlock_OnClick});
    btnClaim->click.Add({this, &ItemExploreUI::BtnClaim_OnClick});
    btnClaimAdsX3->click.Add({this, &ItemExploreUI::BtnClaimAdsX3_OnClick});
}

void ItemExploreUI::SetInfo(int safe) {
    idSafe = safe;
    RefreshInfo();
}

void ItemExploreUI::RefreshInfo() {
    bool unlocked = Safes().Unlock(idSafe), full = Safes().CanClaimSafe(idSafe);
    SetShown(objUnlock, unlocked);
    SetShown(objLock, !unlocked);
    SetShown(btnUnlock, Safes().CanUnlockSafe(idSafe));
    SetShown(objCondition, !Safes().CanUnlockSafe(idSafe));
    SetShown(btnClaim, full);
    SetShown(btnClaimAdsX3, full);
    SetShown(txtCountTime, !full);
    SetShown(imgProgress->GetObject()->Parent(), !full);
    Widgets::ShowVideoPrice(objIconVideo, objTextFree);
    model->Player().Set(0, full ? "full" : unlocked ? "filling" : "locked", true);
    UpdateCountTime();
}

void ItemExploreUI::UpdateCountTime() {
    float share = Safes().GetRateTimeSafe(idSafe);
    imgProgress->amount = share;
    txtCountTime->text = Safes().GetTimeSafe(idSafe);
    txtGold->text = std::to_string(int(share * float(Safes().GetSafe(idSafe))));
    txtGem->text = std::to_string(int(share * float(Safes().GetGemSafe(idSafe))));
}

JustButton* ItemExploreUI::BestButton() const {
    if (Safes().CanClaimSafe(idSafe)) return btnClaimAdsX3;
    return Safes().CanUnlockSafe(idSafe) ? btnUnlock.Get() : nullptr;
}

void ItemExploreUI::BtnUnlock_OnClick() {
    if (!Safes().CanUnlockSafe(idSafe)) return;  // unlocking it again would empty it
    Safes().UnlockSafe(idSafe);
    GameData::Instance()->SaveGame();
    Config::LogEvent(Format("explore_unlock_{0}", idSafe));
    RefreshInfo();
    Widgets::Pop(model->GetObject(), 0.3f);
}

void ItemExploreUI::BtnClaim_OnClick() {
    if (!Safes().CanClaimSafe(idSafe)) return;
    Safes().ClaimSafe(idSafe);
    Grant(1, "explore_claim");
}

void ItemExploreUI::BtnClaimAdsX3_OnClick() {
    if (!Safes().CanClaimSafe(idSafe)) return;
    VideoOffer video{.placement = Format("watch_explore_claim_{0}", idSafe),
                     .event = Constants::EVENT_EXPLORE_CLAIM_REWARDED,
                     .isCounted = false};
    video.Watch(btnClaimAdsX3, {this, &ItemExploreUI::ClaimAdsX3Complete});
}

// A second finger may have emptied the safe as the video began; that was one of the three times then.
void ItemExploreUI::ClaimAdsX3Complete() {
    bool full = Safes().CanClaimSafe(idSafe);
    if (full) Safes().ClaimSafe(idSafe);
    Grant(full ? 3 : 2, "explore_claim_ads");
}

void ItemExploreUI::Grant(int times, const std::string& event) {
    LogicAPI::ClaimRewards(
        {{IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_GOLD, times * Safes().GetSafe(idSafe)},
         {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, times * Safes().GetGemSafe(idSafe)}});
    GameData::Instance()->SaveGame();
    CloudInfo::Instance()->SaveUserDataToCloud();
    Config::LogEvent(event, Constants::PARAM_COMP_VIDEO, std::to_string(idSafe));
    Config::LogEvent(Format("{0}_{1}", event, idSafe));
}

// ---- the panel

void SafePopup::Init() {
    for (size_t safe = 0; safe < itemExploreUIs.size(); ++safe) itemExploreUIs[safe]->SetInfo(int(safe));
    MarkMainButton();
}

void SafePopup::OnStart() {
    Utilities::Common::EventDispatcher::AddListener<SafeChangeValueEvent>(
        {this,
         [this](const SafeChangeValueEvent& event) { itemExploreUIs.at(size_t(event.id))->RefreshInfo(); }});
}

void SafePopup::Update() {
    for (const auto& row : itemExploreUIs) row->UpdateCountTime();
    MarkMainButton();
}

void SafePopup::MarkMainButton() {
    bool isFirst = true;
    for (const auto& row : itemExploreUIs)
        if (JustButton* button = row->BestButton())
            button->GetComponent<engine::Image>()->sprite =
                std::exchange(isFirst, false) ? mSpriteBtnMain : mSpriteBtnNormal;
}
