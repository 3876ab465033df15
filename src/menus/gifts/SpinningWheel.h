#pragma once
#include <optional>
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"
#include "model/gifts/WheelData.h"

// The lucky wheel. A spin is free, or costs gems or a video; WheelData draws the sector, and the disc turns
// there within ten seconds. Each spin is also a step on the bonus bar.
//
// The price is taken, and the prize drawn and saved, when the turn begins; it is given when the turn ends, or
// at the next start if the game ends before.
class SpinningWheel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(SpinningWheel, GameBasePanel, mBtnSpin, txtBtnSpin, imgAds, mBtnSpinAds, txtCountAdsSpin,
                     objIconVideo, objTextFree, txtCountTimeReset, mBtnNoteRoll, mBtnNoteRollMini,
                     mSpiningWheel, mContent, mPointer, mAnimWheelVanh, mListTxtValue, mListImgIcon,
                     mListImgLight, objProcess, mImgProcessBg, mImgProcess, trArrowProcess, txtArrowProcess,
                     objBonusDone, txtPromise, imgPromise, objBonusHint)
    engine::Ref<Utilities::Components::JustButton> mBtnSpin, mBtnSpinAds, mBtnNoteRoll, mBtnNoteRollMini;
    engine::Ref<engine::Text> txtBtnSpin, txtCountAdsSpin, txtCountTimeReset;
    engine::Ref<engine::Object> imgAds;  // the gem beside the price
    engine::Ref<engine::Object> objIconVideo, objTextFree;
    engine::Ref<engine::Object> mSpiningWheel, mContent,
        mPointer;                                         // the whole wheel, its disc and its pointer
    engine::Ref<engine::SkeletonGraphic> mAnimWheelVanh;  // vanh: the rim
    // Of the sectors, from the top against the clock.
    std::vector<engine::Ref<engine::Text>> mListTxtValue;
    std::vector<engine::Ref<engine::Image>> mListImgIcon;
    std::vector<engine::Ref<engine::Object>> mListImgLight;
    // The bonus bar, which fills upwards, and what stands in its place once it is full.
    engine::Ref<engine::Object> objProcess, trArrowProcess, objBonusDone;
    engine::Ref<engine::Image> mImgProcessBg, mImgProcess;
    engine::Ref<engine::Text> txtArrowProcess;
    // What the player is told that a spin can bring.
    engine::Ref<engine::Text> txtPromise;
    engine::Ref<engine::Image> imgPromise;
    engine::Ref<engine::Object> objBonusHint;
    bool initialized = false;

    void Init() override;
    void ShowPopup();
    bool IsTurning() const { return mTurn.has_value(); }
    void CompleteSpin();    // draws the buttons
    void RefreshProcess();  // and the bonus bar
    void RefreshPromise();

    void OnEnable() override { StartRoutine(CountTimeReset()); }
    void Update() override;
    void OnDisable() override;

private:
    struct Turn {
        float lastRotate, rotateTo;  // degrees: where the disc began, and its way from there
        float seconds = 0;
    };

    void BtnSpin_Pressed();
    void BtnSpinAds_Pressed();
    void OnRewardedAdCompleted();
    void Spin(const WheelData::Result& result);
    void ShowTurn(float share);
    void CheckLight();
    void EndTurn();
    void RefreshCountTimeReset();
    engine::Routine CountTimeReset();

    std::optional<Turn> mTurn;
    engine::Vec3 initialPosition;  // of the wheel, which shakes
};
