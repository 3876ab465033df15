"""Makes the unit designs (Datas/DataInfoUnit) and their AI plans (Datas/DataPlanAIUnit).

Health, attack, speed and prices come from Data/Units.json: change them there and run this again. What a unit
can do in a battle is told here. Members that are left out keep their default.

Run it from anywhere: python3 tools/content/units.py
"""
import plans
from layout import read, write
from plans import ABOVE_RANK, CHANCE, RAGE, REACHES_X, REACHES_Y, condition, groups, seconds

MADE = "Made by tools/content/units.py."
MELEE, SHOT, EXPLOSION, PUSHING_BLOW = 1, 2, 3, 4
STUN = 13                                 # an attack's element
GROUND_BOX, WHILE_CHARGING = 2, 2         # how and when an attack is announced
TO_TARGET, FLIES, BOMB = 5, 2, 20         # way, movement and look of a thrown item
AFTER_ATTACK, WHEN_RAGE_IS_FULL = 1, 8    # when a skill fires
PLAY_ATTACK = 28                          # what it does: an animation and an attack of its own
UNIT, BASE, THROWN = 1, 2, 4              # body kinds
STANDS, SMALL_PUSH, LARGE_PUSH = 1, 3, 4  # ways to die

characters = {row["oldId"]: row for row in read("Data/Units")}
guns = {gun["id"]: gun for gun in read("Datas/DataInfoGuns/InfoGuns")["allInfoGun"]["arrInfoGuns"]}


def attack(kind, reach, depth, box, offset=(0, 0), rate=1, targets=1, element=0, effect_time=0, push=0,
           push_time=0, shake=0, gun=0, pierces=False, spares_bases=False, charge=0):
    """Reaches `reach` beyond the target's edge and `depth` up and down; `targets` 0 hits all in the box.

    `charge` is a pause before the blow, in seconds, while a box on the ground shows where it will fall.
    """
    record = {
        "typeAttack": kind, "raceAttack": element, "distanceKnockBack": push, "timeKnockBack": push_time,
        "timeActiveEffect": effect_time, "damAttack": 1, "damRateAttack": rate, "indexTargetGetDam": targets,
        "isXuyen": pierces, "idGun": gun, "typeShake": shake, "rangeBullet": reach + 1 if gun else 0,
        "maxRangeAttackX": reach, "minRangeAttackY": -depth, "maxRangeAttackY": depth,
        "isNotActiveOnBase": spares_bases, "sizeColl": list(box), "offsetColl": list(offset),
    }
    if charge:
        record |= {
            "typeHelpActiveAttack": GROUND_BOX, "posHelpActiveAttack": WHILE_CHARGING,
            "timeHelpActiveAttack": charge, "timeCharge": seconds(charge),
        }
    return record


def blow(reach=0.7, depth=0.3, box=(1.3, 0.9), offset=(0.5, 0), kind=MELEE, **values):
    return attack(kind, reach, depth, box, offset, **values)


def push_blow(**values):
    return blow(kind=PUSHING_BLOW, **values)


def shot(gun, reach, depth=0.1, box=(0.2, 0.2), **values):
    return attack(SHOT, reach, depth, box, gun=gun, **values)


def thrown(item, attack_number, speed):
    """Something that flies in an arc to where the target stands, `speed` units a second."""
    return {
        "typeItem": item, "idAtkItem": attack_number, "typeItemMove": TO_TARGET, "typeItemUnitMove": FLIES,
        "sppedMoveItem": speed * 10,
    }


def skill(number, animation, attack_number, moment, *conditions, cooldown=0, first=0, from_rank=1, throws=None):
    """All conditions must hold when it is used. Below `from_rank` the unit does not have the skill."""
    return {
        "id": number, "typeSkill": moment, "idSkill": PLAY_ATTACK, "indexSkill": animation,
        "infoItemDrops": [throws] if throws else [], "countDown": cooldown, "firstCountDown": first,
        "listDkActive": groups([condition(ABOVE_RANK, indexAction=from_rank - 1)]) if from_rank > 1 else [],
        "listDkUseSkill": groups(list(conditions)), "idAttack": attack_number,
    }


def chance(percent):
    return condition(CHANCE, indexAction=percent)


def design(unit, attacks, skills, body):
    """The design record, its members in the record's order."""
    row = characters.get(unit, {"recruitable": True, "speed": 0})
    record = {
        "id": unit, "isZombie": not row["recruitable"], "isBaseNormal": False, "name": row.get("name"),
        "isAttackBase": True, "isTypeRange": row.get("mainAttackType") == 2, "hp": row.get("hp", 1), "guns": [],
        "luck": row.get("luck"), "critDmg": 2, "atkMeleeBase": row.get("meleeAtk"),
        "atkRangeBase": row.get("rangeAtk"), "speedMin": row["speed"], "speedMax": row["speed"],
        "speedFirst": row["speed"] / 2, "timePrepare": row.get("prepare"),
        "courageCost": row.get("foodRequired"), "countDownSpawm": row.get("cooldown"),
        "speedAttack": row.get("meleeAtkSpeed"), "speedAttackRange": row.get("rangerAtkSpeed"),
        "rangeAttackX": attacks[0]["maxRangeAttackX"] if attacks else 0, "rangeAttackY": 1, "armor": 0,
        "rageCost": row.get("rageRequired"), "rageGain": row.get("rageGain"), "isBeHit": False,
        "isNotBeStun": False, "isNotBlood": False, "knockBackResist": 0, "fearResist": 0, "typeVatThe": UNIT,
        "zObjectSize": 0.4, "heightObject": 1.4, "typeMove": 1, "combatType": row.get("mainAttackType"),
        "typeInBattle": 1, "arrTypeDie": [STANDS, SMALL_PUSH], "arrRateTypeDie": [3, 1], "personalities": [1],
        "xChangeGoal": 1.5, "yChangeGoal": 0.6, "timeStepMove": 0.24, "rank": 1,
        "arrInfoAttackUnit": [{"id": number, **values} for number, values in enumerate(attacks, 1)],
        "arrInfoSkillUnit": skills, "isCanControl": False, "listIdSkillControl": [], "listIdAttackControl": [],
    }
    unknown = body.keys() - record.keys()
    assert not unknown, f"unit {unit}: {unknown}"
    return record | body


def lean(value):
    """Without the members that hold their default; the elements of lists all stay."""
    if isinstance(value, dict):
        return {name: lean(member) for name, member in value.items() if member not in (0, None, "", [], [0, 0])}
    return [lean(element) for element in value] if isinstance(value, list) else value


def make(unit, plan_set, attacks=(), skills=(), **body):
    record = lean(design(unit, list(attacks), list(skills), body))
    write(f"Datas/DataInfoUnit/InfoUnit{unit}", MADE, {"idUnit": str(unit), "infoUnit": record})
    write(f"Datas/DataPlanAIUnit/PlanAIUnit{unit}", MADE, {"idUnit": str(unit), "allPlanUse": plan_set})


IN_REACH = (REACHES_X, REACHES_Y)
HERO = {"isCanControl": True, "listIdAttackControl": [1]}
HEAVY = {"isNotBeStun": True, "knockBackResist": 100, "arrTypeDie": [STANDS], "arrRateTypeDie": [1]}
BUILDING = HEAVY | {
    "isBaseNormal": True, "isAttackBase": False, "isNotBlood": True, "typeVatThe": BASE, "timeStepMove": 0,
}

# Guard. The bash is the second skill: the battle gives that one its sound.
make(2, plans.fighter(critical_attack=2, steerable=True), [
    blow(),
    blow(push=2.5, push_time=0.15, shake=1),
    push_blow(rate=1.5, element=STUN, effect_time=1.5, push=3, push_time=0.15, shake=1),
    push_blow(box=(2.2, 2.4), rate=1.5, targets=0, element=STUN, effect_time=1.5, push=4, push_time=0.2,
              shake=2),
], [
    skill(2, 2, 4, AFTER_ATTACK, chance(25), *IN_REACH, cooldown=8, from_rank=3),
    skill(1, 1, 3, AFTER_ATTACK, chance(25), *IN_REACH, cooldown=3),
], listIdSkillControl=[1], **HERO)

# Gunner. The long shot leaves through a gun that needs no bullet in flight.
make(14, plans.fighter(critical_attack=2, has_gun=True, steerable=True), [
    shot(20, reach=6),
    shot(20, reach=6, push=1.5, push_time=0.1, shake=1),
    shot(4, reach=8, box=(0.2, 0.4), targets=0, pierces=True, shake=1),
    attack(EXPLOSION, 6, 0.3, box=(2.4, 1.6), rate=2, targets=0, push=3, push_time=0.15, shake=2),
], [
    skill(1, 1, 4, AFTER_ATTACK, *IN_REACH, cooldown=12, first=6, throws=thrown(BOMB, 4, speed=6)),
    skill(2, 2, 3, AFTER_ATTACK, chance(20), *IN_REACH, from_rank=2),
], guns=[guns[20], guns[4]], listIdSkillControl=[1, 2], **HERO)

# Devil. The wide swing is for devils of rank 2, which come in later areas.
make(1, plans.fighter(critical_attack=2), [
    blow(),
    blow(push=2, push_time=0.15),
    push_blow(box=(1.7, 1.2), rate=1.8, targets=3, push=3, push_time=0.15),
], [
    skill(1, 1, 3, AFTER_ATTACK, chance(20), *IN_REACH, cooldown=6, from_rank=2),
], arrTypeDie=[STANDS, SMALL_PUSH, LARGE_PUSH], arrRateTypeDie=[4, 3, 1])

# Devil Dog. Runs for the truck unless somebody stands in its way, and flinches at every hit.
make(7, plans.fighter(critical_attack=2), [
    blow(reach=0.6, box=(1.2, 0.9)),
    blow(reach=0.6, box=(1.4, 0.9), rate=1.2, push=2.5, push_time=0.15),
], isBeHit=True, heightObject=0.9, arrRateTypeDie=[1, 1], personalities=[3], timeStepMove=0.2)

# Devil Knight, the first boss. His heavy cuts show early where they will fall.
make(23, plans.fighter(critical_attack=2), [
    blow(reach=1.3, depth=0.5, box=(2.4, 1.4), targets=2),
    blow(reach=1.3, depth=0.5, box=(2.4, 1.4), targets=2, push=3, push_time=0.15, shake=1),
    push_blow(reach=1.8, depth=0.6, box=(3.2, 1.6), rate=2, targets=0, push=4, push_time=0.25, shake=2,
              charge=0.9),
    push_blow(reach=2, depth=1, box=(4.4, 2.4), offset=(0, 0), rate=2.5, targets=0, element=STUN, effect_time=1,
              push=4, push_time=0.25, shake=3, charge=1.2),
], [
    skill(1, 1, 3, AFTER_ATTACK, chance(40), *IN_REACH, cooldown=8, first=4),
    skill(2, 2, 4, AFTER_ATTACK, chance(40), *IN_REACH, cooldown=16, first=10),
], armor=8, zObjectSize=0.6, heightObject=2.2, typeInBattle=2, timeStepMove=0.36, **HEAVY)

# The player's food truck, as strong as at its first level. At full rage its kitchen fan blows the devils back.
make(1001, plans.truck(), [
    shot(3, reach=7, depth=3.5),
    push_blow(reach=14, depth=3.5, box=(14, 3.2), offset=(0.5, -0.5), rate=1.5, targets=0, push=1.5,
              push_time=0.3, spares_bases=True),
], [
    skill(1, 1, 2, WHEN_RAGE_IS_FULL, condition(RAGE, indexAction=100)),
], name="Food Truck", isTypeRange=True, hp=8000, guns=[guns[3]], atkMeleeBase=20, atkRangeBase=20, speedMin=60,
    speedMax=60, speedFirst=60, speedAttackRange=1.2, zObjectSize=5.5, heightObject=2.4, combatType=2,
    **BUILDING)

# The enemy's base, as strong as in the first mission; the stages add to its health.
make(1002, plans.building(), name="Barrier", hp=1200, zObjectSize=8, heightObject=3, combatType=1, **BUILDING)

# What carries everything thrown (9000), and the bang that a fallen devil leaves behind (1005).
for carrier, name in ((9000, "Thrown item"), (1005, "Last bang")):
    make(carrier, plans.thrown(), name=name, isAttackBase=False, typeVatThe=THROWN, zObjectSize=0.2,
         heightObject=0.2, typeMove=2, timeStepMove=0, **HEAVY)
