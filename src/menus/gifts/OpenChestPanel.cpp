#include "menus/gifts/OpenChestPanel.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "framework/data/WillSaveEvent.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/ads/AdsController.h"
#include "services/cloud/CloudInfo.h"

using Utilities::Pattern::Data::WillSaveEvent;

REGISTER_COMPONENT(OpenChestPanel)

void OpenChestPanel::OnStart() {
    mBtnOpen->click.Add({this, &OpenChestPanel::BtnOpen_Pressed});
    Utilities::Common::EventDispatcher::AddListener<WillSaveEvent>(
        {this, [this](const WillSaveEvent&) { GetReward(); }});
}

void OpenChestPanel::ShowPopup() {
    if (mState == State::Opening) return;
    mState = State::Shut;
    mBtnOpen->SetEnable(true);
    btnBack->SetEnabled(true);
    Widgets::ShowVideoPrice(objIconVideo, objTextFree);
    mSpineModel->Player().Set(0, "idleClose", true);

    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    topPrizeId = units.GetIdUnitBasicMysteryBox();
    if (topPrizeId < 0) topPrizeId = units.GetIdUnitBasicRd();
    ShowTopPrize();
    Config::LogEvent(Constants::EVENT_MYSTERY_BOX_SHOW);
    StartRoutine(OfferWayOut());
}

// Whoever has the hero, or can't win one any more, is promised the gems.
void OpenChestPanel::ShowTopPrize() {
    constexpr int kBoxesWithHero = 3;
    const GameData& game = *GameData::Instance();
    CharacterData* hero = game.UnitsGroup()->GetCharacterData(topPrizeId);
    if (hero && (hero->Unlocked() || game.GameConfigGroup()->CountGetMysteryGift() >= kBoxesWithHero))
        hero = nullptr;
    Widgets::SetShown(mModelTopPrize, hero);
    Widgets::SetShown(objGems, !hero);
    if (hero) Widgets::ShowHero(*mModelTopPrize, *hero, {"idle1"}, "skin1");
    mTxtRarityTopPrize->text = hero ? hero->GetName() : "Gems";
    txtOthers->text = hero ? "or gems, or gold" : "or gold";
}

engine::Routine OpenChestPanel::OfferWayOut() {
    Widgets::SetShown(btnBack, false);
    for (float seconds = 0; seconds <= 2; seconds += engine::Time::UnscaledDelta())
        co_await engine::NextFrame();
    Widgets::SetShown(btnBack, true);
}

void OpenChestPanel::Back() {
    GameBasePanel::Back();
    if (mState == State::Shut) AdsController::Instance()->ShowInterAd();
}

// ---- opening

void OpenChestPanel::BtnOpen_Pressed() {
    if (mState != State::Shut) return;
    VideoOffer{"mystery_box", Constants::EVENT_MYSTERY_BOX_REWARDED}.Watch(
        mBtnOpen, {this, &OpenChestPanel::OpenChest});
}

void OpenChestPanel::OpenChest() {
    mState = State::Opening;
    mBtnOpen->SetEnable(false);
    btnBack->SetEnabled(false);
    if (!IsRunning()) return GetReward();  // a second finger closed the panel as the video began
    mSpineModel->Player().Set(0, "openStart", false).completed.Add({this, [this](engine::TrackEntry&) {
                                                                        GetReward();
                                                                    }});
}

void OpenChestPanel::GetReward() {
    if (mState != State::Opening) return;
    mState = State::Opened;
    mSpineModel->Player().Set(0, "idleOpened", true);
    if (IsOnTop() && IsRunning()) Back();
    GetRewordWhenOpen();
}

// It was opened below another panel, which has gone now.
void OpenChestPanel::Update() {
    if (mState == State::Opened && IsOnTop()) Back();
}

void OpenChestPanel::OnDisable() {
    GameBasePanel::OnDisable();
    if (GameData::Instance()) GetReward();
}

// A player's first and third box hold the hero, the second seldom, and no later one.
void OpenChestPanel::GetRewordWhenOpen() const {
    using engine::Random;
    GameConfigGroup& config = *GameData::Instance()->GameConfigGroup();
    int earlier = config.CountGetMysteryGift();
    bool hasTopPrize = topPrizeId > 0;
    if (hasTopPrize && (earlier == 0 || earlier == 2 || (earlier == 1 && Random::Range(0, 5) == 0)))
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_UNLOCK_CHARACTER, topPrizeId, 1});
    else if (earlier == 1 || Random::Range(0, 2) == 1)
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 50});
    else
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_GOLD_FACTOR, 2, 1});
    if (hasTopPrize) config.GetMysteryGiftAdd();
    CloudInfo::Instance()->SaveUserDataToCloud();
    GameData::Instance()->SaveGame();
}
