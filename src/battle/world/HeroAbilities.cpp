#include "battle/world/HeroAbilities.h"

#include <algorithm>

#include "battle/world/WorldControlStage.h"
#include "model/design/WorldInfoGameplay.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"

namespace {

// The kinds of values in the table of abilities.
enum AbilityValue {
    kMoreShots = 1,
    kBounces,
    kShotsOfBurst,
    kPiercing,
    kAttack,
    kAttackSpeed,
    kCriticalHits,
    kHealth,
    kHealthAfterStage = 10,
    kHealthPerKill,
    kSecondsUnhurt,
    kDamageOfShots,
    kSpeedOfShots = 15,
    kClip = 20,
    kAddedSkill = 24
};

constexpr float kStrengthAfterBounce = 0.7f, kReachOfBounce = 4;
constexpr float kLostByPiercing = 0.2f;

bool IsForShotsAlone(int kind) {
    return kind <= kPiercing || kind == kDamageOfShots || kind == kSpeedOfShots || kind == kClip;
}

void EnlargeClip(InfoGun& gun, float share) {
    for (int* rounds : {&gun.clipSize, &gun.bulletReload, &gun.indexBullet})
        *rounds = std::max(int(float(*rounds) * (1 + share)), 1);
}

// For the steered hero alone: a whole party with rockets would leave nobody else anything to do. Whoever
// takes it again has it a level higher.
void AddSkill(BaseUnit& hero, int idSkill, int level) {
    if (!hero.IsControlled() || !hero.controlSkillUnit) return;
    if (InfoSkillUnitData* known = hero.controlSkillUnit->allSkillUnitData.ById(idSkill, true))
        known->SetLevel(std::max(known->level, level));
    else
        hero.AddSkillIntoUnit({.id = idSkill, .level = level});
}

void Add(BaseUnit& hero, int kind, float value, int timesTaken) {
    InfoUnitData& info = hero.infoUnit;
    switch (kind) {
        case kMoreShots:
            info.bonusExtraShot += int(value);
            info.rateExtraShot = 100;
            break;
        case kBounces:
            info.bonusBounce += int(value);
            info.rateDmgBounce = kStrengthAfterBounce;
            info.rangeFindTargetBounce = kReachOfBounce;
            break;
        case kShotsOfBurst:
            info.bonusBrustShot += int(value);
            break;
        case kPiercing:
            info.bonusPiercing += int(value);
            info.rateBaseDmgPiercing = 1;
            info.rateDmgPiercing = kLostByPiercing;
            break;
        case kAttack:
            info.bonusAtkBoost += value;
            break;
        case kAttackSpeed:
        case kSpeedOfShots:
            info.bonusAtkSpeedBoost += value;
            break;
        case kCriticalHits:
            info.bonusCritChanceBoost += int(value);
            break;
        case kHealth:
            info.bonusPercentMaxHp += value;
            break;
        case kHealthAfterStage:
            info.bonusPercentRegenHpEndRoundBoost += value;
            break;
        case kHealthPerKill:
            info.bonusPercentRegenHpKillBoost += value;
            break;
        case kSecondsUnhurt:
            info.bonusTimeInvincibleShieldBoost += value;
            break;
        case kDamageOfShots:
            info.percentBaseAtk += value;
            break;
        case kClip:
            for (InfoGun& gun : info.basedata.guns) EnlargeClip(gun, value);
            break;
        case kAddedSkill:
            AddSkill(hero, int(value), timesTaken);
            break;
    }
}

}  // namespace

bool HeroAbilities::IsForShots(const Ferrowind::AbilitiesSkillDefinition& ability) {
    return std::ranges::any_of(ability.Attributes,
                               [](const auto& attribute) { return IsForShotsAlone(attribute.id); });
}

bool HeroAbilities::Shoots(const BaseUnit& hero) {
    const std::vector<InfoGun>& guns = hero.infoUnit.basedata.guns;
    return !guns.empty() && guns.front().typeGun == TypeManager::ID_GUN_BULLET_DIRECTION;
}

void HeroAbilities::Give(BaseUnit& hero, const std::vector<int>& idsTaken) {
    InfoUnitData& info = hero.infoUnit;
    info.RefreshAbilitiesSkill();
    info.percentBaseAtk = 1;
    info.basedata.guns = ManagerInfoUnit::Instance->GetInfoUnit(info.basedata.id, false).basedata.guns;
    for (int id : idsTaken) {
        const auto* ability = WorldControlStage::worldInfoGameplay().GetAbilitySkill(id);
        if (!ability || (IsForShots(*ability) && !Shoots(hero))) continue;
        int timesTaken = int(std::ranges::count(idsTaken, id));
        for (const auto& attribute : ability->Attributes)
            Add(hero, attribute.id, attribute.value, timesTaken);
    }
    info.RefreshInfoPickAbilitiesSkill();
    hero.otherHelp->SetupGunForUnit();

    int gained = info.hp - hero.unitHpData.maxHp;
    hero.RefreshHP();
    if (gained > 0) hero.RegenhpByValue(gained);
}
