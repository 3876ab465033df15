/*
 * Puts one unit into a battle against a file of dummies or a base, and records what its skill does
 * to them. The constructor sets up both sides, takes away the unit's other skills and hooks Look
 * to the battle's steps. From then on each step notes when the skill is used, what health the
 * dummies lose and how they are stunned, slowed or moved. Watch lets the battle run until that use
 * and a little longer, and the results are read afterwards.
 */
#include "units/cast/Trial.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <set>

#include "battle/effects/Cast.h"
#include "engine/data/Resources.h"
#include "model/heroes/UnitDefinitions.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BrainUnit.h"

namespace {
constexpr float kLineOfTrial = -2.3f, kScratch = 0.0001f, kLongestWait = 45;
constexpr int kEnoughHealth = 100000;
constexpr const char* kStageWithBarrier =
    R"({"listEnemysStart": [{"id": 1002, "amount": 1, "indexPosition": -1,
    "typeTag": 2, "idSkin": 1, "hpAdd": 100000, "infoPosSpawnCustom": {"type": 1, "pos": [7.36, 0.55]}}]})";
}  // namespace

Trial::Trial(int idUnit, int idSkill, int rank, Target target) : mIdSkill(idSkill) {
    const auto& table = *engine::Resources::Load<std::vector<CharacterDefinition>>("Data/Units");
    const CharacterDefinition& row = *std::ranges::find(table, idUnit, &CharacterDefinition::oldId);
    // After the first win, for in the first battle the Guard's chances are certain.
    BattleSetup setup{.won = 1};
    // Only a hero needs the special stage, which puts a devils' barrier in his way.
    if (target == Target::Base && row.recruitable) setup.stage = kStageWithBarrier;
    if (row.recruitable) setup.team = {{row.id, 1, rank}};
    if (std::getenv("PICTURES")) battle.Do("size 960x540");
    battle.Start(setup);
    BattleRun::Game().baseUnitA->brainUnit->SetTimeScale(0);

    unit = row.recruitable
               ? &BattleRun::Send(idUnit, {-2.5f, kLineOfTrial})
               : &BattleRun::Place(idUnit, BattleRun::kDevils, {6, kLineOfTrial},
                                   R"({"keyLinkIntoUnit": [501], "rank": )" + std::to_string(rank) + "}");
    const int foes = row.recruitable ? BattleRun::kDevils : BattleRun::kHeroes;
    // The first unit on the other side is taken for the base, so nothing else may be sent to that
    // side before this.
    if (target == Target::Base)
        WatchDummy(*BattleRun::Units(foes).at(0));
    else
        PlaceDummies(row.recruitable ? Cast::kDevil : Cast::kGuard, foes);
    // Kept apart from the unit, so that IsUsed can ask whether the unit is still in the battle
    // after its death.
    mKey = unit->Key();
    mAttack = std::max(unit->infoUnit.atkMelee, unit->infoUnit.atkRange);
    KeepOnlyTheSkill();
    // Hooked up last, so that Look finds the dummies and the skill ready. The handler holds this,
    // so a Trial must stay where it was built.
    battle.stepped.Add([this] { Look(); });
}

// They stand in a close file, neither walk nor strike, and are of no kind against which anybody has a bonus.
void Trial::PlaceDummies(int idDummy, int side) {
    // The design is changed before the dummies are placed, for they are made from it.
    InfoUnit& design = BattleRun::Design(idDummy);
    design.hp = kEnoughHealth;
    design.speedMin = design.speedMax = design.speedFirst = 0;
    design.typeInBattle = design.combatType = 0;
    design.arrInfoSkillUnit.clear();
    // The file runs away from the unit, so dummy 0 is the nearest. Against a hero they stand at
    // 1.75, 2.0, 2.25 and so on, against a devil at 1.75, 1.5, 1.25.
    const float behind = side == BattleRun::kDevils ? 0.25f : -0.25f;
    for (int i = 0; i < kDummies; ++i) {
        BaseUnit& dummy = BattleRun::Place(idDummy, side, {1.75f + behind * float(i), kLineOfTrial});
        dummy.infoUnit.updateTimeSpeedAttack = true;
        dummy.infoUnit.timeWaitAttack = dummy.infoUnit.timeWaitAttackMain = 1000;
        WatchDummy(dummy);
    }
}

void Trial::WatchDummy(BaseUnit& dummy) {
    // The index is taken before the push below and fits both lists, which must grow together. The
    // handler goes through the index because a reference into mWatched would not survive its
    // growth.
    dummy.actionUnit->HitAction.Add([this, index = dummies.size(), &data = dummy.baseUnitData](float) {
        mWatched[index].typeAttack = data.typeAttackBeHitNow;
        mWatched[index].raceAttack = data.raceAttackBeHitNow;
    });
    dummies.push_back(&dummy);
    mWatched.push_back({.health = dummy.unitHpData.hp});
}

void Trial::KeepOnlyTheSkill() {
    AllSkillInfoSkillUnitData& skills = unit->controlSkillUnit->allSkillUnitData;
    InfoUnitData& info = unit->infoUnit;
    // For a plain attack no id matches, so all skills go.
    for (const InfoSkillUnit& other : info.basedata.arrInfoSkillUnit)
        if (other.id != mIdSkill) skills.RemoveSkill(skills.ById(other.id, false)->keySkillInList);

    // A critical hit doubles, and comes only to a skill that waits for one.
    bool wantsLuck = false;
    if (const InfoSkillUnitData* skill = Skill())
        for (const ListConditionAction& group : skill->basedata.listDkUseSkill)
            wantsLuck |= std::ranges::count(group.dkActions, TypeManager::DKACTION_IS_WILL_CRIT_ATTACK,
                                            &ConditionAction::typeDk) > 0;
    info.rateBonusCritDmg = 2;
    info.isWillCritAttack = false;
    info.tileCrit = wantsLuck ? 30 : 0;
    // In a trial of the plain attack the attacks keep their full strength.
    if (mIdSkill == kPlainAttack) return;

    std::vector<InfoAttackUnit>& attacks = info.basedata.arrInfoAttackUnit;
    std::vector<int> plain = attacks[0].arrIndexEventAttack;
    // Gathers every attack that the plain one may use. The numbers count from 1, and 0 means none;
    // one that occurs twice is just set twice.
    plain.insert(plain.end(), {1, attacks[0].indexAttackDPS});
    for (int number : plain) {
        if (number == 0) continue;
        InfoAttackUnit& attack = attacks[size_t(number - 1)];
        // The unit goes on striking, which some skills wait for, but its blows stay below what
        // LookAtDummy counts as a wound, push nobody and carry no element.
        attack.damRateAttack = kScratch;
        attack.distanceKnockBack = 0;
        attack.raceAttack = TypeManager::ATTACK_RACE_NORMAL;
    }
}

InfoSkillUnitData* Trial::Skill() const {
    return unit->controlSkillUnit->allSkillUnitData.ById(mIdSkill, false);
}

// Some skills book no use: one that replaces an attack, and one that is the end of its unit.
bool Trial::IsUsed() {
    if (mUsedAt || !BattleRun::Game().GetUnitDic(mKey)) return true;
    const InfoSkillUnitData* skill = Skill();
    if (!skill) return unit->baseUnitData.actionState == TypeManager::UNIT_STATE_ATTACK;
    if (skill->typeSkillCurr != TypeManager::SKILL_TYPE_COUNT_ATTACK) return skill->countUseSkill > 0;
    // The counter falls back to 0 when the skill takes an attack's place. If it has gone 1, 2, 3,
    // attacksUntilUse stands at 4, and the next 0 means that the fourth attack was the skill. At
    // the start both are 0, which is no use yet.
    if (unit->baseUnitData.countAttackUnit == 0) return attacksUntilUse > 0;
    attacksUntilUse = unit->baseUnitData.countAttackUnit + 1;
    return false;
}

bool Trial::Watch(float secondsAfter) {
    const bool wantsTap = Skill() && Skill()->typeSkillCurr == TypeManager::SKILL_TYPE_TOUCH_SKILL;
    auto isFighting = [&] {
        return unit->iconTouchSkill->ActiveSelf() && unit->infoUnit.updateTimeSpeedAttack;
    };
    // A skill that waits for a tap gets it once its icon shows and the unit is fighting. If that
    // never happens, the wait below runs out and Watch returns false.
    if (wantsTap && battle.Until(isFighting, kLongestWait)) battle.Tap(*unit->iconTouchSkill);
    if (!battle.Until([&] { return mUsedAt.has_value(); }, kLongestWait)) return false;
    battle.Pass(secondsAfter);
    return true;
}

void Trial::Look() {
    mNow += BattleMainGame::deltaTime;
    if (!mUsedAt && IsUsed()) {
        mUsedAt = mNow;
        // Must be read at this moment, for the same step sets the time to 0 further down.
        if (Skill()) coolDown = Skill()->countTimeCdUse;
    }
    // Once is enough.
    if (mUsedAt && mIdSkill == kPlainAttack) unit->infoUnit.timeWaitAttack = 1000;
    if (InfoSkillUnitData* skill = mUsedAt ? Skill() : nullptr;
        skill && skill->typeSkillCurr != TypeManager::SKILL_TYPE_PASS_BE_ATTACK) {
        skill->isCdDone = false;
        skill->countTimeCdUse = 0;
    }

    const MotionUnit& own = *unit->motionUnit;
    hasWarned |= own.lineDirecAtk || own.rangeAreaAtk || own.effectWarningSkill1;
    for (size_t i = 0; i < dummies.size(); ++i) LookAtDummy(i);
    TakePicture();
}

void Trial::LookAtDummy(size_t index) {
    constexpr int kMostScratches = 2;
    const BaseUnit& dummy = *dummies[index];
    Watched& before = mWatched[index];
    // Stores the new health and gives the loss since the last step, so 1000 falling to 850 is a
    // loss of 150. Healing comes out negative and is ignored, and blows within one step make a
    // single wound.
    const int lost = std::exchange(before.health, dummy.unitHpData.hp) - dummy.unitHpData.hp;
    // What a fire on the ground adds is not the skill's.
    if (lost > kMostScratches && before.typeAttack != TypeManager::ATTACK_TYPE_AREA) {
        // Compared before the wound is added, or it could never exceed the strongest.
        if (Percent(lost) > Strongest()) element = before.raceAttack;
        wounds.push_back({int(index), Percent(lost), mNow});
    }

    const MotionUnit& motion = *dummy.motionUnit;
    if (motion.isActiveStun) stunSeconds = motion.timeActiveStun;
    if (motion.isActiveTimeScale) {
        chillSeconds = motion.timeActiveScale;
        pace = dummy.brainUnit->timeScale;
    }
    // Follows the dummy until the skill is used and then stands still, so that only later movement
    // counts as a push.
    if (!mUsedAt) before.x = dummy.baseUnitData.position.x;
    pushed = std::max(pushed, std::abs(dummy.baseUnitData.position.x - before.x));
}

void Trial::TakePicture() {
    constexpr int kStepsBetween = 8, kPictures = 16;
    const char* folder = std::getenv("PICTURES");
    if (!folder || !mUsedAt) return;
    const int step = int(std::lround((mNow - *mUsedAt) / BattleMainGame::deltaTime));
    if (step % kStepsBetween != 0 || step / kStepsBetween >= kPictures) return;
    std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
    // Keeps the part of the test's name after the slash, which is the row's name. Starting at 100
    // gives every number three digits, from 100 to 220, so the pictures sort in order.
    name = name.substr(name.find('/') + 1) + "-" + std::to_string(100 + step) + ".png";
    battle.Picture(std::filesystem::path(folder) / name);
}

float Trial::Strongest() const {
    return wounds.empty() ? 0 : std::ranges::max(wounds, {}, &Wound::percent).percent;
}

int Trial::Victims() const {
    std::set<int> victims;
    for (const Wound& wound : wounds) victims.insert(wound.dummy);
    return int(victims.size());
}

std::vector<Trial::Wound> Trial::OnFirstVictim() const {
    std::vector<Wound> own = wounds;
    // The first victim is whoever was hurt first, not necessarily dummy 0. Without wounds there is
    // nothing to test, so wounds[0] is not read.
    std::erase_if(own, [&](const Wound& wound) { return wound.dummy != wounds[0].dummy; });
    return own;
}

BaseUnit& Trial::Friend() {
    const BaseUnitData& data = unit->baseUnitData;
    BaseUnit& other = BattleRun::Place(Cast::kRoyalGuard, data.indexTag, {0.3f, kLineOfTrial + 0.8f});
    other.brainUnit->SetTimeScale(0);
    other.unitHpData.hp = 1;
    return other;
}

// Strikes the unit with a blow of 100 from the first dummy's place and lets one step pass for it
// to count. If health falls from 500 to 420, it returns 80 and puts 500 back.
int Trial::Suffers(int typeAttack, int raceAttack) {
    InfoBlow blow;
    blow.typeAttack = typeAttack;
    blow.raceAttack = raceAttack;
    blow.damAttack = 100;
    blow.damRateAttack = 1;
    const int before = unit->unitHpData.hp;
    unit->infoMyself->AddDmgIntoVT(
        DmgUnitHelper::GetDmgIntoUnit({.typeHit = TypeManager::HIT_ATTACK_ALL,
                                       .typeVatThe = TypeManager::VATTHE_UNIT,
                                       .posStartHit = dummies[0]->baseUnitData.position},
                                      blow));
    battle.Step();
    return before - std::exchange(unit->unitHpData.hp, before);
}
