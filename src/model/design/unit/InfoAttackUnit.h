#pragma once
#include <vector>

#include "engine/base/Math.h"
#include "engine/data/Fields.h"

// One blow of an attack: whom it reaches, what it does to them and how it looks. The kinds are numbers of
// TypeManager. It holds no lists, so that every hit can carry a copy at no cost.
struct InfoBlow {
    int id = 0;
    bool isDataOutMy = false;  // belongs to the table of added attacks, not to a unit
    bool isNotCritDmg = false;
    int indexAttack = 0;
    int typeAttack = 0;
    int raceAttack = 0;  // its element
    float distanceKnockBack = 0, timeKnockBack = 0;
    float timeActiveEffect = 0, valueActiveEffect = 0;  // of poison, fire, stun and so on
    float damAttack = 0;        // what it does where no unit deals it; above 0 every hit takes at least 1
    float damRateAttack = 0;    // factor on the attacker's attack
    int indexTargetGetDam = 0;  // the most targets; 0: all
    bool isXuyen = false;       // goes through whom it hits
    int idGun = 0, idBulletGun = 0, indexBullet = 0;
    int idEffect = 0;
    float effectScaleX = 0;
    int idEffectAtPosTarget = 0;
    int typeShake = 0;  // of the camera
    float rangeDropItem = 0, rangeBullet = 0;
    float minRangeAttackX = 0, maxRangeAttackX = 0, minRangeAttackY = 0, maxRangeAttackY = 0;
    int rdMinDam = 0, rdMaxDam = 0;                                // random damage on top
    bool isNotActiveOnBase = false;                                // spares bases
    float rateDamBySkill = 0;                                      // above 0: one more factor
    int orderPerk = 0;                                             // the perk that changes this attack
    engine::Vec2 sizeColl, offsetColl;                             // the box in which it hits
    float timeDPS = 0, firstTimeActiveDPS = 0, timeActiveDPS = 0;  // damage over time: period, first, length
    int indexAttackDPS = 0, indexAttackExplosion = 0;  // the attacks of its damage over time and blast
    int maxActiveDmgOnUnit = 0;  // above 0: hits everybody only once, however many blows there are
    int typeHelpActiveAttack = 0, posHelpActiveAttack = 0;  // how players are warned, and when
    float timeHelpActiveAttack = 0, delayHelpActive = 0;
    float timeStopCheckDirection = 0;                  // into the charge: from then on it aims no more
    int rateResKnockBack = 0;                          // the attacker stands firmer meanwhile, in percent
    float distanceForeHeight = 0, timeForeHeight = 0;  // throws its target up
    float timeCharge = 0;                              // before the blow
    float timeStopAtk = 0;                             // above 0: all blows count as the first
};

// One attack: its blow, and what differs from one blow of its animation to the next.
struct InfoAttackUnit : InfoBlow {
    // For each blow of the animation the attack, counted from 1, that it deals instead of this one.
    std::vector<int> arrIndexEventAttack;
    std::vector<float> distanceForeAttack, timeForeAttack;  // a leap forwards for each blow
    FIELDS(InfoAttackUnit, id, isDataOutMy, isNotCritDmg, indexAttack, typeAttack, raceAttack,
           distanceKnockBack, timeKnockBack, timeActiveEffect, valueActiveEffect, damAttack, damRateAttack,
           indexTargetGetDam, isXuyen, idGun, idBulletGun, indexBullet, idEffect, effectScaleX,
           idEffectAtPosTarget, typeShake, rangeDropItem, rangeBullet, minRangeAttackX, maxRangeAttackX,
           minRangeAttackY, maxRangeAttackY, rdMinDam, rdMaxDam, isNotActiveOnBase, rateDamBySkill, orderPerk,
           arrIndexEventAttack, sizeColl, offsetColl, timeDPS, firstTimeActiveDPS, timeActiveDPS,
           indexAttackDPS, indexAttackExplosion, maxActiveDmgOnUnit, typeHelpActiveAttack,
           posHelpActiveAttack, timeHelpActiveAttack, delayHelpActive, timeStopCheckDirection,
           distanceForeAttack, timeForeAttack, rateResKnockBack, distanceForeHeight, timeForeHeight,
           timeCharge, timeStopAtk)

    static const InfoAttackUnit defauntData;  // stands for an unknown attack
};
inline const InfoAttackUnit InfoAttackUnit::defauntData{};

// An attack while it is dealt, with what the attacker adds.
struct InfoAttackUnitData {
    InfoBlow baseData;
    engine::Vec3 posStart;
    float rateDamBonus = 0, rateBonusCrit = 0;
    engine::Vec2 directionHit;
    float atkToMeleeUnit = 0, atkToRangedUnit = 0, atkToFlyUnit = 0, atkToNomralUnit = 0, atkToBossUnit = 0;

    static const InfoAttackUnitData defauntData;
};
inline const InfoAttackUnitData InfoAttackUnitData::defauntData{};
