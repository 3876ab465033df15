#include "battle/loop/MainGamePlay.h"
#include "battle/loop/CountTimeFinish.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/sound/SoundManager.h"
#include "units/records/DamageIntoUnit.h"
#include "units/unit/BaseUnit.h"

static const SoundsOfUnit& SoundsOf(const BaseUnit& unit) {
    return ManagerInfoUnit::Instance->GetDesign(unit.idUnit).sounds;
}

void MainGamePlay::ActiveStepUnitMove(BaseUnit* unit) {
    BattleMainGame::ActiveStepUnitMove(unit);
    SoundManager::PlayInBattle(SoundsOf(*unit).footstep);
}

void MainGamePlay::ActiveAttackUnit(BaseUnit* unit, bool isAttack, int index, int /*indexEvent*/) {
    const SoundsOfUnit& sounds = SoundsOf(*unit);
    if (isAttack)
        SoundManager::PlayInBattle(sounds.blow);
    else if (index >= 0 && size_t(index) < sounds.skills.size())
        SoundManager::PlayInBattle(sounds.skills[size_t(index)]);
}

void MainGamePlay::ActiveUnitBeHit(BaseUnit* unit, const DamageIntoUnit& hit) {
    if (!hit.isHarmless) SoundManager::PlayInBattle(SoundsOf(*unit).struck);
}

void MainGamePlay::ActiveUnitBeHitToDie(BaseUnit* unit, const DamageIntoUnit&) {
    constexpr float kSecondsToFall = 0.2f;
    SoundManager::PlayInBattle(SoundsOf(*unit).cry);
    countTimeFinishSystem->SetInfo(kSecondsToFall, {this, &MainGamePlay::ActiveSoundBodyFall});
}

void MainGamePlay::ActiveSoundBodyFall(int /*key*/) { SoundManager::PlayInBattle(IDs::SOUND_CB_BODY_FALL); }

void MainGamePlay::SoundExplosionVehicle() { SoundManager::PlayInBattle(IDs::SOUND_CB_ENEMY_EXPLOSION); }
