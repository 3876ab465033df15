#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/data/Resources.h"
#include "model/GameRun.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/Harm.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/Answers.h"
#include "model/heroes/UnitsGroup.h"

namespace {

using T = TypeManager;

// A fighter with an attack of 100 brings this much of it home.
float Share(std::vector<InfoAttackUnit> attacks, std::vector<InfoSkillUnit> skills, const InfoUnit& victim) {
    InfoUnit fighter;
    for (InfoAttackUnit& attack : attacks)
        if (attack.damRateAttack == 0) attack.damRateAttack = 1;
    fighter.arrInfoAttackUnit = std::move(attacks);
    fighter.arrInfoSkillUnit = std::move(skills);
    return Harm::Share(fighter, 100, victim);
}

InfoAttackUnit Attack(int type, int element = 0, float rate = 1) {
    InfoAttackUnit attack;
    attack.typeAttack = type;
    attack.raceAttack = element;
    attack.damRateAttack = rate;
    return attack;
}

}  // namespace

TEST(Harm, FollowsFromWhatAVictimResists) {
    const TestRun run;  // its designs are the game's own, whatever a test before had
    const InfoAttackUnit blow = Attack(T::ATTACK_TYPE_MELEE), shot = Attack(T::ATTACK_TYPE_RANGE),
                         blast = Attack(T::ATTACK_TYPE_EXPLOTION),
                         fire = Attack(T::ATTACK_TYPE_EXPLOTION, T::ATTACK_RACE_FIRE, 2),
                         thunder = Attack(T::ATTACK_TYPE_RANGE, T::ATTACK_RACE_THUNDER);
    const InfoUnit rock{.meleeResist = 100, .rangeResist = 60, .armor = 30}, earth{.thunderResist = 100};
    EXPECT_EQ(Share({blow}, {}, {}), 1);
    EXPECT_EQ(Share({blow}, {}, rock), 0);
    EXPECT_NEAR(Share({shot}, {}, rock), 0.1f, 0.011f) << "armour takes its part";
    EXPECT_EQ(Share({thunder}, {}, rock), 1);
    EXPECT_EQ(Share({thunder}, {}, earth), 0);

    // A shot that names what it deals, as casters have it, and a skill beside the usual attack.
    InfoAttackUnit cast = shot;
    cast.arrIndexEventAttack = {2};
    EXPECT_EQ(Share({cast, blast}, {}, rock), 1);
    InfoSkillUnit grenade{.typeSkill = T::SKILL_TYPE_PASS_ATTACK, .infoItemDrops = {{.idAtkItem = 2}}};
    EXPECT_EQ(Share({blow, fire}, {grenade}, rock), 0.5f) << "now and then";
    grenade.listDkActive.emplace_back();
    EXPECT_EQ(Share({blow, fire}, {grenade}, rock), 0) << "not from the start";

    // Of three blows in each attack a skill's only one is a third.
    InfoAttackUnit arrows = shot;
    arrows.arrIndexEventAttack = {1, 1, 1};
    grenade.listDkActive.clear();
    EXPECT_NEAR(Share({arrows, fire}, {grenade}, rock), 1 / 3.f, 0.01f);
    // Those whom he calls hurt for him.
    const InfoSkillUnit friends{.typeSkill = T::SKILL_TYPE_TIME_ACTIVE,
                                .idSkill = T::IDSKILL_SUMMON_NEAR,
                                .idUnit = {10},
                                .addStatCloneAtk = 0.8f};
    EXPECT_NEAR(Share({thunder}, {friends}, earth), 0.4f, 0.01f);

    // Only what lasts for the whole battle makes an attack useless.
    InfoUnit mole;
    mole.arrInfoSkillUnit.push_back({.typeSkill = T::SKILL_TYPE_PASS_BE_ATTACK,
                                     .idSkill = T::IDSKILL_IMMUTE_DMG_EXPLOSION,
                                     .timeActive = 4});
    EXPECT_EQ(Share({blast}, {}, mole), 1);
    mole.arrInfoSkillUnit[0].timeActive = 999;
    EXPECT_EQ(Share({blast}, {}, mole), 0);
    EXPECT_EQ(Share({blow}, {}, mole), 1);
}

TEST(Answers, KnowWhoseHelpIsNotHisOwnBlow) {
    constexpr int kDevilGunner = 23, kRobin = 30, kMorgan = 31, kBread = 32;
    Device device;
    GameRun game(device);
    auto share = [&](int hero, int devil) {
        const UnitsGroup& units = *game->UnitsGroup();
        return Answers::ShareOf(*units.GetCharacterData(hero), *units.GetCharacterData(devil));
    };
    EXPECT_LT(share(kRobin, kBread), Harm::kHardly) << "three small arrows";
    EXPECT_GT(share(kMorgan, kDevilGunner), Harm::kHardly) << "her gladiators";
}

TEST(Answers, AreThePlayersOwnHeroesAndTheNextWhoDoesBetter) {
    constexpr int kDevil = 11, kGunner = 2, kWitch = 7;
    Device device;
    GameRun game(device);
    const UnitsGroup& units = *game->UnitsGroup();
    const CharacterData& devil = *units.GetCharacterData(kDevil);
    EXPECT_TRUE(Answers(devil).isEverybody);

    InfoUnit& design = engine::Resources::Load<SetInfoUnitScriptable>(ManagerInfoUnit::strSrc +
                                                                      std::to_string(devil.baseData().oldId))
                           ->infoUnit;
    design.meleeResist = 100;
    design.rangeResist = 50;
    auto named = [&] {
        std::vector<int> ids;
        const Answers answers(devil);
        EXPECT_FALSE(answers.isEverybody);
        for (const CharacterData* hero : answers.heroes) ids.push_back(hero->Id());
        if (answers.next) ids.push_back(-answers.next->Id());
        return ids;
    };
    EXPECT_EQ(named(), std::vector{-kGunner}) << "the Guard can't";
    units.GetCharacterData(kGunner)->Unlock();
    EXPECT_EQ(named(), (std::vector{kGunner, -kWitch}));
    units.GetCharacterData(kWitch)->Unlock();
    EXPECT_EQ(named(), (std::vector{kWitch, kGunner}));
    for (int i = 0; i < 20; ++i) units.GetCharacterData(kGunner)->LevelUp();
    EXPECT_EQ(named(), (std::vector{kGunner, kWitch})) << "who is trained does more";
}
