#pragma once
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"

// One safe: locked, filling, or full and then emptied once, or three times over for a video.
class ItemExploreUI : public engine::Component {
public:
    FIELDS(ItemExploreUI, btnUnlock, btnClaim, btnClaimAdsX3, objIconVideo, objTextFree, objUnlock, objLock,
           objCondition, txtCountTime, imgProgress, txtGold, txtGem, model)
    engine::Ref<Utilities::Components::JustButton> btnUnlock, btnClaim, btnClaimAdsX3;
    engine::Ref<engine::Object> objIconVideo, objTextFree, objUnlock, objLock;
    engine::Ref<engine::Object> objCondition;  // what it takes to unlock it
    engine::Ref<engine::Text> txtCountTime, txtGold, txtGem;
    engine::Ref<engine::Image> imgProgress;
    engine::Ref<engine::SkeletonGraphic> model;  // with the animations "locked", "filling" and "full"

    void SetInfo(int safe);
    void RefreshInfo();
    void UpdateCountTime();
    Utilities::Components::JustButton* BestButton() const;  // none while there is nothing to do
    void OnStart() override;

private:
    void BtnUnlock_OnClick();
    void BtnClaim_OnClick();
    void BtnClaimAdsX3_OnClick();
    void ClaimAdsX3Complete();
    void Grant(int times, const std::string& event);

    int idSafe = 0;
};

// The three safes.
class SafePopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(SafePopup, GameBasePanel, itemExploreUIs, mSpriteBtnMain, mSpriteBtnNormal)
    std::vector<engine::Ref<ItemExploreUI>> itemExploreUIs;  // by the safe's number
    engine::SpriteRef mSpriteBtnMain, mSpriteBtnNormal;      // only the first thing to do stands out

    void Init() override;  // also at each opening
    void OnStart() override;
    void Update() override;

private:
    void MarkMainButton();
};
