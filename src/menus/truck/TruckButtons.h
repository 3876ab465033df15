#pragma once
#include <string>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/time/Routine.h"
#include "engine/ui/controls/Button.h"

// Cook or truck on the home screen. A tap opens its panel, and an arrow says that its next level can be paid.
class TruckButton : public engine::Component {
public:
    FIELDS(TruckButton, model, imgCanUpgrade, objectTap)
    engine::Ref<engine::SkeletonGraphic> model;
    engine::Ref<engine::Object> imgCanUpgrade;
    engine::Ref<engine::Button> objectTap;

protected:
    // For OnStart: with the event that tells of its upgrade.
    template <class UpgradeEvent>
    void Begin(engine::Delegate<void()> showPanel);
    virtual std::string Skin() const = 0;
    virtual int Price() const = 0;  // 0 at the last level

private:
    void ShowBadge();
    void ShowSkin();
    engine::Routine ShowSkinLater();
};

class BtnFood : public TruckButton {
public:
    FIELDS_WITH_BASE(BtnFood, TruckButton)
    void ShowFoodPanel();
    void OnStart() override;

private:
    std::string Skin() const override;
    int Price() const override;
};

class BtnVehicle : public TruckButton {
public:
    FIELDS_WITH_BASE(BtnVehicle, TruckButton)
    void ShowVehiclePanel();
    void OnStart() override;

private:
    std::string Skin() const override;
    int Price() const override;
};
