#include <map>

#include "battle/effects/LookOfItem.h"
#include "content/Content.h"
#include "engine/data/Resources.h"
#include "model/Config.h"
#include "model/design/BattleTables.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/InfoSkillAttackAdd.h"
#include "model/design/unit/InfoUnit.h"

// The rules for the designs of units, for guns and for added skills (docs/units.md).
namespace designs {

using T = TypeManager;
const std::string kDesign = "Datas/DataInfoUnit/InfoUnit";

Ids Fighters() {
    Ids ids = FilesOf(kDesign);
    std::erase_if(ids, [](int id) { return id >= Config::ID_CB_SKILL_BOOM; });
    return ids;
}
std::vector<Row> AllGuns() {
    return File("Datas/DataInfoGuns/InfoGuns").Object("allInfoGun").Rows("arrInfoGuns");
}
Row Added() { return File("Datas/DataInfoGuns/InfoSkillAttackAdd").Object("infoSkillAttackAdd"); }

const Row* WithId(const std::vector<Row>& rows, int id) {
    auto found = std::ranges::find(rows, id, [](const Row& row) { return row["id"]; });
    return found == rows.end() ? nullptr : &*found;
}

bool HasSize(const Row& row, const char* field) {
    auto size = row.json->value(field, std::vector<float>{0, 0});
    return size[0] != 0 && size[1] != 0;
}

void NeedsBoth(const Row& row, const char* one, const char* other) {
    row.Expect((row.Number(one) > 0) == (row.Number(other) > 0), one, std::string("goes with ") + other);
}

// What a skill can do at each moment that sets it off; anything else would never happen.
const std::map<int, Ids> kAnswers = {
    {T::SKILL_TYPE_PASS_ATTACK, {T::IDSKILL_ATTACK, T::IDSKILL_ATTACK_SKILL_TU_TAT}},
    {T::SKILL_TYPE_PASS_BE_ATTACK,
     {T::IDSKILL_DONT_BE_HIT, T::IDSKILL_IMM_EXPLOSION, T::IDSKILL_EVADE_MELEE, T::IDSKILL_SUMMON_NEAR,
      T::IDSKILL_BLINK_TARGET_BACK, T::IDSKILL_IMMUTE_DMG, T::IDSKILL_IMMUTE_DMG_MELEE,
      T::IDSKILL_IMMUTE_DMG_RANGE, T::IDSKILL_IMMUTE_DMG_EXPLOSION}},
    {T::SKILL_TYPE_TOUCH_SKILL,
     {T::IDSKILL_TOUCH_REGEN_HP, T::IDSKILL_TAUNT, T::IDSKILL_BUFF, T::IDSKILL_WIND_ALL_ENEMY,
      T::IDSKILL_ACTIVE_ATTACK_TU_TAT, T::IDSKILL_ATTACK_SKILL_TU_TAT}},
    {T::SKILL_TYPE_DIE_SKILL, {T::IDSKILL_HS, T::IDSKILL_DIE_EXPLOSION, T::IDSKILL_SUMMON_NEAR}},
    {T::SKILL_TYPE_IN_RANGE,
     {T::IDSKILL_SELF_EXPLOSION, T::IDSKILL_ATTACK_SKILL_TU_TAT, T::IDSKILL_ACTIVE_NOW}},
    {T::SKILL_TYPE_TIME_ACTIVE,
     {T::IDSKILL_ATTACK, T::IDSKILL_SUMMON_NEAR, T::IDSKILL_JUMP_TO_RANGER, T::IDSKILL_FIRST_ATTACK,
      T::IDSKILL_BUFF_HEAL_AREA}},
    {T::SKILL_TYPE_TRIGGER, {T::IDSKILL_ATTACK_SKILL_TU_TAT}},
    {T::SKILL_TYPE_ADD_DMG_ATK, {0}},
    {T::SKILL_TYPE_INTO_UNIT_LINK, {T::IDSKILL_ATTACK_SKILL_TU_TAT}},
    {T::SKILL_TYPE_COUNT_ATTACK, {T::IDSKILL_CONVERT_ATTACK}},
    {T::SKILL_TYPE_LINK_BUTTON, {T::IDSKILL_ACTIVE_NOW, T::IDSKILL_ATTACK_SKILL_TU_TAT}},
};
// These need neither a plan nor an animation.
const Ids kActAtOnce = {T::IDSKILL_DONT_BE_HIT,
                        T::IDSKILL_IMMUTE_DMG,
                        T::IDSKILL_IMMUTE_DMG_MELEE,
                        T::IDSKILL_IMMUTE_DMG_RANGE,
                        T::IDSKILL_IMMUTE_DMG_EXPLOSION,
                        T::IDSKILL_DIE_EXPLOSION,
                        T::IDSKILL_SELF_EXPLOSION,
                        T::IDSKILL_BUFF_HEAL_AREA,
                        T::IDSKILL_ACTIVE_NOW,
                        T::IDSKILL_CONVERT_ATTACK,
                        0};
const Ids kLastForAWhile = {T::IDSKILL_BUFF, T::IDSKILL_IMMUTE_DMG, T::IDSKILL_IMMUTE_DMG_MELEE,
                            T::IDSKILL_IMMUTE_DMG_RANGE, T::IDSKILL_IMMUTE_DMG_EXPLOSION};
const Ids kNeedAnAttack = {T::IDSKILL_DIE_EXPLOSION,        T::IDSKILL_ATTACK,
                           T::IDSKILL_SELF_EXPLOSION,       T::IDSKILL_WIND_ALL_ENEMY,
                           T::IDSKILL_BUFF_HEAL_AREA,       T::IDSKILL_CONVERT_ATTACK,
                           T::IDSKILL_ACTIVE_ATTACK_TU_TAT, 0};
constexpr int kEndlessClip = 9999;

void IsEmitter(const Row& emitter) {
    emitter.HaveOneLength({"amountItem", "delayTimeFire", "distanceItem", "typeAngleFire", "minAngle",
                           "maxAngle", "minMainAngleFire", "maxMainAngleFire", "delayFireItemInTurn",
                           "speedItem", "offsetFire"});
    emitter.AreOneOf("typeAngleFire", FromTo(1, 5));
}

// The attacks and skills of a unit's design, or of the table of added ones.
class Arsenal {
public:
    Arsenal(const Row& owner, bool isAdded)
        : mOwner(owner), mAttacks(owner.Rows("arrInfoAttackUnit")), mIsAdded(isAdded) {
        mNumbers = FromTo(0, int(mAttacks.size()));
        for (const Row& attack : mAttacks) mWithoutGun.insert(attack["indexAttackDPS"]);
        for (const Row& attack : mAttacks) mWithoutGun.insert(attack["indexAttackExplosion"]);
        for (const Row& item : owner.RowsAnywhere("infoItemDrops")) mWithoutGun.insert(item["idAtkItem"]);
    }

    void Check() const {
        for (int number = 0; const Row& attack : mAttacks) IsAttack(attack, ++number);
        std::vector<Row> skills = mOwner.Rows("arrInfoSkillUnit");
        mOwner.Expect(IdsOf(skills).size() == skills.size(), "arrInfoSkillUnit", "two skills share an id");
        for (const Row& skill : skills) IsSkill(skill);
    }

private:
    const Row* Attack(int number) const {
        return number >= 1 && mNumbers.contains(number) ? &mAttacks[size_t(number - 1)] : nullptr;
    }

    void IsAttack(const Row& attack, int number) const {
        attack.Expect(attack["id"] == number, "id", "attacks are found by their place, counted from 1");
        attack.Is("isDataOutMy", mIsAdded);
        attack.IsOneOf("typeAttack",
                       FromTo(1, 9, {T::ATTACK_TYPE_MYSELF, T::ATTACK_TYPE_AREA, T::ATTACK_TYPE_ELEMENT}));
        attack.IsOneOf("raceAttack", FromTo(0, 15));
        attack.IsAbove("damRateAttack", 0);
        attack.IsAbove("damAttack", 0);
        attack.Expect(attack["rdMinDam"] <= attack["rdMaxDam"], "rdMinDam", "is above rdMaxDam");
        double below = attack.Number("minRangeAttackY"), above = attack.Number("maxRangeAttackY");
        attack.Expect(below == -above || (below == -1 && above == -1), "minRangeAttackY",
                      "should be minus maxRangeAttackY");
        attack.Expect(HasSize(attack, "sizeColl") || attack.Number("timeActiveDPS") > 0, "sizeColl",
                      "is empty");
        attack.HaveOneLength({"distanceForeAttack", "timeForeAttack"});
        NeedsBoth(attack, "distanceKnockBack", "timeKnockBack");
        NeedsBoth(attack, "distanceForeHeight", "timeForeHeight");
        for (const char* effect : {"idEffect", "idEffectAtPosTarget"})
            attack.IsOneOf(effect, FromTo(0, 11, {2, 5, 6, 8}));  // the others show nothing
        int element = attack["raceAttack"];
        if (Ids{T::ATTACK_RACE_LIGHTING, T::ATTACK_RACE_FREEZE, T::ATTACK_RACE_STUN, T::ATTACK_RACE_COLD}
                .contains(element))
            attack.IsAbove("timeActiveEffect", 0);
        if (element == T::ATTACK_RACE_COLD) attack.IsAbove("valueActiveEffect", 0);

        attack.AreOneOf("arrIndexEventAttack", mNumbers);
        attack.IsOneOf("indexAttackExplosion", mNumbers);
        attack.IsOneOf("indexAttackDPS", mNumbers);
        if (const Row* overTime = Attack(attack["indexAttackDPS"])) {
            overTime->Expect(!(*overTime)["indexAttackDPS"], "indexAttackDPS",
                             "each tick would start one more");
            overTime->IsAbove("timeDPS", 0);
            overTime->IsAbove("timeActiveDPS", 0);
        }
        bool isShot = attack["typeAttack"] == T::ATTACK_TYPE_RANGE && !mWithoutGun.contains(number) &&
                      !attack.Count("arrIndexEventAttack");
        if (!mIsAdded && (isShot || attack["idGun"])) HasItsGun(attack);
    }

    void HasItsGun(const Row& attack) const {
        std::vector<Row> guns = mOwner.Rows("guns");
        attack.IsOneOf("idGun", IdsOf(guns));
        const Row* gun = WithId(guns, attack["idGun"]);
        if (!gun) return;
        int kind = (*gun)["typeGun"];
        bool flies = kind == T::ID_GUN_BULLET_DIRECTION;
        const BulletOfGun* bullet =
            engine::Resources::Load<SetInfoGunScriptable>("Datas/DataInfoGuns/InfoGuns")
                ->allInfoGun.GetBullet((*gun)["id"]);
        if (flies)
            gun->Expect(bullet && bullet->IsFor(mOwner["id"]), "id",
                        "InfoGuns has no bullet for this unit's");
        else if (Ids{T::ID_GUN_SHOOTGUN, T::ID_GUN_SNIPER, T::ID_GUN_PISTOL, T::ID_TYPE_GUN_U3}.contains(
                     kind))
            attack.IsAbove("rangeBullet", attack.Number("maxRangeAttackX") - 0.01);
        else
            gun->IsOneOf("typeGun", {T::ID_GUN_ONE_BULLET, T::ID_GUN_EXPLOSION});
        bool runsOut = (flies || attack["indexBullet"] > 0) && (*gun)["clipSize"] < kEndlessClip;
        attack.Expect(!runsOut || gun == &guns[0] || mOwner["isAutoReloadBullet"], "idGun",
                      "would run out, and only the first gun is reloaded");
    }

    void IsSkill(const Row& skill) const {
        int kind = skill["typeSkill"], deed = skill["idSkill"];
        auto answers = kAnswers.find(kind);
        if (answers == kAnswers.end())
            return skill.Expect(false, "typeSkill", "nothing sets such a skill off");
        skill.IsOneOf("idSkill", answers->second);
        skill.Is("isDataOutMy", mIsAdded);
        skill.IsOneOf("idAttack", mNumbers);
        skill.Expect(!skill.Number("percentDmgBase"), "percentDmgBase",
                     "is ignored; use the attack's damRateAttack");
        HasConditions(skill);
        if (!kActAtOnce.contains(deed) && kind != T::SKILL_TYPE_INTO_UNIT_LINK &&
            !skill.Count("arrCanSlotSkillAdd"))
            skill.Expect(skill["indexSkill"] > 0, "indexSkill", "the skill needs an animation");
        if (kNeedAnAttack.contains(deed)) skill.IsAbove("idAttack", 0);
        if (kLastForAWhile.contains(deed)) skill.IsAbove("timeActive", 0);
        if (kind == T::SKILL_TYPE_IN_RANGE)
            skill.Expect(HasSize(skill, "sizeCollActive"), "sizeCollActive", "is empty");
        if (kind == T::SKILL_TYPE_TIME_ACTIVE)
            skill.Expect(skill.Number("countDown") != 0 || skill.Count("listDkUseSkill"), "countDown",
                         "the skill would go off in every step");
        if (kind == T::SKILL_TYPE_TRIGGER) HasAPrice(skill);
        if (deed == T::IDSKILL_CONVERT_ATTACK)
            skill.Expect(skill["idAttack"] <= 3, "idAttack", "only the attacks 1 to 3 have an animation");
        if (deed == T::IDSKILL_ACTIVE_NOW) skill.IsOneOf("id", FromTo(1, 13, {2, 9, 10}));
        if (deed == T::IDSKILL_SUMMON_NEAR) IsSummons(skill);
        if (skill["isUseUnitLink"]) IsLinked(skill);
        ThrowsItems(skill);
        HasLevels(skill.Member("infoLevelSkill"));
    }

    static void HasAPrice(const Row& skill) {
        std::vector<Row> conditions = skill.Member("listDkUseSkill").RowsAnywhere("dkActions");
        auto isPrice = [](const Row& row) {
            return row["typeDk"] == T::DKACTION_RAGE_OUT && row["indexAction"] <= 100;
        };
        skill.Expect(std::ranges::any_of(conditions, isPrice), "listDkUseSkill",
                     "names no rage of at most 100");
    }

    static void IsSummons(const Row& skill) {
        skill.Expect(skill.Count("idUnit") > 0, "idUnit", "is empty");
        skill.AreOneOf("idUnit", Fighters());
        skill.IsOneOf("typeGroup", FromTo(-1, T::TAG_INDEX_ZOMBIE, {0}));
        skill.IsOneOf("typeAppearSummon", {1, 2});
        skill.IsOneOf("typeSkillSummonUnit", {1, 2});
        if (skill["typeSkillSummonUnit"] != T::TYPE_SKILL_SUMMON_UNIT_CLONE) return;
        for (const char* factor : {"addStatCloneHp", "addStatCloneAtk", "addStatCloneSpeed",
                                   "addStatCloneAtkSpeed", "addStatCloneSize"})
            skill.IsAbove(factor, 0);
    }

    void IsLinked(const Row& skill) const {
        std::vector<Row> skills = (skill["isDataOutMySkillLink"] ? Added() : mOwner).Rows("arrInfoSkillUnit");
        skill.IsOneOf("idSkillLink", IdsOf(skills));
        if (const Row* linked = WithId(skills, skill["idSkillLink"]))
            linked->Expect(linked->Count("infoItemDrops") > 0, "infoItemDrops",
                           "a linked skill throws something");
    }

    void ThrowsItems(const Row& skill) const {
        Row emitter = skill.Member("boPhatSkillData");
        if (emitter["id"]) {
            IsEmitter(emitter);
            skill.Expect(skill.Count("infoItemDrops") > 0, "infoItemDrops", "an emitter needs its bullet");
        }
        for (const Row& item : skill.Rows("infoItemDrops")) {
            item.IsOneOf("idAtkItem", FromTo(1, int(mAttacks.size())));
            if (emitter["id"]) {
                item.Is("typeItem", T::ID_ANIM_SKILL_BULLET_1);
                continue;
            }
            item.Expect(LookOfItem::Of(item["typeItem"]), "typeItem", "effects/Items has no such row");
            item.IsOneOf("typeItemMove", FromTo(1, 8));
            Ids staying = {T::TYPE_ITEM_MOVE_NOW_TARGET, T::TYPE_ITEM_MOVE_NOW_TARGET_RANDOM,
                           T::TYPE_ITEM_MOVE_STAND_MY_FACING};
            if (!staying.contains(item["typeItemMove"])) item.IsAbove("sppedMoveItem", 0);
        }
    }

    static void HasLevels(const Row& levels) {
        for (const Row& row : levels.Rows("infoAbilityLevelSkills")) {
            row.IsOneOf("typeAbilityLU", FromTo(1, 5));
            row.Expect(row.Count("values") == levels["levelMax"], "values", "should be as many as levelMax");
        }
    }

    Row mOwner;
    std::vector<Row> mAttacks;
    bool mIsAdded;
    Ids mNumbers;     // of its attacks, and 0 for none
    Ids mWithoutGun;  // attacks that an item or another attack brings to the target
};

void HasABody(const Row& unit, int id) {
    bool isBase = id == Config::ID_CB_BASE_ALLY || id == Config::ID_CB_BASE_ZOMBIE;
    unit.Is("isBaseNormal", isBase);
    unit.Is("typeVatThe", isBase ? T::VATTHE_BARRIER_MISSION : id == 9000 ? T::VATTHE_SOUL : T::VATTHE_UNIT);
    unit.IsAbove("hp", 0);
    unit.IsOneOf("typeMove", FromTo(0, 2));
    unit.IsOneOf("combatType", FromTo(0, 3));
    unit.IsOneOf("typeInBattle", {1, 2});
    unit.IsOneOf("dieCreateSurface", FromTo(0, 9));
    unit.HaveOneLength({"arrTypeDie", "arrRateTypeDie"});
    unit.AreOneOf("arrTypeDie", FromTo(1, 4));
    unit.AreOneOf("arrRateTypeDie", FromTo(1, 1000));
    unit.Expect(unit.Number("speedMin") <= unit.Number("speedMax"), "speedMin", "is above speedMax");
    if (unit["typeVatThe"] == T::VATTHE_UNIT) unit.IsAbove("timeStepMove", 0);

    if (std::ranges::count(unit.Numbers("arrTypeDie"), T::TYPE_DIE_EXPLOSION_BROKEN)) {
        Row pieces = File("Datas/ItemDieInfo/PartDieExplosion").Object("allInfoItemDie");
        unit.Expect(WithId(pieces.Rows("arrInfoItemUnit"), id), "arrTypeDie",
                    "PartDieExplosion has no pieces for it");
    }

    // Whoever runs for the truck sees only those who come this near.
    unit.AreOneOf("personalities", FromTo(1, 3));
    if (std::ranges::count(unit.Numbers("personalities"), T::TYPE_PERSONALITY_UNIT_ATTACK))
        for (const char* sight : {"xChangeGoal", "yChangeGoal"}) unit.IsAbove(sight, 0);
    if (Row stamina = unit.Member("infoStaminaUnitData"); stamina["maxMaxStamina"])
        for (const char* field : {"minMaxStamina", "minTimeRegen1Stamina"}) stamina.IsAbove(field, 0);
}

TEST_F(Content, UnitDesigns) {
    const Ids designs = FilesOf(kDesign);
    for (const Row& unit : File("Data/Units").Rows())
        unit.Expect(designs.contains(unit["oldId"]), "oldId",
                    "there is no " + kDesign + std::to_string(unit["oldId"]));
    for (int id : Fighters())
        Expect(FilesOf("Datas/DataPlanAIUnit/PlanAIUnit").contains(id),
               kDesign + std::to_string(id) + ": has no plans; there is no Datas/DataPlanAIUnit/PlanAIUnit" +
                   std::to_string(id));
    Ids addedSkills = IdsOf(Added().Rows("arrInfoSkillUnit")), guns = IdsOf(AllGuns());
    for (int id : designs) {
        File file(kDesign + std::to_string(id));
        file.Object().IsA<SetInfoUnitScriptable>();
        SetInfoUnitScriptable::Of(id);  // says which of its sounds and effects are not there
        Row unit = file.Object("infoUnit");
        unit.Is("id", id);
        if (id < Config::ID_CB_SKILL_BOOM) HasABody(unit, id);
        Arsenal(unit, false).Check();
        for (const Row& gun : unit.Rows("guns")) gun.IsOneOf("id", guns);
        for (const Row& skill : unit.Rows("arrInfoSkillAdd")) skill.IsOneOf("id", addedSkills);
        unit.AreOneOf("listIdSkillControl", IdsOf(unit.Rows("arrInfoSkillUnit")));
        unit.AreOneOf("listIdAttackControl", FromTo(1, unit.Count("arrInfoAttackUnit")));
    }
}

TEST_F(Content, GunsAndAddedSkills) {
    File emitters("Datas/DataInfoGuns/InfoBoPhat");
    emitters.Object().IsA<SetInfoBoPhatScriptable>();
    for (const Row& emitter : emitters.Object("allInfoBoPhat").Rows("arrInfoBoPhat")) IsEmitter(emitter);

    File("Datas/DataInfoGuns/InfoGuns").Object().IsA<SetInfoGunScriptable>();
    for (const Row& gun : AllGuns())
        for (const char* field : {"clipSize", "bulletReload", "indexBullet"}) gun.IsAbove(field, 0);

    File("Datas/DataInfoGuns/InfoSkillAttackAdd").Object().IsA<SetInfoSkillAttackAddScriptable>();
    Added().Expect(Added().Count("arrInfoAttackUnit") >= Config::ID_ATTACK_OUT_MY_DATA_GUN_HAVOC,
                   "arrInfoAttackUnit", "gun 29 uses the eleventh");
    Arsenal(Added(), true).Check();
}

}  // namespace designs
