#include "battle/loop/MainGamePlay.h"
#include "battle/camera/TouchMap.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"

bool MainGamePlay::CheckHasSkillInScroll(int indexSkill) {
    return controlUI->CheckHasSkillInScroll(indexSkill);
}

void MainGamePlay::AddBtnSkillUnit(engine::Delegate<void(const InfoCallBackUnitSkillBtn&)> use,
                                   const InfoCallBackUnitSkillBtn& info) {
    controlUI->AddBtnSkillUnit(use, info);
}

void MainGamePlay::RemoveBtnSkillUnit(int indexSkill) { controlUI->RemoveBtnSkillUnit(indexSkill); }

bool MainGamePlay::CheckShowTutPerk() {
    constexpr int kMissionsOfANewcomer = 3;
    return GameData::Instance()->MissionsGroup()->CountMissionWin() < kMissionsOfANewcomer;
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
