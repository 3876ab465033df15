#pragma once
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/time/Routine.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "model/economy/RewardInfo.h"

class CharacterData;

// A hero who has just gone up a rank: the full bar of levels runs empty, and the new rank takes the place of
// the old one.
class EvolveView : public engine::Component {
public:
    FIELDS(EvolveView, txtLevelPercent, imgLevelBarBG, imgLevelBar, txtRank, imgRank, model)
    engine::Ref<engine::Text> txtLevelPercent, txtRank;
    engine::Ref<engine::Image> imgLevelBarBG, imgLevelBar, imgRank;
    engine::Ref<engine::SkeletonGraphic> model;

    void Init(const RewardInfo& reward);  // of a hero; any other is ignored
    void OnEnable() override { StartRoutine(PlayFX()); }

private:
    engine::Routine PlayFX();
    void ShowPercent(float percent);
    void ShowRank(int rank);

    int mRank = 1;
};
