#include "battle/popups/WinPopup.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/jobs/MainThread.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/rewards/RewardView.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/economy/LogicAPI.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/ads/AdsController.h"
#include "services/cloud/CloudInfo.h"

using Utilities::Common::ComponentExtension;

namespace {

constexpr const char* kTriplePlacement = "win_x3";

int CountMissionWin() { return GameData::Instance()->MissionsGroup()->CountMissionWin(); }
bool IsTripleFree() { return CountMissionWin() == 1; }

bool IsInWallet(const RewardInfo& reward) {
    return reward.Type() == IDs::REWARD_TYPE_CURRENCY && reward.Id() >= IDs::CURRENCY_GOLD &&
           reward.Id() <= IDs::CURRENCY_MEDAL;
}

}  // namespace

void WinPopup::SetInfo(const std::vector<RewardInfo>& rwComp, int indexBonusCount, ControlUIGamePlay* hud) {
    controlUI = hud;
    btnMenu->click.Clear();
    btnMenu->click.Add({hud, &ControlUIGamePlay::ClickBtnMenu});
    btnMenu->click.Add([] { CloudInfo::Instance()->SaveUserDataToCloud(); });
    btnVideo->click.Clear();
    btnVideo->click.Add({this, &WinPopup::BtnWatchAds_Pressed});
    ShowVideoOffer();

    totalGold = Total(rwComp, IDs::CURRENCY_GOLD);
    totalGem = Total(rwComp, IDs::CURRENCY_CASH);
    ShowGems();
    ShowMedals(Total(rwComp, IDs::CURRENCY_MEDAL));
    ShowGifts(rwComp);
    ShowBox(*txtBrainRW, std::to_string(indexBonusCount), indexBonusCount > 0);
    StartRoutine(Present(indexBonusCount));
}

engine::Routine WinPopup::Present(int indexBonusCount) {
    co_await LetWatchLastBlow();
    Play(*fxModel, "Victory_start", "Victory_idle");
    Play(*fxModelGold, "Coins_fly", "Coins_idle");
    Play(*fxModelBrain, "Brain_fly", "Brain_idle");
    std::function<void()> bonus;
    if (indexBonusCount > 0) bonus = [this, indexBonusCount] { CombieBrain(indexBonusCount); };
    CountGold(0, totalGold, 1, 0, std::move(bonus));
    efectStar1->SetActive(true);
}

void WinPopup::ShowGifts(const std::vector<RewardInfo>& rewards) {
    ComponentExtension::Free(rewardViewsPool);
    for (const RewardInfo& reward : rewards) {
        if (IsInWallet(reward)) continue;
        RewardView* cell = ComponentExtension::Obtain(rewardViewsPool, rewardViewsGrid);
        cell->Init(reward);
        cell->GetObject()->SetActive(true);
    }
}

// The gems of a boss are larger.
void WinPopup::ShowGems() {
    const MissionsGroup& missions = *GameData::Instance()->MissionsGroup();
    const MissionDefinition* won = Config::typeMenuInGameMode == Config::TYPE_MODE_DESTROY_BARRIER
                                       ? missions.GetMissionById(missions.CurrentMissionId() - 1)
                                       : missions.GetCurrentBossMission();
    float scale = !won || won->hasBoss ? 1.5f : 1;
    imgGem->SetLocalScale({scale, scale});
    ShowBox(*txtGemRW, "x" + std::to_string(totalGem), totalGem > 0);
}

// The tokens fly into the gold, which was paid with their worth already.
void WinPopup::CombieBrain(int indexBonusCount) {
    engine::Tween::Start({
        .seconds = 0.3f,
        .delay = 0.3f,
        .unscaled = true,
        .update =
            [this, from = fxModelBrain->GetObject()->Position()](float share) {
                fxModelBrain->GetObject()->SetPosition(
                    Lerp(from, fxModelGold->GetObject()->Position(), share));
            },
        .complete =
            [this] {
                ShowBox(*txtBrainRW, "", false);
                efectStar2->SetActive(true);
            },
        .owner = this,
    });
    int before = std::exchange(totalGold, totalGold + LogicAPI::GoldBonus(indexBonusCount, totalGold));
    CountGold(before, totalGold, 0.5f, 0.5f);
}

// ---- the triple reward

void WinPopup::ShowVideoOffer() {
    bool ownsFreeVideos = GameData::Instance()->GameConfigGroup()->FreeVideoAds();
    imgAds->SetActive(!IsTripleFree() && !ownsFreeVideos);
    objTextFree->SetActive(!IsTripleFree() && ownsFreeVideos);
    if (!IsTripleFree())
        Config::LogEvent(Constants::EVENT_WIN_X3_SHOW, Constants::PARAM_COMP_VIDEO,
                         std::to_string(CountMissionWin()));
}

void WinPopup::BtnWatchAds_Pressed() {
    if (IsTripleFree())
        ClaimReward();
    else if (AdsController::Instance()->IsRewardedVideoAvailable(kTriplePlacement))
        AdsController::Instance()->ShowRewardedVideo({this, &WinPopup::OnRewardedAdCompleted},
                                                     kTriplePlacement);
    else
        controlUI->ShowText("Ads not available", 420, 100, *btnVideo->GetObject()->Rect());
}

void WinPopup::OnRewardedAdCompleted(bool isCompleted) {
    if (!isCompleted) return;
    engine::MainThread::Post(engine::Delegate<void()>{this, &WinPopup::ClaimReward});
    ReportVideo();
    GameData::Instance()->GameConfigGroup()->AddCountWatchVR();
}

void WinPopup::ReportVideo() {
    std::string placement = "win_x3_rewarded";
    if (Config::typeMenuInGameMode == Config::TYPE_MODE_DESTROY_BARRIER_PVP) placement += "_PVP";
    if (Config::typeMenuInGameMode == Config::TYPE_MODE_BOSS)
        placement += "_boss_" + std::to_string(GameData::Instance()->GameConfigGroup()->PlayingBoss());
    bool isMission = placement == "win_x3_rewarded";
    Config::LogEvent(Constants::EVENT_WIN_X3_REWARDED, Constants::PARAM_COMP_VIDEO,
                     isMission ? std::to_string(CountMissionWin()) : placement);
    Config::LogEvent(Constants::EVENT_REWARD_VIDEO_COMP, Constants::PARAM_COMP_VIDEO, placement);
}

void WinPopup::ClaimReward() {
    if (std::exchange(mTripled, true)) return;
    FinishCounting();  // so that the bonus is tripled too
    CurrenciesGroup& wallet = *GameData::Instance()->CurrenciesGroup();
    wallet.AddGold(2 * totalGold);
    wallet.AddCash(2 * totalGem);
    CloudInfo::Instance()->SaveUserDataToCloud();  // or another device of the player would undo it
    GameData::Instance()->Save(true);  // at once, or a game that ends with this frame has shown what is lost
    Play(*fxModelGold, "Coins_fly", "Coins_idle");
    txtGemRW->text = "x" + std::to_string(3 * totalGem);
    CountGold(totalGold, 3 * totalGold, 1);
    btnVideo->GetObject()->SetActive(false);
    efectStar3->SetActive(true);
}

// ---- a cell

void RewardPopupWin::OnCreate() { mBtnClik->click.Add({this, &RewardPopupWin::ClickReward}); }

void RewardPopupWin::SetInfo(engine::SpriteRef icon, int sl, const RewardInfo& reward) {
    rewardInfo = reward;
    iconRW->sprite = std::move(icon);
    ComponentExtension::SetNativeSize(iconRW, iconRW->GetRect()->Size());
    textSl->text = "x" + std::to_string(sl);
}

void RewardPopupWin::ClickReward() {
    if (rewardInfo)
        MainGamePlay::Instance->controlUI->ShowText(rewardInfo->GetName(), 220, 100, *GetObject()->Rect());
}

REGISTER_COMPONENT(WinPopup)
REGISTER_COMPONENT(RewardPopupWin)
