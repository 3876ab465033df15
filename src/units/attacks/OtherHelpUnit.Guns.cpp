#include "units/attacks/OtherHelpUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "model/design/BattleTables.h"
#include "model/design/Rows.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

InfoGun* OtherHelpUnit::GetGun(int idGun) {
    auto found = dicInfoGun.find(idGun);
    return found == dicInfoGun.end() ? nullptr : &found->second;
}

void OtherHelpUnit::SetupGunForUnit() {
    dicInfoGun.clear();
    for (const InfoGun& gun : baseUnit->infoUnit.basedata.guns) dicInfoGun.try_emplace(gun.id, gun);
}

void OtherHelpUnit::AddGun(int idGun) {
    dicInfoGun.try_emplace(idGun, MainGamePlay::Instance->allInfoGuns->GetInfo(idGun));
}

void OtherHelpUnit::UpdateHeightImgBullet() {
    if (!posBullet.empty()) heightGunStartModeAuto = Muzzle().y - GetObject()->Position().y;
}

void OtherHelpUnit::AddIndexBulletIntoGun(int idGun, int indexBullet) {
    if (InfoGun* gun = GetGun(idGun)) gun->indexBullet += indexBullet;
}

void OtherHelpUnit::TakeRounds(int idGun, int rounds) {
    AddIndexBulletIntoGun(idGun, -(rounds + baseUnit->infoUnit.bonusRideReducBulletFire));
    CheckBulletGun(idGun);
}

void OtherHelpUnit::CheckBulletGun(int idGun) {
    const InfoGun* gun = GetGun(idGun);
    if (!gun) return;
    InfoUnitData& infoUnit = baseUnit->infoUnit;
    if (gun->indexBullet <= 0) {
        if (infoUnit.basedata.isAutoReloadBullet)
            StartTimedReload(*gun);
        else
            baseUnit->Triggers().reloadTrigger = true;
        infoUnit.isActiveReloadBullet = true;
    }
    ShowRounds(*gun);
}

void OtherHelpUnit::ShowRounds(const InfoGun& gun) {
    if (!baseUnit->IsControlled()) return;
    MainGamePlay::Instance->UpdateUIInfoGun(gun.indexBullet,
                                            float(baseUnit->infoUnit.bonusRideReducBulletFire));
}

// Says whether the clip is full.
bool OtherHelpUnit::Refill(InfoGun& gun, int rounds) {
    gun.indexBullet = std::min(gun.indexBullet + rounds, gun.clipSize);
    if (gun.indexBullet < gun.clipSize) return false;
    baseUnit->infoUnit.isActiveReloadBullet = false;
    return true;
}

void OtherHelpUnit::ReloadAddBullet(int idGun, int indexBullet) {
    InfoGun* gun = GetGun(idGun);
    if (gun && Refill(*gun, indexBullet)) baseUnit->Triggers().reloadTrigger = false;
}

void OtherHelpUnit::StartTimedReload(const InfoGun& gun) {
    mIdGunReloading = gun.id;
    ecdReload.Start(gun.timeReload, {this, &OtherHelpUnit::AutoReloadBulletDone},
                    {this, &OtherHelpUnit::UpdateCdBullet});
    if (!baseUnit->IsControlled()) return;
    MainGamePlay& battle = *MainGamePlay::Instance;
    battle.ActiveUIReloading();
    if (!iconReloadGun)
        iconReloadGun = battle.controlPoolsGP->ShowEffectReloadGunIcon(
            GetObject(), Position(), baseUnit->baseUnitData.facingRight,
            baseUnit->infoMyself->basedata.heightObject);
    battle.SoundReloadGun(gun.id);
}

void OtherHelpUnit::UpdateCdBullet(float rateTime) {
    if (baseUnit->IsControlled()) MainGamePlay::Instance->UpdateUIInfoCdReloadGun(rateTime);
}

void OtherHelpUnit::AutoReloadBulletDone() {
    InfoGun* gun = GetGun(mIdGunReloading);
    if (!gun) return;
    bool isFull = Refill(*gun, gun->bulletReload);
    ShowRounds(*gun);
    if (!isFull) return StartTimedReload(*gun);
    if (baseUnit->IsControlled()) MainGamePlay::Instance->ReloadingUIDone();
    HideReloadIcon();

    // The blast that goes with a reload may come again with the next one.
    if (!baseUnit->controlSkillUnit) return;
    if (auto* blast = baseUnit->controlSkillUnit->allSkillUnitData.ById(
            TypeManager::ID_SKILL_ADD_EXPLOSION_RELOAD, true))
        blast->countUseSkill = 0;
}

void OtherHelpUnit::HideReloadIcon() {
    if (EffectAnimPlay* icon = std::exchange(iconReloadGun, nullptr)) icon->Hide();
}

void OtherHelpUnit::ActiveDropAllBulletToReload() {
    InfoGun* gun = GetGun(baseUnit->infoUnit.idGunUse);
    if (!gun || gun->indexBullet >= gun->clipSize || ecdReload.IsRunning()) return;
    gun->indexBullet = 0;
    CheckBulletGun(gun->id);
}
