#include "model/GameEvents.h"
#include "model/economy/LogicAPI.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"

using Utilities::Common::EventDispatcher;

VehicleLevelDefinition VehicleData::DefinitionOf(int level) const {
    return LogicAPI::GetVehicleLevelDefinition(level);
}
int VehicleData::LevelMax() const { return LogicAPI::VEHICLE_LEVEL_MAX; }
void VehicleData::RaiseUpgraded() const { EventDispatcher::Raise(VehicleUpgradeEvent()); }

FoodGuyLevelDefinition FoodGuyData::DefinitionOf(int level) const {
    return LogicAPI::GetFoodGuyLevelDefinition(level);
}
int FoodGuyData::LevelMax() const { return LogicAPI::FOOD_LEVEL_MAX; }
void FoodGuyData::RaiseUpgraded() const { EventDispatcher::Raise(FoodGuyUpgradeEvent()); }
