#pragma once
#include <optional>
#include <vector>

#include "framework/ui/layout/HorizontalAlignment.h"
#include "menus/common/GameBasePanel.h"
#include "menus/common/rewards/EvolveView.h"
#include "menus/common/rewards/RewardView.h"

// Brings gifts in one after another, each with a burst of stars. It only shows what was granted before, and
// can't be closed until all have arrived.
class RewardsShow : public GameBasePanel {
public:
    FIELDS_WITH_BASE(RewardsShow, GameBasePanel, mAlignment, btnContinue)

    // Adds to those that it shows. They fly in from the widget, if one is given.
    void SetRewards(const std::vector<RewardInfo>& rewards, const engine::RectTransform* spawnPosition);

    void Init() override { FreeCells(); }
    void OnCreate() override;
    void OnDisable() override;

protected:
    RewardsShow(float popSeconds, float restSeconds) : mPopSeconds(popSeconds), mRestSeconds(restSeconds) {}
    void StartShow();  // unless it runs
    virtual engine::Object* TakeCell(const RewardInfo& reward, engine::Object* row) = 0;
    virtual void FreeCells() = 0;

private:
    engine::Routine IEShowRewards();
    float BringIn(size_t index);  // gives the seconds that it takes
    void PlayFX(engine::Object* cell);
    void SetLocked(bool locked);

    engine::Ref<Utilities::Components::HorizontalAlignment> mAlignment;
    engine::Ref<engine::Button> btnContinue;  // there once the popup can be closed
    float mPopSeconds, mRestSeconds;
    std::vector<RewardInfo> mRewards;
    size_t mShownCount = 0;
    std::optional<engine::Vec2> mPreferedSpawnPos;  // in the world
    engine::RoutineHandle mShow;
};

// Where every gift of the menus ends: MainPanel opens it whenever one is claimed.
class RewardsPopup : public RewardsShow {
public:
    FIELDS_WITH_BASE(RewardsPopup, RewardsShow, mRewardViewsNoAnimation)
    RewardsPopup() : RewardsShow(0.3f, 0.5f) { playSound = false; }  // each gift brings its own

    void OnEnable() override { StartShow(); }

private:
    engine::Object* TakeCell(const RewardInfo& reward, engine::Object* row) override;
    void FreeCells() override;

    std::vector<engine::Ref<RewardView>> mRewardViewsNoAnimation;
};

// The same for heroes who have gone up a rank.
class EvolveRewardsPopup : public RewardsShow {
public:
    FIELDS_WITH_BASE(EvolveRewardsPopup, RewardsShow, mEvolveViews)
    EvolveRewardsPopup() : RewardsShow(0.5f, 1.25f) {}

    void ShowPopup() { StartShow(); }

private:
    engine::Object* TakeCell(const RewardInfo& reward, engine::Object* row) override;
    void FreeCells() override;

    std::vector<engine::Ref<EvolveView>> mEvolveViews;
};
