#include "menus/common/rewards/RewardsPopup.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/Widgets.h"
#include "menus/common/rewards/UIFXManager.h"
#include "model/IDs.h"
#include "model/sound/SoundManager.h"

using Utilities::Common::ComponentExtension;

REGISTER_COMPONENT(RewardsPopup)
REGISTER_COMPONENT(EvolveRewardsPopup)

void RewardsShow::OnCreate() {
    GameBasePanel::OnCreate();
    btnContinue->click.Add({this, &RewardsShow::BtnBack_Pressed});
}

void RewardsShow::OnDisable() {
    GameBasePanel::OnDisable();
    FreeCells();
    mRewards.clear();
    mShownCount = 0;
    mShow.Stop();
    Lock(false);
}

void RewardsShow::SetRewards(const std::vector<RewardInfo>& rewards,
                             const engine::RectTransform* spawnPosition) {
    mRewards.insert(mRewards.end(), rewards.begin(), rewards.end());
    mPreferedSpawnPos.reset();
    if (spawnPosition) mPreferedSpawnPos = spawnPosition->WorldBounds().Center();
    if (IsRunning()) StartShow();
}

void RewardsShow::StartShow() {
    if (!mShow.IsRunning()) mShow = StartRoutine(IEShowRewards());
}

void RewardsShow::SetLocked(bool locked) {
    Lock(locked);
    Widgets::SetShown(btnContinue, !locked);
}

engine::Routine RewardsShow::IEShowRewards() {
    SetLocked(true);
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    // More gifts may come during any of the waits.
    do {
        while (mShownCount < mRewards.size())
            if (float seconds = BringIn(mShownCount++); seconds > 0) co_await engine::Seconds(seconds);
        co_await engine::Seconds(mRestSeconds);
    } while (mShownCount < mRewards.size());
    SetLocked(false);
}

float RewardsShow::BringIn(size_t index) {
    if (mRewards[index].Type() == IDs::REWARD_TYPE_UNLOCK_FEATURE) return 0;
    engine::Object* row = mAlignment->GetObject();
    engine::Ref<engine::Object> cell = TakeCell(mRewards[index], row);
    cell->SetAsLastSibling();
    cell->SetActive(true);
    engine::Vec2 middle = row->Position(), start = mPreferedSpawnPos.value_or(middle);
    cell->SetPosition(start);

    bool flies = (start - middle).SquaredLength() >= 1e-10f;
    float seconds = (flies ? 0.75f : 0) + 0.1f * float(index);
    if (seconds > 0) {
        mAlignment->tweenTime = seconds;
        mAlignment->AlignByTweener({this, [this, cell] { PlayFX(cell); }});
    } else {
        PlayFX(cell);
    }
    return seconds;
}

void RewardsShow::PlayFX(engine::Object* cell) {
    if (UIFXManager* effects = UIFXManager::Instance()) effects->PlayStarFX(cell);
    Widgets::Pop(cell, mPopSeconds);
}

// ---- the two kinds of cells

engine::Object* RewardsPopup::TakeCell(const RewardInfo& reward, engine::Object* row) {
    RewardView* cell = ComponentExtension::Obtain(mRewardViewsNoAnimation, row);
    cell->GetObject()->SetLocalScale({1, 1});
    cell->Init(reward);
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySFX(IDs::SOUND_UI_REWARD);
    return cell->GetObject();
}

void RewardsPopup::FreeCells() { ComponentExtension::Free(mRewardViewsNoAnimation); }

engine::Object* EvolveRewardsPopup::TakeCell(const RewardInfo& reward, engine::Object* row) {
    EvolveView* cell = ComponentExtension::Obtain(mEvolveViews, row);
    cell->GetObject()->SetLocalScale({1, 1});
    cell->Init(reward);
    return cell->GetObject();
}

void EvolveRewardsPopup::FreeCells() { ComponentExtension::Free(mEvolveViews); }
