#include "menus/gifts/SpinningWheel.h"

#include <cmath>
#include <numbers>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "framework/common/Text.h"
#include "framework/time/TimeHelper.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/CloudInfo.h"
#include "services/device/VibrationManager.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::EventDispatcher;
using Widgets::SetShown;

REGISTER_COMPONENT(SpinningWheel)

namespace {

constexpr float kSectorDegrees = 60;
constexpr float TOTAL_ROLL = 3, TOTAL_TIME = 10, DISTANCE_VIBRATION = 3;

WheelData& Wheel() { return *GameData::Instance()->WheelData(); }

// From 0 up to the period, also for angles below 0.
float Wrapped(float degrees, float period) { return std::fmod(std::fmod(degrees, period) + period, period); }

// The share of its way that the disc has gone: a short push, and a long running out that is seen to its end.
float WayAt(float shareOfTime) {
    constexpr float kPush = 0.03f;
    float pushed = shareOfTime * shareOfTime * (1 + kPush) / (shareOfTime + kPush);
    return 1 - std::pow(std::max(1 - pushed, 0.f), 1.5f);
}

}  // namespace

void SpinningWheel::Init() {
    // The authors' table may have fewer rows than the disc has sectors.
    const size_t sectors = mListTxtValue.size(), rows = Wheel().WheelRewards().size();
    if (rows != sectors)
        engine::Log::Error(
            Utilities::Common::Format("Data/WheelRewards: has {0} rows for {1} sectors", rows, sectors));
    for (size_t i = rows; i < sectors; ++i) {
        SetShown(mListTxtValue[i], false);
        SetShown(mListImgIcon.at(i), false);
    }
    mBtnSpin->click.Add({this, &SpinningWheel::BtnSpin_Pressed});
    mBtnSpinAds->click.Add({this, &SpinningWheel::BtnSpinAds_Pressed});
    mBtnSpinAds->SetInactiveStateAction(
        {this, [this] { Widgets::Refuse(mBtnSpinAds, txtCountTimeReset->text); }});
    for (const auto& button : {mBtnNoteRoll, mBtnNoteRollMini})
        button->click.Add({MainPanel::instance(), &MainPanel::ShowNoteSpinPopup});
    EventDispatcher::AddListener<ResetCountWatchGemEvent>(
        {this, [this](const ResetCountWatchGemEvent&) { CompleteSpin(); }});
    initialPosition = mSpiningWheel->LocalPosition();
    initialized = true;
}

void SpinningWheel::ShowPopup() {
    Config::LogEvent(Constants::EVENT_SPIN_SHOW);
    CompleteSpin();
    RefreshProcess();
}

// ---- showing

void SpinningWheel::CompleteSpin() {
    RefreshPromise();
    bool isFree = Wheel().FreeSpin(), isIdle = !IsTurning();
    SetShown(btnBack, isIdle);
    SetShown(mBtnSpin, isIdle);
    SetShown(imgAds, !isFree);
    Widgets::ShowPrice(*txtBtnSpin, IDs::CURRENCY_CASH, isFree ? 0 : ConfigGP::GEM_USE_SPIN);
    if (isFree) txtBtnSpin->text = "Free";

    SetShown(mBtnSpinAds, isIdle && !isFree);
    mBtnSpinAds->SetEnable(Wheel().CanAdsSpin());
    Widgets::ShowVideoPrice(objIconVideo, objTextFree);
    txtCountAdsSpin->text =
        Utilities::Common::Format("{0}/{1}", Wheel().AdsSpinCountPerDay(), WheelData::kAdsSpinsPerPeriod);
    SetShown(txtCountTimeReset, !Wheel().CanAdsSpin());
    RefreshCountTimeReset();
}

void SpinningWheel::RefreshCountTimeReset() {
    auto seconds = double(GameData::Instance()->GameConfigGroup()->TimeResetWatchGem());
    txtCountTimeReset->text = "Reset in " + Utilities::Common::TimeHelper::FormatHHMMss(seconds, true);
}

// The buttons as well, for the free spin comes back unannounced.
engine::Routine SpinningWheel::CountTimeReset() {
    while (true) {
        co_await engine::Seconds(1);
        CompleteSpin();
    }
}

// Once the player has all of the wheel's heroes, their sector pays gems.
void SpinningWheel::RefreshPromise() {
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    const RewardInfo hero(IDs::REWARD_TYPE_UNLOCK_CHARACTER, -1, 1),
        gems(IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, ConfigGP::GEM_RETURN_BY_TRUNG_HERO);
    const bool isHeroOnDisc = units.GetListRatioHeroFromSpin(0).entries.size() > 1;
    const std::vector<WheelRewardDefinition>& rows = Wheel().WheelRewards();
    for (size_t i = 0; i < std::min(mListTxtValue.size(), rows.size()); ++i) {
        const bool isGone = rows[i].rewardType == IDs::REWARD_TYPE_UNLOCK_CHARACTER && !isHeroOnDisc;
        const RewardInfo prize = isGone ? gems : rows[i].GetReward();
        mListTxtValue[i]->text = prize.GetShortDescription();
        mListImgIcon.at(i)->sprite = prize.GetIcon();
    }

    const bool barPays = Wheel().SpinCountGetBonus() < WheelData::kFullBonus;
    const CharacterData* ofBar = units.GetCharacterData(IDs::UNIT_24_ANNE_BONNY);
    const bool isHeroLeft = isHeroOnDisc || (barPays && ofBar && !ofBar->Unlocked());
    txtPromise->text = isHeroLeft ? "Spin to win\na new hero!" : "Spin to win\nmore gems!";
    imgPromise->sprite = (isHeroLeft ? hero : gems).GetIcon();
    SetShown(objBonusHint, barPays);
}

void SpinningWheel::RefreshProcess() {
    int count = Wheel().SpinCountGetBonus();
    SetShown(objProcess, count < WheelData::kFullBonus);
    SetShown(objBonusDone, count >= WheelData::kFullBonus);
    float length = mImgProcessBg->GetRect()->Size().x, filled = length * float(count) / WheelData::kFullBonus;
    Widgets::SetWidth(mImgProcess, filled);
    txtArrowProcess->text = std::to_string(count);
    engine::Vec3 place = trArrowProcess->LocalPosition();
    place.y = filled - length;
    trArrowProcess->SetLocalPosition(place);
}

// ---- paying

void SpinningWheel::BtnSpin_Pressed() {
    if (IsTurning()) return;
    if (Wheel().FreeSpin()) {
        Spin(Wheel().SpinFree());
        MainPanel::instance()->MainMenuPanel()->ShowCountWheel(0);
    } else if (GameData::Instance()->CurrenciesGroup()->Pay(IDs::CURRENCY_CASH, ConfigGP::GEM_USE_SPIN)) {
        Spin(Wheel().Spin(false));
        Config::LogEvent(Constants::EVENT_SPIN_GEM);
    } else {
        Widgets::Refuse(mBtnSpin, Widgets::kNotEnoughGems);
    }
}

void SpinningWheel::BtnSpinAds_Pressed() {
    VideoOffer{"spin", Constants::EVENT_SPIN_REWARDED}.Watch(mBtnSpinAds,
                                                             {this, &SpinningWheel::OnRewardedAdCompleted});
}

// As the video began, a second finger may have begun another turn, or closed the panel.
void SpinningWheel::OnRewardedAdCompleted() {
    EndTurn();
    Spin(Wheel().Spin(true));
    if (!IsRunning()) EndTurn();
}

// ---- turning

void SpinningWheel::Spin(const WheelData::Result& result) {
    Wheel().OwePrize(result.sector);
    GameData::Instance()->Save(true);
    float from = Wrapped(mContent->LocalAngle(), 360);
    mTurn = Turn{from, -(from + kSectorDegrees * float(result.sector) + 360 * TOTAL_ROLL)};
    mAnimWheelVanh->Player().Set(0, "roll", true);
    CompleteSpin();
    RefreshProcess();
}

void SpinningWheel::Update() {
    if (!mTurn) return;
    mTurn->seconds += engine::Time::Delta();
    if (mTurn->seconds < TOTAL_TIME)
        ShowTurn(WayAt(mTurn->seconds / TOTAL_TIME));
    else
        EndTurn();
}

void SpinningWheel::ShowTurn(float share) {
    constexpr float kPi = std::numbers::pi_v<float>, kPeg = kSectorDegrees / 2;
    float angle = mTurn->lastRotate + share * mTurn->rotateTo;
    mContent->SetLocalAngle(angle);
    // The peg between two sectors pushes the pointer aside, and it swings back behind it.
    float push = Wrapped(angle, kSectorDegrees);
    if (push >= kPeg) push = kPeg - 1.5f * (push - kPeg);
    mPointer->SetLocalAngle(-std::max(push, 0.f));
    float side = engine::LooksRandom::Range(0.f, 2 * kPi), shake = DISTANCE_VIBRATION * std::sin(share * kPi);
    mSpiningWheel->SetLocalPosition(initialPosition + engine::Vec2{std::sin(side), std::cos(side)} * shake);
    CheckLight();
}

void SpinningWheel::CheckLight() {
    size_t passed = size_t(Wrapped(mContent->LocalAngle() - kSectorDegrees / 2, 360) / kSectorDegrees);
    for (size_t i = 0; i < mListImgLight.size(); ++i)
        mListImgLight[i]->SetActive(i + passed + 1 == mListImgLight.size());
}

void SpinningWheel::EndTurn() {
    if (!mTurn) return;
    Turn turn = *std::exchange(mTurn, std::nullopt);
    mContent->SetLocalAngle(turn.lastRotate + turn.rotateTo);
    mPointer->SetLocalAngle(0);
    mSpiningWheel->SetLocalPosition(initialPosition);
    CheckLight();
    mAnimWheelVanh->Player().Set(0, "end", false);
    mAnimWheelVanh->Player().Queue(0, "idle", true);

    Wheel().GrantPrize();
    CloudInfo::Instance()->SaveUserDataToCloud();
    GameData::Instance()->SaveGame();
    CompleteSpin();
    VibrationManager::Vibrate(TapticModel::medium);
}

void SpinningWheel::OnDisable() {
    GameBasePanel::OnDisable();
    if (GameData::Instance()) EndTurn();
}
