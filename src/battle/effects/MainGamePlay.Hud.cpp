#include "battle/loop/MainGamePlay.h"
#include "battle/camera/TouchMap.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "units/unit/BaseUnit.h"

bool MainGamePlay::CheckHasSkillInScroll(int keySkill) { return controlUI->CheckHasSkillInScroll(keySkill); }

void MainGamePlay::AddBtnSkillUnit(engine::Delegate<void(const InfoCallBackUnitSkillBtn&)> use,
                                   const InfoCallBackUnitSkillBtn& info) {
    controlUI->AddBtnSkillUnit(use, info);
}

void MainGamePlay::RemoveBtnSkillUnit(int keySkill) { controlUI->RemoveBtnSkillUnit(keySkill); }

// Heroes with a tap skill come late, so the hand stays until one has been used.
bool MainGamePlay::CheckShowTutPerk() {
    return !GameData::Instance()->TutorialsGroup()->IsFinished(TutorialsGroup::PERK);
}

void MainGamePlay::CompleteTutPerk() {
    if (!CheckShowTutPerk()) return;
    GameData::Instance()->TutorialsGroup()->Finish(TutorialsGroup::PERK);
    for (int key : GetListUnit(TypeManager::TAG_INDEX_ALLY))
        if (BaseUnit* unit = GetUnitDic(key)) unit->DropHandTutPerk();
}

engine::SpriteRef MainGamePlay::GetSpriteIconSkill(int indexPerk, int idUnit) {
    std::vector<UnitPerkData*> perks = GameData::Instance()->UnitsGroup()->GetPerks(idUnit);
    return indexPerk >= 0 && indexPerk < int(perks.size()) ? perks[size_t(indexPerk)]->GetIcon() : nullptr;
}

void MainGamePlay::ActiveUIControl() { controlUI->SetActiveUIControlUnit(); }

void MainGamePlay::UnActiveUIControl() {
    controlUI->UnActiveUIControlUnit();
    touchMap->CheckBackCamera();
}
