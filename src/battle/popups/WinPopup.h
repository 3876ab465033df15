#pragma once
#include <optional>

#include "battle/popups/ResultPopup.h"
#include "engine/ui/graphics/Image.h"

class RewardView;

// The battle is won. Bonus tokens (brains) turn into gold before the player's eyes, and a video triples gold
// and gems; after the very first mission that takes no video.
class WinPopup : public ResultPopup {
public:
    FIELDS_WITH_BASE(WinPopup, ResultPopup, rewardViewsPool, rewardViewsGrid, txtGemRW, imgGem, txtBrainRW,
                     btnVideo, objTextFree, imgAds, efectStar2, efectStar3, fxModelGold, fxModelBrain)
    std::vector<engine::Ref<RewardView>> rewardViewsPool;  // cells for what is no currency
    engine::Ref<engine::Object> rewardViewsGrid;
    engine::Ref<engine::Text> txtGemRW, txtBrainRW;
    engine::Ref<engine::Object> imgGem;
    engine::Ref<engine::Button> btnVideo;
    engine::Ref<engine::Object> objTextFree, imgAds;
    engine::Ref<engine::Object> efectStar2, efectStar3;  // for the bonus, and for the triple reward
    engine::Ref<engine::SkeletonGraphic> fxModelGold, fxModelBrain;

    void SetInfo(const std::vector<RewardInfo>& rwComp, int indexBonusCount, ControlUIGamePlay* hud);
    void BtnWatchAds_Pressed();
    void OnRewardedAdCompleted(bool isCompleted);
    void ClaimReward();  // the two thirds that are not paid yet; once

private:
    engine::Routine Present(int indexBonusCount);
    void ShowVideoOffer();
    void ShowGifts(const std::vector<RewardInfo>& rewards);
    void ShowGems();
    void CombieBrain(int indexBonusCount);
    void ReportVideo();

    engine::Ref<ControlUIGamePlay> controlUI;
    int totalGem = 0;
    bool mTripled = false;
};

// A cell with a reward, which tells its name when it is tapped.
class RewardPopupWin : public engine::Component {
public:
    FIELDS(RewardPopupWin, iconRW, textSl, mBtnClik)
    engine::Ref<engine::Image> iconRW;
    engine::Ref<engine::Text> textSl;
    engine::Ref<engine::Button> mBtnClik;

    void SetInfo(engine::SpriteRef icon, int sl, const RewardInfo& reward);
    void ClickReward();
    void OnCreate() override;

private:
    std::optional<RewardInfo> rewardInfo;
};
