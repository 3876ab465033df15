#pragma once
#include <vector>

#include "battle/hud/buttons/CounDownSpawmUnit.h"
#include "engine/ui/controls/Button.h"
#include "model/design/unit/InfoUnitData.h"
#include "units/records/InfoCallBackUnitSkillBtn.h"

class DragUnit;

// A card of the HUD. A hero's is tapped, an item's is dragged onto the field; either pays the price in energy
// or rage, and cools down. A card that is ready stands a little higher. Its object is named "spawn_<id>".
class InfoBtnSpawm : public engine::Component {
public:
    enum class Kind { Tap, Drag, RageSkill };
    using SkillCallback = engine::Delegate<void(const InfoCallBackUnitSkillBtn&)>;

    FIELDS(InfoBtnSpawm, parentAll, btnClick, imgFrame, imgIcon, imgCost, txtCost, txtLv, iconRank, arrFrames,
           arrCostIcons)
    engine::Ref<engine::RectTransform> parentAll;  // what rises
    engine::Ref<engine::Button> btnClick;
    engine::Ref<engine::Image> imgFrame, imgIcon, imgCost, iconRank;
    engine::Ref<engine::Text> txtCost, txtLv;
    std::vector<engine::SpriteRef> arrFrames;     // by rarity
    std::vector<engine::SpriteRef> arrCostIcons;  // energy, rage

    int idUnit = 0;
    InfoUnitData info;
    int rarityUnit = 0;
    Kind typeBtn = Kind::Tap;
    bool isCanSpawn = false;  // shown as ready
    CounDownSpawmUnit* cd = nullptr;
    InfoCallBackUnitSkillBtn infoCallBack;

    engine::Event<> ActionCanUse;    // it has become ready
    engine::Event<> SpawmUnitClick;  // a tap has sent a hero
    engine::Event<> DragSpawnTut;    // an item was dropped

    void SetInfo(InfoUnitData record);
    void SetInfoSkillUnit(SkillCallback callback, const InfoCallBackUnitSkillBtn& offer);
    void UpdateMe(float deltaTime);
    void ClickBtn();
    void ClickBtnSkill();
    bool CheckCanSpawn() const;  // whether a tap would send the hero now
    void ReCheckCanSpawn();      // after energy, rage or the cool-down have changed
    void Hide();
    void ResetPool();

    void OnStartDragBtnSpawn(const engine::WidgetTouch& gesture);
    void OnDragBtnSpawn(const engine::WidgetTouch& gesture);
    void OnEndDragBtnSpawn(const engine::WidgetTouch& gesture);

    void OnCreate() override;

private:
    void ShowUnit();
    void ShowCost(int cost, bool inRage);
    bool CostsRage() const { return info.basedata.rageCost > 0; }
    bool CanPay() const;
    bool Refuses();  // and tells why
    void PayAndCoolDown();
    void SetReady(bool ready);
    void SpawnUnitDragSpawn(engine::Vec3 place);

    engine::Ref<DragUnit> dragUnit;
    bool mDragged = false;
    SkillCallback callBackBtnSkill;
};
