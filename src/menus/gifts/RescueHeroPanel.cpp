#include "menus/gifts/RescueHeroPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/ads/AdsController.h"
#include "services/cloud/CloudInfo.h"

using Widgets::SetShown;

REGISTER_COMPONENT(RescueHeroPanel)

static bool IsFirstRescue() { return GameData::Instance()->UnitsGroup()->CountClaimHero() <= 0; }

void RescueHeroPanel::Init(int heroId) {
    GameData& game = *GameData::Instance();
    m_Opened = false;
    bool costsVideo = !IsFirstRescue() && !game.GameConfigGroup()->FreeVideoAds();
    SetShown(imgAds, costsVideo);
    SetShown(objTextFree, !costsVideo);
    SetShown(btnBack, !IsFirstRescue());

    hero = game.UnitsGroup()->GetCharacterData(heroId);
    txtName->text = hero->GetName();
    txtRarity->text = "Rarity: " + hero->GetRarity();
    txtDescription->text = hero->GetDescription();
    Widgets::ShowHero(*model, *hero, Widgets::kCheer, "skin1");
    SetShown(objPerk, Widgets::HasTouchSkill(*hero));
    if (auto perks = hero->GetPerks(); !perks.empty()) imgPerk->sprite = perks.front()->GetIcon();
    if (!IsFirstRescue()) Config::LogEvent(Constants::EVENT_CLAIM_HERO_SHOW);
    initialized = true;
}

void RescueHeroPanel::OnBtnRescue_Pressed() {
    if (IsFirstRescue()) return ClaimHero();
    VideoOffer{"claim_hero", Constants::EVENT_CLAIM_HERO_REWARDED}.Watch(btnRescue,
                                                                         {this, &RescueHeroPanel::ClaimHero});
}

void RescueHeroPanel::ClaimHero() {
    if (std::exchange(m_Opened, true)) return;
    if (IsOnTop()) Back();
    LogicAPI::ClaimReward({IDs::REWARD_TYPE_UNLOCK_CHARACTER, hero->Id(), 1});
    GameData::Instance()->UnitsGroup()->ClaimHero();
    CloudInfo::Instance()->SaveUserDataToCloud();
    GameData::Instance()->SaveGame();
}

// The hero was taken below another panel, which has gone now.
void RescueHeroPanel::Update() {
    if (m_Opened && IsOnTop()) Back();
}

void RescueHeroPanel::Back() {
    constexpr int kWinsWithoutAdvert = 10;
    GameBasePanel::Back();
    GameData& game = *GameData::Instance();
    game.UnitsGroup()->ResetClaimHero();
    game.MissionsGroup()->SetPreUnitIdWinstreakBox(-1);
    if (!m_Opened && game.MissionsGroup()->CountMissionWin() > kWinsWithoutAdvert)
        AdsController::Instance()->ShowInterAd();
}
