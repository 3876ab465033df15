#include "menus/common/rewards/EvolveView.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"
#include "menus/common/Widgets.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/art/AssetsCollection.h"
#include "model/heroes/UnitsGroup.h"

REGISTER_COMPONENT(EvolveView)

void EvolveView::Init(const RewardInfo& reward) {
    CharacterData* hero = GameData::Instance()->UnitsGroup()->GetCharacterData(reward.Id());
    if (reward.Type() != IDs::REWARD_TYPE_UNLOCK_CHARACTER || !hero) return;
    mRank = hero->Rank();
    ShowRank(mRank - 1);
    ShowPercent(100);
    Widgets::ShowHero(*model, *hero, Widgets::kCheer);
}

engine::Routine EvolveView::PlayFX() {
    constexpr float kSeconds = 0.75f;
    co_await engine::Seconds(0.5f);
    for (float time = 0; time < kSeconds; time += engine::Time::Delta()) {
        ShowPercent(100 - 100 * engine::ease::QuadOut(time / kSeconds));
        co_await engine::NextFrame();
    }
    ShowPercent(0);
    ShowRank(mRank);
    Widgets::Pop(imgRank->GetObject(), 0.35f);
}

void EvolveView::ShowPercent(float percent) {
    txtLevelPercent->text = std::to_string(std::lround(percent)) + "%";
    Widgets::SetWidth(imgLevelBar, percent / 100 * imgLevelBarBG->GetRect()->Size().x);
}

void EvolveView::ShowRank(int rank) {
    txtRank->text = std::to_string(rank);
    imgRank->sprite = AssetsCollection::instance().GetRankIcon(std::max(rank, 1));
}
