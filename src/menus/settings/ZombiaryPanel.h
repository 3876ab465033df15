#pragma once
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "menus/common/GameBasePanel.h"
#include "menus/common/HeroFace.h"
#include "model/heroes/CharacterData.h"

// A devil in the bestiary's list. One that the player has not met yet can't be chosen.
class ZombieSlotView : public engine::Component {
public:
    FIELDS(ZombieSlotView, mImgAvatar, mImgNotUnlock, mTogViewDetail)
    engine::Ref<engine::Image> mImgAvatar;
    engine::Ref<engine::Button> mImgNotUnlock;  // lies over the cell, and says why
    engine::Ref<engine::Toggle> mTogViewDetail;

    void Init(CharacterData* devil, engine::Delegate<void(CharacterData*)> onChosen);
    void OnCreate() override;

private:
    engine::Ref<CharacterData> mCharacterData;
    engine::Delegate<void(CharacterData*)> mShowInfoZombie;
};

// The bestiary: all devils, and what the player knows of the chosen one. It opens where it was left.
class ZombiaryPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(ZombiaryPanel, GameBasePanel, mListZombieSlotView, mToggleGroupZombie, mTxtFound,
                     mTxtZombieName, mTxtDifficult, mTxtKillsCount, mTxtZombieDescription, mTxtZombieIndex,
                     mModel, mFears, mFeared)
    std::vector<engine::Ref<ZombieSlotView>> mListZombieSlotView;
    engine::Ref<engine::ToggleGroup> mToggleGroupZombie;
    engine::Ref<engine::Text> mTxtFound, mTxtZombieName, mTxtDifficult, mTxtKillsCount, mTxtZombieDescription,
        mTxtZombieIndex;
    engine::Ref<engine::SkeletonGraphic> mModel;
    engine::Ref<engine::Object> mFears;  // shown when not everybody can hurt the devil
    std::vector<engine::Ref<HeroFace>> mFeared;

    void Init() override;
    void LoadListZombie();
    void ShowInfoZombie(CharacterData* devil);
    void OnEnable() override { LoadListZombie(); }

private:
    void ShowWhomHeFears(const CharacterData& devil);

    std::vector<engine::Ref<CharacterData>> listZombieDatas;
};
