#pragma once
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"

// The mystery box, which a video opens: the hero who is shown as its top prize, or else gems or gold.
//
// The prize comes when the lid is up; or at once when the game is saved meanwhile, as it is at a pause, or
// when the panel goes away.
class OpenChestPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(OpenChestPanel, GameBasePanel, mBtnOpen, objIconVideo, objTextFree, mSpineModel,
                     mModelTopPrize, mTxtRarityTopPrize, objGems, txtOthers)
    engine::Ref<Utilities::Components::JustButton> mBtnOpen;
    engine::Ref<engine::Object> objIconVideo, objTextFree;
    engine::Ref<engine::SkeletonGraphic> mSpineModel, mModelTopPrize;  // the box, and the hero
    engine::Ref<engine::Object> objGems;                               // in the hero's place
    engine::Ref<engine::Text> mTxtRarityTopPrize, txtOthers;           // the prize's name, and lesser ones

    void ShowPopup();
    int TopPrizeId() const { return topPrizeId; }
    void Back() override;  // an advert may follow a box that was left shut

    void OnStart() override;
    void Update() override;
    void OnDisable() override;

private:
    enum class State { Shut, Opening, Opened };

    void BtnOpen_Pressed();
    void OpenChest();
    void GetReward();
    void GetRewordWhenOpen() const;
    void ShowTopPrize();
    engine::Routine OfferWayOut();

    State mState = State::Shut;
    int topPrizeId = -1;
};
