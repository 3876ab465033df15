/*
 * Takes units from the battle's pool, puts them at a place, and turns numbered slots into
 * coordinates. A spawn by point id looks the point up in the current stage and goes on through the
 * overload that takes a position, so each unit is activated and placed by the same lines. The slot
 * getters only read the tables of Config and ConfigGP and spawn nothing.
 */
#include "battle/spawning/UnitFactory.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "model/ConfigGP.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr int kAllySlots = 15;
// The spawn slots: five lanes behind the barrier, five strips of the field, and fixed points.
constexpr int kFirstStripSlot = 5, kFirstPointSlot = 10, kSpawnSlots = 18;
// The two entries of Config::xPosRandom between which each strip lies.
constexpr std::pair<size_t, size_t> kStripEdges[] = {{0, 1}, {1, 2}, {2, 3}, {4, 0}, {5, 4}};

// Lets a getter log a bad slot and answer in one expression: the coordinate becomes 0 and no table
// is read out of its bounds.
float NoSuchSlot(const char* axis, int slot) {
    engine::Log::Error(std::string("Chua co toa do get ") + axis +
                       " nay trong data : " + std::to_string(slot));
    return 0;
}

}  // namespace

BaseUnit* UnitFactory::SpawmUnit(int idUnit, int idPosSpawn) {
    return SpawmUnit(idUnit,
                     MainGamePlay::Instance->controlStage->infoStage.GetPosSpawnByIdPosSpawn(idPosSpawn));
}

BaseUnit* UnitFactory::SpawmUnit(int idUnit, engine::Vec2 pos) {
    BaseUnit* unit = MainGamePlay::Instance->controlPoolsGP->SpawmUnit(idUnit);
    if (!unit) return nullptr;
    engine::Vec3 place{pos, pos.y + Config::tamZ};
    unit->GetObject()->SetActive(true);
    unit->GetObject()->SetPosition(place);
    // Both positions are set, so a unit reused from the pool keeps no trace of where it last
    // stood.
    unit->baseUnitData.position = unit->baseUnitData.positionOld = place;
    return unit;
}

engine::Vec3 UnitFactory::GetPosAlly(int slot) {
    if (slot < 1 || slot > kAllySlots) return {0, NoSuchSlot("Y", slot)};
    // Slots count from 1 and the table from 0: slot 1 reads entry 0, slot 15 entry 14.
    engine::Vec2 pos = Config::posAllySpawnBossMod[size_t(slot - 1)];
    return {pos, pos.y};
}

float UnitFactory::GetXSpawm(int slot) {
    if (slot < 0 || slot >= kSpawnSlots) return NoSuchSlot("X", slot);
    if (slot < kFirstStripSlot) return Config::xSpawm;
    if (slot >= kFirstPointSlot) return Config::posSpawn[size_t(slot - kFirstPointSlot)].x;
    // Slot 8, for example, is strip 3 with the edges {4, 0}, so x falls between xPosRandom[4] and
    // xPosRandom[0].
    auto [left, right] = kStripEdges[slot - kFirstStripSlot];
    return engine::Random::Range(Config::xPosRandom[left], Config::xPosRandom[right]);
}

float UnitFactory::GetYSpawm(int slot) {
    if (slot < 0 || slot >= kSpawnSlots) return NoSuchSlot("Y", slot);
    if (slot < kFirstStripSlot) return Config::ySpawm[size_t(slot)] + engine::Random::Range(-0.2f, 0.2f);
    if (slot >= kFirstPointSlot) return Config::posSpawn[size_t(slot - kFirstPointSlot)].y;
    return engine::Random::Range(ConfigGP::yMinMap, ConfigGP::yMaxMap);
}
