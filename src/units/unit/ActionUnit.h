#pragma once
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class BaseUnit;
struct InfoSkillUnitData;

// Where the pieces of a unit meet. AI and motion raise what the unit does, its figure answers with the
// moments of its animations, and neither knows the other: a unit without a figure still runs. Listeners join
// when the unit is created and stay while it is pooled; they hear in the order in which they joined.
class ActionUnit : public engine::Component {
public:
    FIELDS(ActionUnit)

    // What the unit begins to do.
    engine::Event<> IdleAction, RunAction, TiredAction, DisobeyAction, AppearAction, ChargeAction;
    engine::Event<> ReloadAction, BeHitAction, stopToActiveAction, TouchSkillUnit;
    // The attack's place, whether it is an added one, whether it sets off a skill, and its target or none.
    engine::Event<int, bool, bool, engine::Object*> AttackAction;
    engine::Event<const InfoSkillUnitData&, BaseUnit*> SkillAction;
    engine::Event<float> DieAction, FaceDieAction;  // for so many seconds; a face death ends in a revival
    engine::Event<> DieBienMatLuon;                 // it vanishes at once
    engine::Event<> HealAction;                     // beside whatever else it does
    engine::Event<> ResetPool;

    // What happens to it.
    engine::Event<float> HitAction;                         // the share of health that is left
    engine::Event<engine::Vec2, float, float> AddMoreMove;  // a push: direction, speed, seconds
    // A status: what it hangs on, its TYPE_EFFECT_ of TypeManager, seconds, and where.
    engine::Event<engine::Object*, int, float, engine::Vec2> ActiveEffectOnUnit;
    engine::Event<float> SetTimeScale;
    engine::Event<> InviAction, UnInviAction;  // a skill hides it, and no longer
    engine::Event<> EndActiveBuffSkill;
    engine::Event<engine::Vec3> SetPosTarget, SetStartPosSkill;

    // How it looks.
    engine::Event<int> SetRank, UseGun;
    engine::Event<bool, engine::Color, engine::Color> SetColor;  // other than drawn; its white, its black
    // Own place, the target's, half the target's height, and whether the unit faces right.
    engine::Event<engine::Vec3, engine::Vec3, float, bool> LookTargetPosition;
    engine::Event<engine::Vec2, float> SetDirectLookPosition;  // direction and degrees of its aim

    // Moments of its animations. The number counts those of one animation from 0.
    engine::Event<int> ActiveAttack, ActiveSkill, ActiveDmgUnitSkill;
    engine::Event<int, bool, int>
        ActiveEffect;  // also whether it is an attack, and which attack or skill link
    engine::Event<> EndAttackActive, EndActiveSkill, EndActiveAppear, EndActiveCharge;
    engine::Event<> DropRdItemUnitDie;
};
