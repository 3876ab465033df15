#include "menus/common/rewards/RewardView.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/gifts/ItemsGroup.h"
#include "model/heroes/UnitsGroup.h"

REGISTER_COMPONENT(RewardView)
REGISTER_COMPONENT(RewardInfoView)

void RewardView::Init(const RewardInfo& reward) {
    mImgIcon->sprite = reward.GetIcon();
    mTxtQuantity->text = reward.GetShortDescription();
    mTxtInfo1->text = mTxtInfo2->text = "";
    if (reward.Type() == IDs::REWARD_TYPE_PRE_UNIT) {
        mTxtInfo1->text = reward.GetName();
    } else if (reward.Type() == IDs::REWARD_TYPE_POWER_UP) {
        if (PowerUpItemData* item = GameData::Instance()->ItemsGroup()->GetPowerUpItem(reward.Id())) {
            if (reward.Value() > 1) mTxtQuantity->text = "x" + std::to_string(reward.Value());
            mTxtInfo1->text = item->GetName();
            mTxtInfo2->text = item->GetAttributeDescription();
        }
    } else if (reward.Type() == IDs::REWARD_TYPE_UNLOCK_SKILL) {
        if (UnitData* item = GameData::Instance()->UnitsGroup()->GetUnit(true, reward.Id()))
            mTxtInfo1->text = item->GetName();
    } else if (reward.Type() == IDs::REWARD_TYPE_UNLOCK_CHARACTER) {
        if (CharacterData* hero = GameData::Instance()->UnitsGroup()->GetCharacterData(reward.Id())) {
            mTxtInfo1->text = hero->GetName();
            mTxtInfo2->text = hero->GetRarity();
        }
    }
    // A gift without an amount has the whole card for its picture.
    bool counted = !mTxtQuantity->text.empty();
    mImgIcon->GetRect()->anchorMin.y = counted ? 0.24f : 0;
}

void RewardInfoView::Init(const RewardInfo& reward) {
    mRewardInfo = reward;
    SetSprite(reward.GetIcon());
    if (label()) label()->text = "x" + std::to_string(reward.Value());
}

void RewardInfoView::OnStart() { mBtnInfo->click.Add({this, &RewardInfoView::BtnInfo_Pressed}); }

void RewardInfoView::BtnInfo_Pressed() {
    if (!mRewardInfo) return;
    UITooltips::Option option{mRewardInfo->GetIcon(), mRewardInfo->Value(), mRewardInfo->GetDescription()};
    CoreGameBase::UI::MainPanel::instance()->ShowOptionsToolTip(mBtnInfo->GetObject()->Rect(), {option}, 650);
}
