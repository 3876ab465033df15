/*
 * Turns live units into records for TargetSearch, and its answers back into targets, look counts,
 * followers and plan changes. Candidates are put in by ClearCandidates and AddCandidate, and
 * Search sorts them on first use. UpdateOwnTargets gathers the questions of the units that need a
 * target, lets jobs answer them, and applies the answers one after another; the other searches
 * just return a key. SetTarget keeps the unit's key and the target's record of who is after it in
 * step.
 */
#include "ai/targets/UnitFindTargetSystem.h"

#include <cmath>

#include "ai/plans/ControlPlanAI.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ControlGroupArmy.h"
#include "engine/jobs/Jobs.h"
#include "units/damage/InfoMySelf.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

// A search takes well under a microsecond, so only an army that looks round all at once is worth sharing out.
constexpr int kSearchesPerJob = 64;

// Copies what the search needs, so the jobs need not read the units. checkMaxLook stays false, so
// in these searches the number of lookers rules nobody out.
InfoUnitFindTargetData RequestOf(const BaseUnit& unit, int typeFindTarget, FindWindow window) {
    const BaseUnitData& data = unit.baseUnitData;
    return {.typeFindTarget = typeFindTarget,
            .window = window,
            .keyDicMain = data.keyDicMain,
            .keyDicTarget = data.keyDicMainTarget,
            .position = data.position,
            .zVatTheHalf = unit.infoMyself->basedata.zObjectHalf,
            .myRace = data.myRace,
            .indexTag = data.indexTag,
            .idGroupAtkChange = data.idGroupAtkChange,
            .rangeAttack = unit.infoUnit.basedata.rangeAttackX,
            .myFacingRight = data.facingRight,
            .isFindAllMap = data.isFindAllMap,
            .isNotFindTarget = data.isNotFindTarget,
            .isLockTarget = data.isLockTarget,
            .isDie = unit.IsDead(),
            .triggerFindTarget = unit.triggerMethodBaseUnitData.findTarget,
            .isActiveAIFire = data.isActiveAIFire,
            .isTriggerSurfaceFire = unit.infoAreaJoinData.isTriggerSurfaceFire};
}

// How far a unit looks for a target of its own.
FindWindow SightOf(const BaseUnit& unit) {
    const InfoUnitData& info = unit.infoUnit;
    // The goal's window is used as it stands: a maximum of 0 means 0 here, while in the ranges
    // below it means far.
    if (unit.baseUnitData.typeGoalUnit == TypeManager::TYPE_GOAL_UNIT_ATTACK_VEHICLE)
        return UnitFindTargetSystem::GoalWindowOf(unit);
    if (unit.motitionData.autoFindtargetAttack)
        return FindWindow{0, info.kcAutoFindX, 0, info.kcAutoFindY}.ZeroAsFar();
    return info.isStartUnit ? FindWindow{0, info.kcFindTargetX, 0, info.kcFindTargetY}.ZeroAsFar()
                            : FindWindow{};
}

// Follow and Unfollow both choose the tally by this, so rangeAttackX must not cross 0 while the
// unit has a target, or the wrong tally is reduced.
bool LooksAsMelee(const BaseUnit& unit) { return unit.infoUnit.basedata.rangeAttackX <= 0; }

void Follow(BaseUnit& unit, BaseUnit& target) {
    target.infoMyself->AddIndexLook(LooksAsMelee(unit), unit.Key());
    target.followers.push_back(&unit);
}

void Unfollow(BaseUnit& unit, BaseUnit& target) {
    target.infoMyself->RemoveIndexLook(LooksAsMelee(unit), unit.Key());
    target.followers.EraseLast(&unit);
}

}  // namespace

BaseUnit* UnitFindTargetSystem::TargetOf(const BaseUnit& baseUnit) {
    // Both 0 and -1 stand for no target. The result can be null for a positive key too, so callers
    // test it.
    const int key = baseUnit.baseUnitData.keyDicMainTarget;
    return key > 0 ? MainGamePlay::Instance->GetUnitDic(key) : nullptr;
}

FindWindow UnitFindTargetSystem::GoalWindowOf(const BaseUnit& baseUnit) {
    const BaseUnitData& data = baseUnit.baseUnitData;
    return {data.goalChangeTargetMinRangeX, data.goalChangeTargetMaxRangeX, data.goalChangeTargetMinRangeY,
            data.goalChangeTargetMaxRangeY};
}

void UnitFindTargetSystem::ClearCandidates() { mSearch.Clear(); }

// The record is a snapshot: a later move, death or new looker shows only after the candidates are
// cleared and added again.
void UnitFindTargetSystem::AddCandidate(const BaseUnit& unit) {
    const BaseUnitData& data = unit.baseUnitData;
    const InfoMySelf& body = *unit.infoMyself;
    mSearch.Add({.keyDicMain = data.keyDicMain,
                 .myRace = data.myRace,
                 .isBase = body.IsBase(),
                 .isDie = unit.IsDead(),
                 .isShowInBattle = data.isShowInBattle,
                 .countRangeUnitLook = body.indexRangeLook,
                 .countMeleeUnitLook = body.indexMeleeLook,
                 .maxRangeUnitLook = body.maxRangeLook,
                 .position = data.position,
                 .zVatTheHalf = body.basedata.zObjectHalf,
                 .widthHalf = body.basedata.widthHalf});
    mIsSorted = false;
}

const TargetSearch& UnitFindTargetSystem::Search() {
    if (!mIsSorted) mSearch.Sort();
    mIsSorted = true;
    const MainGamePlay& battle = *MainGamePlay::Instance;
    // Read anew at each call, because mode, stage, control and alliances can change while the
    // candidates stay the same.
    TargetSearch::Rules& rules = mSearch.rules;
    rules.typeModeInGame = Config::typeModeInGame;
    rules.stageGamePlay = Config::stageGamePlay;
    rules.modeControlUnit = battle.modeControlUnit;
    rules.keyUnitControl = battle.keyUnitControl;
    rules.listAllAlly = battle.controlGroupArmy->listAllAlly;
    return mSearch;
}

void UnitFindTargetSystem::UpdateOwnTargets(const std::vector<BrainUnit*>& listBrainUnit) {
    mOwnSearches.clear();
    for (BrainUnit* brain : listBrainUnit) {
        BaseUnit& unit = *brain->baseUnit;
        bool& looksAgain = unit.triggerMethodBaseUnitData.findTarget;
        const BaseUnitData& data = unit.baseUnitData;
        // Units with isNotFindTarget are let in although Find does not search for them: their
        // kNoTarget still has to reach ApplyOwnResult.
        if (!unit.IsDead() && (looksAgain || data.keyDicMainTarget == -1 || data.isNotFindTarget))
            mOwnSearches.push_back(
                {&unit, RequestOf(unit, InfoUnitFindTargetData::TYPE_FIND_TARGET_NORMAL, SightOf(unit))});
        // Lowered only after RequestOf has copied it, else KeepsTarget would hold the unit to its
        // old target. Dead units lose it as well, without a search.
        looksAgain = false;
    }
    if (mOwnSearches.empty()) return;
    // Search writes to mSearch, so it is called once before the jobs start; they share the const
    // result, and each writes to its own entry.
    const TargetSearch& search = Search();
    engine::Jobs::For(int(mOwnSearches.size()), kSearchesPerJob, [&](int i) {
        OwnSearch& own = mOwnSearches[size_t(i)];
        own.result = search.Find(own.request);
    });
    // Applied after all searches and in list order, since SetTarget changes counts and followers
    // that units share. The outcome thus does not depend on which job ends first.
    for (const OwnSearch& own : mOwnSearches) ApplyOwnResult(*own.unit, own.result);
}

void UnitFindTargetSystem::ApplyOwnResult(BaseUnit& unit, int result) {
    BaseUnitData& data = unit.baseUnitData;
    if (result >= 0) {
        SetTarget(unit, result);
        if (data.myRace == TypeManager::TAG_INDEX_ALLY) unit.CheckTriggerOnAllAreaFire();
        return;
    }
    // kKeepTarget changes nothing, and a locked unit holds on to the target it has.
    if (result != TargetSearch::kNoTarget || (data.isLockTarget && data.keyDicMainTarget > 0)) return;
    if (Config::IsWorldMode(Config::typeModeInGame)) return SetTarget(unit, -1);
    const MainGamePlay& battle = *MainGamePlay::Instance;
    if (unit.Key() == battle.keyUnitControl) return;
    if (data.myRace == TypeManager::TAG_INDEX_ENEMY || data.myRace == TypeManager::TAG_INDEX_ZOMBIE) {
        const std::vector<int>& bases = battle.GetListBase(TypeManager::TAG_INDEX_ALLY);
        // With no foe found, the other side's first base becomes the target.
        if (!bases.empty()) SetTarget(unit, bases.front());
    } else if (data.myRace == TypeManager::TAG_INDEX_ALLY && !data.isFindAllMap) {
        // From now on GetTypeHuongFindTarget lets it look both ways. The flag also keeps this
        // branch, and with it the end of the plan, from coming again at each failed search.
        data.isFindAllMap = true;
        // A mount that bolts, or a hero that lands or dies, has no second call to do so.
        if (!unit.Plans().NotEndByClearTarget()) unit.EndPlan();
    }
}

// Ignores the unit's present target and its lock, so the answer is a key or kNoTarget, not
// kKeepTarget. A steered unit gets kNoTarget.
int UnitFindTargetSystem::FindForCondition(const BaseUnit& unit, FindWindow window) {
    return Search().Find(
        RequestOf(unit, InfoUnitFindTargetData::TYPE_FIND_TARGET_CONDITION, window.ZeroAsFar()));
}

int UnitFindTargetSystem::GetTargetInRangeGanNhat(const BaseUnit& baseUnit, float minX, float maxX,
                                                  float minY, float maxY) {
    const FindWindow window = FindWindow{minX, maxX, minY, maxY}.ZeroAsFar();
    return Search().Find(RequestOf(baseUnit, InfoUnitFindTargetData::TYPE_FIND_TARGET_GAN_NHAT, window));
}

int UnitFindTargetSystem::GetTargetWithX_PhuHopY(const BaseUnit& baseUnit, float minRangeX, float maxRangeX,
                                                 float minY, float maxY, bool isCheckRangeAttack,
                                                 bool checkMaxLook) {
    InfoUnitFindTargetData request =
        RequestOf(baseUnit, InfoUnitFindTargetData::TYPE_FIND_TARGET_GAN_NHAT, {});
    // Keeps a unit that has begun to look round the whole map to the side of its tag. Of minRangeX
    // just the sign matters: below 0, a steered unit is given both sides.
    request.isFindAllMap = false;
    const int side = Search().GetTypeHuongFindTarget(request, minRangeX < 0);
    return GetTargetWithX_PhuHopY(baseUnit, side, maxRangeX, minY, maxY, isCheckRangeAttack, checkMaxLook);
}

int UnitFindTargetSystem::GetTargetWithX_PhuHopY(const BaseUnit& baseUnit, int side, float range, float minY,
                                                 float maxY, bool isCheckRangeAttack, bool checkMaxLook) {
    const BaseUnitData& own = baseUnit.baseUnitData;
    // A range of 0 finds nothing, whereas one below 0 lifts the limit, as the last line shows.
    if (range == 0 || own.isLockTarget) return -1;
    const MainGamePlay& battle = *MainGamePlay::Instance;
    std::vector<int> keys;
    battle.GetListFindTargetUnit(keys, own.myRace, baseUnit.infoUnit.basedata.rangFindTargetFly);

    int chosen = -1;
    float chosenDistance = 0, chosenRank = 0;
    for (int key : keys) {
        const BaseUnit* target = battle.GetUnitDic(key);
        if (!target) continue;
        const InfoMySelf& body = *target->infoMyself;
        const engine::Vec3 way = target->baseUnitData.position - own.position;
        // Unlike in TargetSearch, the gap keeps its sign. A way of -5 to a body with a half of 2
        // gives -3, which a minY of 0 shuts out and one of -4 lets in.
        const float gapY = SignedGap(way.y, body.basedata.zObjectHalf);
        const bool isFull = LooksAsMelee(baseUnit) ? body.CheckMaxMeleeLook(own.keyDicMain)
                                                   : body.CheckMaxRangeLook(own.keyDicMain);
        if (gapY < minY || gapY > maxY || (checkMaxLook && isFull) ||
            !Search().CheckHuongTarget(side, own.position.x, target->baseUnitData.position.x,
                                       body.basedata.widthHalf))
            continue;
        // Measured to the body's edge or to its centre, as isCheckRangeAttack asks. The rank below
        // goes by the centre when one side is searched, so the two can order units differently.
        const float distance = std::abs(SignedGap(way.x, isCheckRangeAttack ? body.basedata.widthHalf : 0));
        const float rank = side == Config::DIRECTION_RIGHT  ? way.x
                           : side == Config::DIRECTION_LEFT ? -way.x
                                                            : distance;
        // Of equals, the first in the order of keys stays.
        if (chosen != -1 && rank >= chosenRank) continue;
        chosen = key;
        chosenDistance = distance;
        chosenRank = rank;
    }
    // The range is held against the chosen unit alone; if that one is too far, no other takes its
    // place. With nobody chosen, -1 comes out either way.
    return range < 0 || chosenDistance <= range ? chosen : -1;
}

void UnitFindTargetSystem::SetTarget(BaseUnit& baseUnit, int keyTarget) {
    BaseUnitData& data = baseUnit.baseUnitData;
    const int oldKey = data.keyDicMainTarget;
    // Setting the same target again must not count the unit twice or disturb its plan.
    if (keyTarget == oldKey && oldKey > 0) return;
    // A lock keeps the target from being dropped, but not from being exchanged for another.
    if (keyTarget <= 0 && data.isLockTarget && oldKey > 0) return;
    // Has to come before the key changes, since TargetOf finds the old target by that key.
    if (BaseUnit* old = TargetOf(baseUnit)) Unfollow(baseUnit, *old);

    if (keyTarget <= 0) {
        if (oldKey > 0) baseUnit.ClearTarget();
        return;
    }
    // The key is stored even if no unit answers to it; then nobody is followed and the plans are
    // not told.
    data.keyDicMainTarget = keyTarget;
    data.countTimeNotHasTarget = 0;
    if (BaseUnit* target = TargetOf(baseUnit)) {
        Follow(baseUnit, *target);
        baseUnit.Plans().ChangeTargetKH();
    }
}

// Touches the key alone. The old target's counts and followers stay as they are, and SetTarget can
// no longer undo them because TargetOf does not find that target any more.
void UnitFindTargetSystem::ForgetTarget(BaseUnit& baseUnit) { baseUnit.baseUnitData.keyDicMainTarget = -1; }

void UnitFindTargetSystem::LockTarget(BaseUnit& baseUnit, int keyTarget) {
    BaseUnitData& data = baseUnit.baseUnitData;
    // Done while the key still names the old target, whose callback would otherwise go on clearing
    // a lock that now belongs to another.
    if (BaseUnit* old = TargetOf(baseUnit); old && data.isLockTarget)
        old->actionRvLockTarget.Remove({&baseUnit, &BaseUnit::ClearLockTarget});
    // Lowered for the moment, or SetTarget would refuse to drop the old target when keyTarget is 0
    // or less. In that case the unit ends up locked without a target, and NeedsSearch holds back
    // its own search while the lock lasts.
    data.isLockTarget = false;
    SetTarget(baseUnit, keyTarget);
    data.isLockTarget = true;
}
