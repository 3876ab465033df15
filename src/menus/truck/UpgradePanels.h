#pragma once
#include <string>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/time/Tween.h"
#include "framework/ui/controls/TextButtons.h"
#include "menus/common/CurrencyView.h"
#include "menus/common/GameBasePanel.h"

// What the panels of cook and truck share: the numbers of this level and the next, and a button that buys the
// next one. The figure then runs on the spot, and takes its new look afterwards.
class TruckUpgradePanel : public GameBasePanel {
public:
    using Text = engine::Ref<engine::Text>;

    FIELDS_WITH_BASE(TruckUpgradePanel, GameBasePanel, mGoldView, mBtnUpgrade, mSkeGrapModel, fxModel,
                     mHighlightFXAnim)
    engine::Ref<CurrencyView> mGoldView;
    engine::Ref<Utilities::Components::SimpleTMPButton> mBtnUpgrade;
    engine::Ref<engine::SkeletonGraphic> mSkeGrapModel, fxModel;
    engine::Curve mHighlightFXAnim;  // how white the figure is while it runs

    void Init() override;
    virtual void ShowPopup();
    void OnStart() override;

protected:
    struct Kind {
        const char *effect, *run;  // animations
        const char* event;         // that reports an upgrade
    };
    explicit TruckUpgradePanel(Kind kind) : mKind(kind) {}

    virtual void ShowStats() = 0;
    virtual std::string Skin() const = 0;
    virtual std::optional<int> Price() const = 0;  // none at the last level
    virtual void LevelUp() = 0;

private:
    void ShowModel(const std::string& skin);
    void ShowOffer();
    void OnBtnUpgrade_Pressed();
    void OnCurrencyChanged(const CurrencyChangedEvent&) { ShowOffer(); }
    engine::Routine UpgradeEffect();

    Kind mKind;
};

// The cook, who makes food come faster.
class UpgradeFoodPanel : public TruckUpgradePanel {
public:
    FIELDS_WITH_BASE(UpgradeFoodPanel, TruckUpgradePanel, mTxtLevelFoodGuy1, mTxtLevelFoodGuy2,
                     mTxtCurrentStartingFood, mTxtCurrentFoodSpeed, mTxtNextStartingFood, mTxtNextFoodSpeed)
    Text mTxtLevelFoodGuy1, mTxtLevelFoodGuy2;
    Text mTxtCurrentStartingFood, mTxtCurrentFoodSpeed, mTxtNextStartingFood, mTxtNextFoodSpeed;

    UpgradeFoodPanel();
    void ShowPopup() override;

private:
    void ShowStats() override;
    std::string Skin() const override;
    std::optional<int> Price() const override;
    void LevelUp() override;
};

// The truck, which is the player's base in every battle.
class UpgradeVehiclePanel : public TruckUpgradePanel {
public:
    FIELDS_WITH_BASE(UpgradeVehiclePanel, TruckUpgradePanel, mTxtLevelVehicle1, mTxtLevelVehicle2,
                     mTxtCurrentHp, mTxtCurrentDamage, mTxtNextHp, mTxtNextDamage, mTxtCurrentStartFood,
                     mTxtNextStartFood)
    Text mTxtLevelVehicle1, mTxtLevelVehicle2;
    Text mTxtCurrentHp, mTxtCurrentDamage, mTxtCurrentStartFood, mTxtNextHp, mTxtNextDamage,
        mTxtNextStartFood;

    UpgradeVehiclePanel();

private:
    void ShowStats() override;
    std::string Skin() const override;
    std::optional<int> Price() const override;
    void LevelUp() override;
};

// The truck beside the player's gold, with nothing to buy. No screen of the game leads to it.
class VehiclePanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(VehiclePanel, GameBasePanel, mGoldView)
    engine::Ref<CurrencyView> mGoldView;

    void Init() override;
};
