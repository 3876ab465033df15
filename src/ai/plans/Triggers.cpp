/*
 * Ties the types of trigger plan to their urgency and to the flag of TriggerCheckActionAI that
 * calls for them. The rows of kTriggerKinds are spread at compile time over kTriggerByPlan, an
 * array indexed by plan type, which TriggerOf reads for the urgency, for the question whether a
 * plan is called for, and for lowering flags at its start. An event's flag goes down when its plan
 * starts; a state's flag is left to whoever raised it.
 */
#include "ai/plans/Triggers.h"

#include <array>
#include <string>

#include "framework/debug/Debug.h"
#include "model/design/TypeManager.h"
#include "units/records/TriggerCheckActionAI.h"

namespace {

// Above the other urgencies in the table, so a plan without a rank of its own gives way to those
// that have one.
constexpr int kLeastUrgent = 99999;

struct TriggerKind {
    int typeKH = TypeManager::KEHOACH_NONE;
    int urgency = kLeastUrgent;
    // Null where no flag calls for the plan, as with KEHOACH_CRIT_ATTACK; IsRaisedFor then answers
    // false.
    bool TriggerCheckActionAI::*flag = nullptr;
    bool isEvent = false;  // the start of the plan lowers the flag
    const char* name = "";
};

#define EVENT(plan, urgency, flag) \
    { TypeManager::plan, urgency, &TriggerCheckActionAI::flag, true, #flag }
#define STATE(plan, urgency, flag) \
    { TypeManager::plan, urgency, &TriggerCheckActionAI::flag, false, #flag }
constexpr TriggerKind kTriggerKinds[] = {
    EVENT(KEHOACH_ALLY_MOVE_FINISH, 10, allyMoveFinishTrigger),
    EVENT(KEHOACH_APPEAR, 20, appearTrigger),
    EVENT(KEHOACH_DIE, 30, dieTrigger),
    EVENT(KEHOACH_DIE_EXPLOSION, 40, dieExplosionTrigger),
    EVENT(KEHOACH_HS, 50, hsTrigger),
    EVENT(KEHOACH_WAIT_TARGET, 55, dungDoiTrigger),
    STATE(KEHOACH_BE_STUN, 60, stunTrigger),
    EVENT(KEHOACH_BE_HIT, 70, beHitTrigger),
    EVENT(KEHOACH_ACTIVE_SKILL_TU_TAT_TOUCH, 80, touchSkillTuTat),
    STATE(KEHOACH_ACTIVE_SKILL_TU_TAT, 90, activeSkillTuTat),
    EVENT(KEHOACH_EVADE_MELEE, 100, evadeTrigger),
    EVENT(KEHOACH_SUMMON_NEAR, 110, summonTrigger),
    STATE(KEHOACH_RELOAD, 150, reloadTrigger),
    STATE(KEHOACH_SIT, 160, sitTrigger),
    EVENT(KEHOACH_IMM_EXPLOSION, 170, immExplosionTrigger),
    STATE(KEHOACH_DROP_OIL, 180, dropOilTrigger),
    STATE(KEHOACH_TIRED, 185, tiredStaminaTrigger),
    {TypeManager::KEHOACH_DUNG_CHO_FIRE, 200},
    STATE(KEHOACH_MOVE_TO, 210, moveToTrigger),
    EVENT(KEHOACH_ACTIVE_SKILL_ATTACK, 220, attackSkillTrigger),  // also called for by firstAttackTrigger
    EVENT(KEHOACH_BLINK_TARGET_BACK, 230, blinkTargetBackTrigger),
    {TypeManager::KEHOACH_CRIT_ATTACK_RANGE, 250},
    {TypeManager::KEHOACH_CRIT_ATTACK, 260},
    STATE(KEHOACH_MOVE_FOLLOW, kLeastUrgent, moveFollowTargetTrigger),
    STATE(KEHOACH_MOVE_TO_DIRECTION, kLeastUrgent, moveToDirection),
    EVENT(KEHOACH_ACTIVE_RIDE_ON_MOUNT, kLeastUrgent, rideMountTrigger),
    EVENT(KEHOACH_ACTIVE_WAIT_RIDE_ON_MOUNT, kLeastUrgent, waitRideMountTrigger),
    EVENT(KEHOACH_ACTIVE_DROP_OUT_MOUNT, kLeastUrgent, dropOutMountTrigger),
    EVENT(KEHOACH_ACTIVE_DISOBEY_MOUNT, kLeastUrgent, disobeyTrigger),
    EVENT(KEHOACH_TOUCH_ATTACK, kLeastUrgent, touchAttack),
};
#undef EVENT
#undef STATE

constexpr auto kTriggerByPlan = [] {
    // KEHOACH_TIRED must stay the highest type in the table: a row with a higher one would index
    // past the end, which stops the build because this runs at compile time.
    std::array<TriggerKind, TypeManager::KEHOACH_TIRED + 1> byPlan{};
    // GCC 12 leaves untouched rows as zero bytes, which point to the first flag, not to none.
    byPlan.fill({});
    for (const TriggerKind& kind : kTriggerKinds) byPlan[size_t(kind.typeKH)] = kind;
    return byPlan;
}();

const TriggerKind& TriggerOf(int typeKH) {
    // The cast turns a negative type into a huge one, so a single comparison catches both ends;
    // such types share row 0.
    return kTriggerByPlan[size_t(typeKH) < kTriggerByPlan.size() ? size_t(typeKH) : 0];
}

}  // namespace

int GetValueTypeTrigger(int typeKH) { return TriggerOf(typeKH).urgency; }

bool TriggerCheckActionAI::IsRaisedFor(int typeKH) const {
    if (typeKH == TypeManager::KEHOACH_ACTIVE_SKILL_ATTACK && firstAttackTrigger) return true;
    const TriggerKind& kind = TriggerOf(typeKH);
    return kind.typeKH != TypeManager::KEHOACH_NONE && kind.flag && this->*kind.flag;
}

void TriggerCheckActionAI::ActiveStartTrigger(int typeKH) {
    // Leaves attackSkillTrigger as it is, so if that is raised too, it still calls for the plan
    // once firstAttackTrigger is down.
    if (typeKH == TypeManager::KEHOACH_ACTIVE_SKILL_ATTACK && firstAttackTrigger) return;
    // The blow that stunned needs no flinch after it.
    if (typeKH == TypeManager::KEHOACH_BE_STUN) beHitTrigger = false;
    // isEvent is set by the EVENT macro alone, which also gives a flag, so the pointer needs no
    // test here.
    if (const TriggerKind& kind = TriggerOf(typeKH); kind.isEvent) this->*kind.flag = false;
}

void TriggerCheckActionAI::logTrigger() const {
    std::string line;
    auto add = [&line](const char* name, bool value) {
        line += std::string(" ") + name + " " + Utilities::Common::ToText(value);
    };
    for (const TriggerKind& kind : kTriggerKinds)
        if (kind.flag) add(kind.name, this->*kind.flag);
    // These two have no row in the table and must be added by hand.
    add("firstAttackTrigger", firstAttackTrigger);
    add("waitOffFireTrigger", waitOffFireTrigger);
    Utilities::Common::Debug::Log(line);
}
