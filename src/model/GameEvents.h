#pragma once
#include <map>
#include <vector>

#include "framework/common/EventDispatcher.h"
#include "model/economy/RewardInfo.h"
#include "model/missions/MissionDefinitions.h"

// What happens to the player's progress, for the screens that show it. The ids are those of IDs.

using Utilities::Common::BaseEvent;

class CurrencyChangedEvent : public BaseEvent {
public:
    CurrencyChangedEvent(int id, int additionalValue) : id(id), additionalValue(additionalValue) {}
    int id, additionalValue;
};

// A hero, or a vehicle skill (isSkill), went up a level or a rank.
class UnitUpgradeEvent : public BaseEvent {
public:
    UnitUpgradeEvent(bool isSkill, int id) : isSkill(isSkill), id(id) {}
    bool isSkill;
    int id;
};

class UnitUnlockedEvent : public BaseEvent {
public:
    UnitUnlockedEvent(bool isSkill, int id) : isSkill(isSkill), id(id) {}
    bool isSkill;
    int id;
};

// The battle team changed: the id is who came, or who had to leave for somebody else.
class UnitEquipEvent : public BaseEvent {
public:
    UnitEquipEvent(bool isSkill, int id) : isSkill(isSkill), id(id) {}
    bool isSkill;
    int id;
};

class TeamChangedEvent : public BaseEvent {
public:
    explicit TeamChangedEvent(int id) : id(id) {}
    int id;
};

class VehicleUpgradeEvent : public BaseEvent {};
class FoodGuyUpgradeEvent : public BaseEvent {};

class TutorialTriggeredEvent : public BaseEvent {
public:
    explicit TutorialTriggeredEvent(int tutorial) : tutorial(tutorial) {}
    int tutorial;
};

class TutorialFinishedEvent : public BaseEvent {
public:
    explicit TutorialFinishedEvent(int tutorial) : tutorial(tutorial) {}
    int tutorial;
};

class FeatureUnlockedEvent : public BaseEvent {
public:
    explicit FeatureUnlockedEvent(int id) : id(id) {}
    int id;
};

// A safe (0 to 2) is full (true) or was emptied (false).
class SafeChangeValueEvent : public BaseEvent {
public:
    SafeChangeValueEvent(int id, bool value) : id(id), value(value) {}
    int id;
    bool value;
};

class StockPowerUpItemChangedEvent : public BaseEvent {
public:
    explicit StockPowerUpItemChangedEvent(int id) : id(id) {}
    int id;
};

// The wheel counts the heroes that came out as gems.
class CountRollRewardHeroGetGemEvent : public BaseEvent {};

// Adverts for gifts can be watched again: all of them, or the next one for gems.
class ResetCountWatchGemEvent : public BaseEvent {};
class DelayDoneCountWatchGemEvent : public BaseEvent {};

class GamePaymentInitializedEvent : public BaseEvent {};
class BattleLoadEvent : public BaseEvent {};
class ResetTimeBossEvent : public BaseEvent {};

class EnemyKilledEvent : public BaseEvent {
public:
    EnemyKilledEvent(int id, bool isBoss) : id(id), isBoss(isBoss) {}
    int id;
    bool isBoss;
};

class ShowRewardsEvent : public BaseEvent {
public:
    explicit ShowRewardsEvent(std::vector<RewardInfo> rewards) : rewards(std::move(rewards)) {}
    std::vector<RewardInfo> rewards;
};

// How a mission was won: the power-ups used and the enemies beaten, each by id, and what else counts.
class MissionCompletedEvent : public BaseEvent {
public:
    MissionCompletedEvent(MissionDefinition missionData, bool isBossMission, std::map<int, int> powerupIds,
                          std::map<int, int> totalKills, bool completeSpecialWave, bool usedFood,
                          bool usedRage)
        : missionData(std::move(missionData)),
          powerupIds(std::move(powerupIds)),
          totalKills(std::move(totalKills)),
          completeSpecialWave(completeSpecialWave),
          usedFood(usedFood),
          usedRage(usedRage),
          isBossMission(isBossMission) {}
    MissionDefinition missionData;
    std::map<int, int> powerupIds, totalKills;
    bool completeSpecialWave, usedFood, usedRage, isBossMission;
};
