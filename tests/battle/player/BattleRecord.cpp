#include "battle/player/BattleRecord.h"

#include <sstream>

#include "ai/plans/ControlPlanAI.h"
#include "battle/loop/MainGamePlay.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

constexpr float kLeastMove = 0.1f;

bool MayStandStill(const BaseUnit& unit) {
    const BaseUnitData& data = unit.baseUnitData;
    return unit.IsDead() || unit.IsBase() || data.myRace == TypeManager::TAG_INDEX_WILD ||
           unit.motionUnit->isActiveStun || unit.brainUnit->timeScale == 0 ||
           unit.Plans().khActive.typeKH == TypeManager::KEHOACH_WAIT_TARGET ||
           unit.Key() == MainGamePlay::Instance->keyUnitControl || data.linkedMount;
}

}  // namespace

void BattleRecord::NoteStep() {
    const MainGamePlay* game = MainGamePlay::Instance;
    if (!game || std::exchange(mLastTime, game->timePlayBattle) == game->timePlayBattle) return;
    if (keepsSteps) mSteps.emplace_back();
    int alive = 0;
    for (const BrainUnit* brain : game->listBrainUnit) {
        const BaseUnit& unit = *brain->baseUnit;
        const BaseUnitData& data = unit.baseUnitData;
        UnitState state{unit.Key(), data.idUnit, data.position.x, data.position.y, unit.unitHpData.hp};
        digest = engine::HashOf({reinterpret_cast<const char*>(&state), sizeof state}, digest);
        if (keepsSteps) mSteps.back().push_back(state);
        alive += !unit.IsDead() && data.myRace != TypeManager::TAG_INDEX_SOUL;
        if (!Config::stageGamePlay.IsOver()) Watch(unit, game->timePlayBattle);
    }
    peakUnits = std::max(peakUnits, alive);
}

void BattleRecord::Watch(const BaseUnit& unit, double now) {
    const BaseUnitData& data = unit.baseUnitData;
    auto [entry, isNew] = mDeeds.try_emplace(unit.Key());
    Deeds& deeds = entry->second;
    // Only the beginning of an attack counts, so that one that never ends is found.
    bool attacks = std::exchange(deeds.attacks, data.countAttackUnit) != data.countAttackUnit;
    bool usesSkill = std::exchange(deeds.actionState, data.actionState) != data.actionState &&
                     data.actionState == TypeManager::UNIT_STATE_ACTIVE_SKILL;
    bool moves = (deeds.place - data.position).Length() > kLeastMove;
    if (isNew || attacks || usesSkill || moves || MayStandStill(unit) || !HasFoe(unit)) {
        deeds.place = data.position;
        deeds.time = now;
    } else if (now - deeds.time >= kSecondsUntilStuck && !std::exchange(deeds.isReported, true)) {
        const ControlPlanAI& plans = unit.Plans();
        std::ostringstream line;
        line << "unit " << unit.Key() << " (id " << data.idUnit << ", side " << data.myRace << ") at "
             << data.position.x << ", " << data.position.y << " since " << deeds.time << " s: plan "
             << plans.khActive.typeKH << ", action " << plans.TypeActionNow() << ", target "
             << data.keyDicMainTarget;
        stuck.push_back(line.str());
    }
}

// One on the ground, or the flyer that it has picked.
bool BattleRecord::HasFoe(const BaseUnit& unit) {
    const MainGamePlay& game = *MainGamePlay::Instance;
    if (unit.baseUnitData.keyDicMainTarget > 0) return true;
    mFoes.clear();
    game.GetListFindTargetUnit(mFoes, unit.baseUnitData.myRace, 0);
    return std::ranges::any_of(mFoes, [&](int key) {
        return game.GetUnitDic(key)->baseUnitData.myRace != TypeManager::TAG_INDEX_WILD;
    });
}

std::string BattleRecord::FirstDifference(const BattleRecord& other) const {
    std::ostringstream text;
    text.precision(9);
    for (size_t step = 0; step < std::min(mSteps.size(), other.mSteps.size()); ++step) {
        const std::vector<UnitState>&own = mSteps[step], &theirs = other.mSteps[step];
        for (size_t i = 0; i < std::min(own.size(), theirs.size()); ++i)
            engine::ForEachField<UnitState>([&](const char* name, auto field) {
                if (text.tellp() == 0 && own[i].*field != theirs[i].*field)
                    text << "step " << step << ", unit " << own[i].key << " (id " << own[i].idUnit
                         << "): " << name << " is " << own[i].*field << " and " << theirs[i].*field;
            });
        if (text.tellp() == 0 && own.size() != theirs.size())
            text << "step " << step << ": " << own.size() << " and " << theirs.size() << " units";
        if (text.tellp() != 0) return text.str();
    }
    if (mSteps.size() != other.mSteps.size())
        text << mSteps.size() << " and " << other.mSteps.size() << " steps";
    return text.str();
}
