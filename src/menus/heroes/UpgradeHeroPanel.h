#pragma once
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "framework/ui/controls/TextButtons.h"
#include "menus/common/GameBasePanel.h"
#include "menus/heroes/EmojiShow.h"
#include "menus/heroes/PerkInfoUI.h"

// One hero, with the numbers of this level and the next. Gold buys the next level; at the last one, a video
// or gems buy the next rank, whose look stands beside the hero.
class UpgradeHeroPanel : public GameBasePanel {
public:
    using Text = engine::Ref<engine::Text>;
    using Image = engine::Ref<engine::Image>;
    using Button = engine::Ref<Utilities::Components::JustButton>;

    FIELDS_WITH_BASE(UpgradeHeroPanel, GameBasePanel, txtName, txtFood, imgFood, imgRank, imgRank2, txtRank,
                     txtRank2, imgLevelBarBG, imgLevelBar, txtLevelPercent, txtLevelCurrent, txtLevelNext,
                     txtHPCurrent, txtHPNext, txtAtkCurrent, txtAtkNext, txtAtkSpeedCurrent, txtAtkSpeedNext,
                     imgCurecyBtnRank, fxModel, model, modelUpgrade, btnEvolve, txtCostRankUp, btnEvolveAds,
                     objIconVideo, objTextFree, objEvolveHint, btnUpgrade, txtCostUpgrade, btnBackTutorial,
                     objPerkTouch, mRectContainerPerk, mListPerkUI, mRectContainerEmoji, mListEmojiUI,
                     mTxtEmojiNow)
    Text txtName, txtFood, mTxtEmojiNow;
    Image imgFood;            // or rage
    Image imgRank, imgRank2;  // the next rank and the present one
    Text txtRank, txtRank2;
    Image imgLevelBarBG, imgLevelBar;
    Text txtLevelPercent, txtLevelCurrent, txtLevelNext;
    Text txtHPCurrent, txtHPNext, txtAtkCurrent, txtAtkNext, txtAtkSpeedCurrent, txtAtkSpeedNext;
    engine::Ref<engine::SkeletonGraphic> fxModel, model, modelUpgrade;
    Button btnUpgrade, btnEvolve, btnEvolveAds, btnBackTutorial;
    Text txtCostUpgrade, txtCostRankUp;
    Image imgCurecyBtnRank;
    engine::Ref<engine::Object> objIconVideo, objTextFree, objEvolveHint;
    engine::Ref<engine::Object> objPerkTouch;  // for heroes whose skill a tap sets off in battle
    engine::Ref<engine::Object> mRectContainerPerk, mRectContainerEmoji;
    std::vector<engine::Ref<PerkInfoUI>> mListPerkUI;
    std::vector<engine::Ref<EmojiShow>> mListEmojiUI;

    bool initialized = false;

    using GameBasePanel::Init;
    void Init(CharacterData* hero);
    void Refresh();
    void OnStart() override;

private:
    void ShowModels();
    void ShowRankAndLevel();
    void ShowNumbers();
    void ShowUpgradeOffer();
    void ShowEvolveOffers();
    void RefreshPerk();

    void BtnUpgrade_Pressed();
    void BtnEvolve_Pressed();
    void BtnEvolveAds_Pressed();
    bool CanEvolve() const { return characterData->IsMaxLevel() && !characterData->IsMaxRank(); }
    void Evolve(CharacterData* hero);
    void UpgradeEffect();
    void SpawnEmojiLike();

    engine::Ref<CharacterData> characterData;
};
