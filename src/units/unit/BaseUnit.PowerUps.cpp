/*
 * Gives a unit its power-ups and their icons, lets it share the fear of its side, and fires its
 * one-shot triggers for waves and cries for help. Set-up draws whether an ally can fear at all and
 * applies the power-ups already active in the battle. The triggers wait in two lists of the unit,
 * and both go through FireTriggers, which takes an entry out before its answer runs. The cries
 * repeat on a timer until actionStopTalk or the reset for the pool ends them.
 */
#include "units/unit/BaseUnit.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Random.h"
#include "units/effects/EffectPWBuff.h"

namespace {
constexpr float kPowerUpSpeed = 0.5f, kPowerUpDamage = 1.15f, kPowerUpProtection = 0.15f;
constexpr float kBetweenCallsForHelp = 0.4f;

bool TriggerAnswers(const DKTriggerWave& trigger, int type, float value) {
    if (type != trigger.type) return false;
    // A trigger of 0.5 answers at 0.5 or 0.3, but not at 0.6. The other two types ignore the
    // value.
    if (type == TypeManager::TYPE_TRIGGERWAVE_RATE_HP) return value <= trigger.value;
    return type == TypeManager::TYPE_TRIGGERWAVE_DIE || type == TypeManager::TYPE_TRIGGERWAVE_START;
}

// Each trigger answers once, the last one first.
template <class Answer>
bool FireTriggers(std::vector<DKTriggerWave>& triggers, int type, float value, Answer answer) {
    size_t before = triggers.size();
    for (size_t i = before; i-- > 0;) {
        DKTriggerWave trigger = triggers[i];
        if (!TriggerAnswers(trigger, type, value)) continue;
        // The entry goes before its answer runs, so a check made from within the answer can't fire
        // it again. Walking down from the end keeps the erase from skipping an entry.
        triggers.erase(triggers.begin() + long(i));
        answer(trigger);
    }
    return triggers.size() < before;
}
}  // namespace

void BaseUnit::SetupFearAndPowerUps() {
    if (!IsAlly()) return;
    int resist = infoUnit.basedata.fearResist;
    // With a resist of 30, a draw of 45 makes the unit fearful and one of 10 does not. From 100 up
    // nothing is drawn.
    isBeFear = resist <= 0 || (resist < 100 && engine::Random::Range(0, 100) >= resist);
    ListenToFear();
    for (int id : MainGamePlay::Instance->listPowerupActive) {
        if (id == Config::PW_PROTECT) BuffProtect();
        if (id == Config::PW_POWER) BuffDMG();
        if (id == Config::PW_SPEED) BuffSpeedUp();
    }
}

// Only heroes get power-ups, and they keep them for life.

void BaseUnit::BuffSpeedUp() {
    if (!IsAlly()) return;
    isPWSpeed = true;
    motitionData.AddMovePWSpeed(infoUnit.moveSpeed * kTenth * kPowerUpSpeed);
}

void BaseUnit::BuffDMG() {
    if (!IsAlly()) return;
    isPWDMG = true;
    infoUnit.ratePWDMG = kPowerUpDamage;
}

void BaseUnit::BuffProtect() {
    if (!IsAlly()) return;
    isPWProtect = true;
    infoUnit.ratePWResDMG = kPowerUpProtection;
}

void BaseUnit::EndPowerUps() {
    isPWSpeed = isPWDMG = isPWProtect = false;
    motitionData.RemovePWSpeed();
    // The neutral rates differ: 1 for damage, 0 for protection.
    infoUnit.ratePWDMG = 1;
    infoUnit.ratePWResDMG = 0;
    for (const auto& icon : listEffectPW) icon->Hide();
    listEffectPW.clear();
}

void BaseUnit::AddEffectPW(EffectPWBuff* effect) {
    listEffectPW.push_back(effect);
    SetPosListEffect();
}

void BaseUnit::RemoveEffectPW(int idPW) {
    auto found = std::ranges::find_if(listEffectPW, [&](const auto& icon) { return icon->idPW == idPW; });
    if (found == listEffectPW.end()) return;
    (*found)->Hide();
    listEffectPW.erase(found);
    SetPosListEffect();
}

void BaseUnit::SetPosListEffect() {
    // Centres the row: three icons stand at -wIconPW, 0 and wIconPW, two at half a width on either
    // side.
    float x = wIconPW * (1 - float(listEffectPW.size())) / 2;
    for (const auto& icon : listEffectPW) {
        icon->GetObject()->SetLocalPosition({x, posPWEffect.y});
        x += wIconPW;
    }
}

void BaseUnit::ListenToFear() {
    if (!isBeFear) return;
    MainGamePlay::Instance->ActionFearAlly.Add({this, &BaseUnit::CheckActiveFear});
    // Fear may have begun before this unit listened, so it takes over the present state at once.
    CheckActiveFear(MainGamePlay::Instance->isFearAlly);
}

void BaseUnit::CheckActiveFear(bool fear) {
    if (isFear && !fear) RemoveEffectPW(EffectPWBuff::kIdFear);
    isFear = fear;
}

bool BaseUnit::CheckTriggerActiveEventWave(int type, float value) {
    return FireTriggers(listTriggerEventWave, type, value, [](const DKTriggerWave& trigger) {
        MainGamePlay::Instance->controlStage->ActiveTriggerWave(trigger.indexWaveTrigger, trigger.delayWave);
    });
}

bool BaseUnit::CheckTriggerTalkHelp(int type, float value) {
    return FireTriggers(listDkTalkHelp, type, value, [this](const DKTriggerWave&) { ActiveTalkHelp(); });
}

void BaseUnit::ActiveTalkHelp() {
    if (std::exchange(isTalkHelp, true)) return;
    MainGamePlay::Instance->actionStopTalk.Add({this, &BaseUnit::StopTalkHelp});
    // TalkHelp flips the side before it shows the text, so the first cry is on the right.
    mIsHelpOnRight = false;
    TalkHelp();
    ectTalkHelp.StartLoop(kBetweenCallsForHelp, kBetweenCallsForHelp, {this, &BaseUnit::TalkHelp});
}

void BaseUnit::TalkHelp() {
    mIsHelpOnRight = !mIsHelpOnRight;
    MainGamePlay::Instance->controlPoolsGP->ShowTxtHelp(mIsHelpOnRight,
                                                        trMySelf->SeenPosition() + engine::Vec3{0, 1.5f});
}

void BaseUnit::StopTalkHelp() {
    if (!std::exchange(isTalkHelp, false)) return;
    ectTalkHelp.Stop();
    MainGamePlay::Instance->actionStopTalk.Remove({this, &BaseUnit::StopTalkHelp});
}
