"""The plans of the unit AI, put together from the few habits that units share.

A plan is chosen when one of its groups of conditions holds; its actions run one after the other, each until one
of its end groups holds. The AI's clock runs 2.5 times as fast as the battle's, so all times here are battle
seconds and are converted once, in `seconds`.
"""

# conditions
CHANCE, TIME = 3, 4
REACHES_X, BEYOND_X, REACHES_Y, BEYOND_Y = 14, 15, 16, 17
NO_TARGET, HAS_TARGET = 20, 43
FIRST_HERO_CAME = 25
SKILL_OVER, ATTACK_OVER = 34, 57
NOT_STUNNED, OUT_OF_FIELD, RAGE = 38, 39, 40
ATTACK_READY, ATTACK_NOT_READY = 44, 45
WILL_CRIT, WILL_NOT_CRIT = 47, 48
ARRIVED = 49
STICK_MOVES, STICK_RESTS, SEES_ENEMY = 53, 54, 56
NEARER_TARGET, ABOVE_RANK, LOADED = 68, 69, 70

# actions
FOLLOW, ATTACK, LOOK, DIE, WAIT, RELOAD, SKILL, BE_HIT, MOVE_TO = 1, 2, 3, 9, 10, 11, 12, 15, 16
STICK_IDLE, STICK_STAND_ATTACK, STICK_RUN_ATTACK, STICK_RUN, MOVE_ON = 20, 21, 22, 23, 29
VANISH = 1  # what an action may do at its end


def seconds(time):
    return round(time * 2.5, 3)


def condition(kind, **values):
    return {"typeDk": kind, **values}


def groups(*lists):
    """One of the lists must hold, and in it all conditions. A bare number is a condition without values."""
    return [
        {"dkActions": [entry if isinstance(entry, dict) else condition(entry) for entry in conditions]}
        for conditions in lists
    ]


def action(kind, *until, attack=0, lasts=0, at_end=(), stubborn=False):
    record = {"typeAction": kind, "dkAction": [], "dkEndAction": groups(*until)}
    if attack:
        record["idAttack"] = attack
    if lasts:
        record["minIndex"] = record["maxIndex"] = seconds(lasts)
    if at_end:
        record["typeActionEnd"] = list(at_end)
    if stubborn:
        record |= dict.fromkeys(("notEndByAreaFireWaitHide", "notEndByClearTarget", "notEndByBeHit"), True)
    return record


def plan(kind, actions, when=(), until=(), attack=0, weight=1, stubborn=False):
    record = {
        "typeKH": kind, "listInfoActionAI": actions, "dkEndKh": groups(*until), "dkKh": groups(*when),
        "tileGetKH": weight,
    }
    if attack:
        record["idAttack"] = attack
    if stubborn:
        record |= dict.fromkeys(("notEndByAreaFireWaitHide", "notEndByClearTarget", "notEndByBeHit"), True)
    return record


def stand():
    return plan(3, [action(LOOK)])


def dying(lasts=1):
    return plan(9, [action(DIE, lasts=lasts, stubborn=True)], stubborn=True)


def use_skill(kind, *until):
    return plan(kind, [action(SKILL, *(until or ([SKILL_OVER],)), stubborn=True)], stubborn=True)


def strike(attack):
    return [action(ATTACK, [ATTACK_OVER], attack=attack)]


def fighter(critical_attack, has_gun=False, steerable=False):
    """Walks to its target, strikes when it can and looks at the target while it cannot."""
    in_reach = [REACHES_X, REACHES_Y]
    ready = in_reach + [ATTACK_READY] + ([LOADED] if has_gun else [])
    attack_plans = [
        plan(2, strike(1), [ready + [WILL_NOT_CRIT]], attack=1),
        plan(21 if has_gun else 14, strike(critical_attack), [ready + [WILL_CRIT]], attack=critical_attack),
        plan(1, [action(FOLLOW, in_reach, [NO_TARGET], attack=1)], [[BEYOND_X], [BEYOND_Y]],
             until=[[NEARER_TARGET]], attack=1),
        plan(3, [action(LOOK, [ATTACK_READY], [BEYOND_X], [BEYOND_Y], [NO_TARGET], attack=1)],
             [in_reach + [ATTACK_NOT_READY]], attack=1),
        plan(3, [action(LOOK, [HAS_TARGET])], [[NO_TARGET]]),
    ]
    triggers = [
        dying(),
        plan(10, [action(WAIT, [FIRST_HERO_CAME])]),
        plan(26, [action(WAIT, [NOT_STUNNED], stubborn=True)], stubborn=True),
        plan(15, [action(BE_HIT, lasts=0.36)]),
        use_skill(37),
        use_skill(47),
        plan(48, strike(1)),
    ]
    if has_gun:
        triggers.append(plan(11, [action(RELOAD, lasts=1.1)]))
    may_attack = [SEES_ENEMY, ATTACK_READY]
    steered = [
        plan(39, [action(STICK_STAND_ATTACK, [ATTACK_OVER], [STICK_MOVES])], [[STICK_RESTS] + may_attack],
             weight=1000),
        plan(40, [action(STICK_RUN_ATTACK, [ATTACK_OVER])], [[STICK_MOVES] + may_attack], weight=1000),
        plan(41, [action(STICK_RUN, [STICK_RESTS], may_attack)], [[STICK_MOVES]]),
        plan(38, [action(STICK_IDLE, [STICK_MOVES], may_attack)], [[STICK_RESTS]]),
    ] if steerable else []
    return {
        "arrXLAttackTarget": attack_plans,
        "arrPlanTrigger": triggers,
        "arrPlanTriggerAutoAttack": steered if has_gun else [],
        "arrPlanTriggerAutoAttackMelee": [] if has_gun else steered,
    }


def truck():
    """The player's base: shoots whatever comes near, turns on the kitchen fan at full rage, drives off."""
    in_reach = [REACHES_X, REACHES_Y, ATTACK_READY]
    return {
        "arrXLAttackTarget": [
            plan(2, [action(ATTACK, [condition(TIME, timeEnd=seconds(0.5))], attack=1)], [in_reach], attack=1),
            plan(3, [action(LOOK, in_reach, attack=1)], [[ATTACK_NOT_READY], [BEYOND_X], [NO_TARGET]],
                 until=[[NEARER_TARGET]], attack=1),
        ],
        "arrPlanTrigger": [
            plan(34, [action(MOVE_ON)], stubborn=True),
            dying(lasts=3),
            use_skill(37, [condition(TIME, timeEnd=seconds(5))]),
        ],
    }


def building():
    return {"arrXLAttackTarget": [stand()], "arrPlanTrigger": [dying(lasts=2)]}


def thrown():
    """The carrier of thrown items: flies to a point, after a target or straight across the field."""
    return {
        "arrXLAttackTarget": [stand()],
        "arrPlanTrigger": [
            plan(16, [action(MOVE_TO, [ARRIVED], stubborn=True)], stubborn=True),
            plan(1, [action(FOLLOW, [NO_TARGET], stubborn=True)], stubborn=True),
            plan(46, [action(MOVE_ON, [OUT_OF_FIELD], at_end=[VANISH], stubborn=True)], stubborn=True),
            dying(lasts=0.1),
        ],
    }
