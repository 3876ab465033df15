#include "menus/settings/ZombiaryPanel.h"

#include <algorithm>

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/Widgets.h"
#include "model/GameData.h"
#include "model/heroes/Answers.h"
#include "model/heroes/UnitsGroup.h"

using Utilities::Common::ComponentExtension;
using Utilities::Common::Format;

REGISTER_COMPONENT(ZombieSlotView)
REGISTER_COMPONENT(ZombiaryPanel)

void ZombieSlotView::OnCreate() {
    mTogViewDetail->changed.Add({this, [this](bool on) {
                                     if (on) mShowInfoZombie(mCharacterData);
                                 }});
    mImgNotUnlock->click.Add({this, [this] { Widgets::Refuse(this, "You have not met this one yet"); }});
}

void ZombieSlotView::Init(CharacterData* devil, engine::Delegate<void(CharacterData*)> onChosen) {
    mCharacterData = devil;
    mShowInfoZombie = std::move(onChosen);
    mImgAvatar->sprite = devil->GetIcon();
    Widgets::SetShown(mImgAvatar, devil->Viewed());
    Widgets::SetShown(mImgNotUnlock, !devil->Viewed());
    mTogViewDetail->SetOnSilently(false);
    mTogViewDetail->SetEnabled(devil->Viewed());
}

// ---- the panel

void ZombiaryPanel::Init() {
    constexpr int kFirstReservedId = 240, kLastReservedId = 245;
    listZombieDatas.clear();
    for (CharacterData* devil : GameData::Instance()->UnitsGroup()->GetZombieUnits())
        if (devil->Id() < kFirstReservedId || devil->Id() > kLastReservedId) listZombieDatas.push_back(devil);
    // The easy ones, whom he meets first, come first; ids tell only when a devil was drawn.
    std::ranges::stable_sort(listZombieDatas, {}, [](const auto& devil) { return devil->baseData().rarity; });
}

void ZombiaryPanel::LoadListZombie() {
    int lastViewed = GameData::Instance()->UnitsGroup()->LastZombieViewedId(), found = 0;
    ZombieSlotView* chosen = nullptr;
    mToggleGroupZombie->allowsNone = true;
    ComponentExtension::Free(mListZombieSlotView);
    for (CharacterData* devil : listZombieDatas) {
        ZombieSlotView* cell =
            ComponentExtension::Obtain(mListZombieSlotView, mToggleGroupZombie->GetObject());
        cell->Init(devil, {this, &ZombiaryPanel::ShowInfoZombie});
        Widgets::SetShown(cell, true);
        if (!devil->Viewed()) continue;
        ++found;
        if (!chosen || devil->Id() == lastViewed) chosen = cell;
    }
    mTxtFound->text = Format("Found: {0}/{1}", found, listZombieDatas.size());
    if (chosen) chosen->mTogViewDetail->SetOn(true);
    mToggleGroupZombie->allowsNone = !chosen;
}

void ZombiaryPanel::ShowInfoZombie(CharacterData* devil) {
    GameData::Instance()->UnitsGroup()->SetLastZombieViewed(devil->Id());
    auto place = std::find(listZombieDatas.begin(), listZombieDatas.end(), devil) - listZombieDatas.begin();
    mTxtZombieName->text = devil->GetName();
    mTxtDifficult->text = "Level: " + devil->GetRarity();
    mTxtKillsCount->text = Format("Kills: {0}", devil->KillsCount());
    mTxtZombieDescription->text = devil->GetDescription();
    mTxtZombieIndex->text = Format("{0}/{1}", place + 1, listZombieDatas.size());
    Widgets::ShowHero(*mModel, *devil, {"idle1"}, devil->baseData().skin);
    ShowWhomHeFears(*devil);
}

void ZombiaryPanel::ShowWhomHeFears(const CharacterData& devil) {
    const Answers answers(devil);
    Widgets::SetShown(mFears, !answers.isEverybody);
    std::vector<CharacterData*> feared = answers.heroes;
    feared.resize(mFeared.size());
    if (answers.next) *std::ranges::find(feared.begin(), feared.end() - 1, nullptr) = answers.next;
    for (size_t i = 0; i < feared.size(); ++i) mFeared[i]->Show(feared[i]);
}
