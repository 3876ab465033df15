#pragma once
#include "model/IDs.h"

// The battle ids of heroes and devils under short names, so that tests read well.
namespace Cast {

inline constexpr int kGuard = IDs::OLD_UNIT_1_GUARD;
inline constexpr int kGunner = IDs::OLD_UNIT_2_GUNNER;
inline constexpr int kKnight = IDs::OLD_UNIT_3_KNIGHT;
inline constexpr int kFighter = IDs::OLD_UNIT_4_FIGHTER;
inline constexpr int kWaterWitch = IDs::OLD_UNIT_5_WATER_WITCH;
inline constexpr int kDarkWitch = IDs::OLD_UNIT_6_DARK_WITCH;
inline constexpr int kWitch = IDs::OLD_UNIT_7_WITCH;
inline constexpr int kBlacksmith = IDs::OLD_UNIT_8_BLACKSMITH;
inline constexpr int kRoyalGuard = IDs::OLD_UNIT_9_ROYALGUARD;
inline constexpr int kArmoredWarrior = IDs::OLD_UNIT_10_ARMORED_WARRIOR;
inline constexpr int kDevil = IDs::OLD_UNIT_11_DEVIL;
inline constexpr int kDog = IDs::OLD_UNIT_12_DEVIL_DOG;
inline constexpr int kPup = IDs::OLD_UNIT_50_DEVIL_DOG_MINI;
inline constexpr int kTree = IDs::OLD_UNIT_13_DEVIL_TREE;
inline constexpr int kBigDevil = IDs::OLD_UNIT_14_DEVIL_BIG;
inline constexpr int kRock = IDs::OLD_UNIT_15_DEVIL_ROCK;
inline constexpr int kBread = IDs::OLD_UNIT_32_STALE_BREAD;
inline constexpr int kEarth = IDs::OLD_UNIT_16_DEVIL_EARTH;
inline constexpr int kBomb = IDs::OLD_UNIT_17_DEVIL_BOOM;
inline constexpr int kOneEye = IDs::OLD_UNIT_18_DEVIL_ONE_EYE;
inline constexpr int kFireTree = IDs::OLD_UNIT_19_DEVIL_FIRE_TREE;
inline constexpr int kDevilKnight = IDs::OLD_UNIT_20_DEVIL_KNIGHT;
inline constexpr int kDevilRoyalKnight = IDs::OLD_UNIT_21_DEVIL_ROYAL_KNIGHT;
inline constexpr int kDragon = IDs::OLD_UNIT_22_DEVIL_DRAGON;
inline constexpr int kDevilGunner = IDs::OLD_UNIT_23_DEVIL_GUNNER;
inline constexpr int kAnneBonny = IDs::OLD_UNIT_24_ANNE_BONNY;
inline constexpr int kFireGolem = IDs::OLD_UNIT_25_FIRE_GOLEM;
inline constexpr int kGladiator = IDs::OLD_UNIT_26_GHOST_GLADIATOR;
inline constexpr int kHeadlessKnight = IDs::OLD_UNIT_27_HEADLESS_KNIGHT;
inline constexpr int kIceDrake = IDs::OLD_UNIT_28_ICE_DRAKE;
inline constexpr int kRobin = IDs::OLD_UNIT_29_ROBIN_H;
inline constexpr int kMorgan = IDs::OLD_UNIT_30_MORGAN_LEFAY;

}  // namespace Cast
