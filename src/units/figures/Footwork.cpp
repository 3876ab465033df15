#include "units/figures/Footwork.h"

#include "battle/effects/Placing.h"
#include "engine/scene/RegisterComponent.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(Footwork)

namespace {

constexpr float kLongestArm = 3;  // what reaches farther is thrown or shot
// In seconds.
constexpr float kThereBeforeBlow = 0.03f, kThereAfterBlow = 0.06f, kFollowThrough = 0.2f, kQuickestHop = 0.1f;
constexpr float kRunUntilMarch = 0.3f;  // a few steps between two blows are none
constexpr float kSpeedOfLunge = 9, kSpeedOfRecoil = 6;
// Shares of its own speed by which a runner may gain, lose and swerve.
constexpr float kMostGain = 0.6f, kMostLoss = 0.5f, kMostSwerve = 0.8f;

// Quick and low, since it hides whom it passes.
float SecondsOfHop(float length) { return 0.17f + 0.04f * length; }
float HeightOfHop(float length) { return 0.09f + 0.09f * length; }

}  // namespace

void Footwork::OnCreate() {
    mUnit = GetComponent<BaseUnit>();
    GetComponent<ActionUnit>()->BeHitAction.Add({this, [this] { mNow.swing = {}; }});
}

void Footwork::OnDisable() {
    notes = {};
    mNow = {};
}

engine::Vec2 Footwork::GroundOf(const BaseUnit* unit) {
    return unit && unit->footwork ? unit->footwork->Ground() : engine::Vec2{};
}

void Footwork::GoTo(engine::Vec2 post, bool hurries) {
    mNow.post = post;
    mNow.hurries = hurries;
}

bool Footwork::IsMarching() const { return mNow.secondsRun > kRunUntilMarch; }

bool Footwork::IsHeld() const {
    return mUnit->brainUnit->timeScale <= 0 || mUnit->motionUnit->isActiveStun ||
           mUnit->baseUnitData.heightGravity > 0;
}

void Footwork::Swing(const InfoBlow& attack, float firstBlow, float lastBlow) {
    notes.hasAimed = false;
    mNow.swing = {.untilBlow = firstBlow,
                  .untilOver = lastBlow + kFollowThrough,
                  .isByHand = attack.id != 0 && attack.typeAttack != TypeManager::ATTACK_TYPE_RANGE &&
                              attack.maxRangeAttackX < kLongestArm};
}

bool Footwork::CanHopBeforeBlow() const { return mNow.swing.untilBlow >= kQuickestHop; }

void Footwork::Move(float deltaTime, float farther) {
    const bool runs =
        mUnit->baseUnitData.actionState == TypeManager::UNIT_STATE_RUN && mUnit->motitionData.isActiveMoveTo;
    mNow.secondsRun = runs ? mNow.secondsRun + deltaTime : 0;
    mNow.haste = 1;
    // A rider sits wherever his mount is seen.
    if (const BaseUnit* mount = mUnit->baseUnitData.IsRider() ? mUnit->MountPartner() : nullptr)
        mNow.post = mNow.stand = mount->footwork->Stand();
    if (mNow.swing.untilOver > 0) PassSwing(deltaTime);
    if (mNow.post != (IsHopping() ? mNow.hop.to : mNow.stand)) SetOut(deltaTime);
    if (IsHopping()) Fly(deltaTime);
    // The fallen lie where they were seen to fall.
    if (!mUnit->IsDead() && (SwingsByHand() || mNow.lunged != engine::Vec2{})) Lunge(deltaTime);
    GetObject()->aside = {Ground(), Ground().y + farther};  // what stands lower is nearer
}

void Footwork::PassSwing(float deltaTime) {
    const float seconds = deltaTime * mUnit->brainUnit->timeScale;
    const int state = mUnit->baseUnitData.actionState;
    mNow.swing.untilBlow -= seconds;
    mNow.swing.untilOver -= seconds;
    if (mNow.swing.untilOver <= 0 ||
        (state != TypeManager::UNIT_STATE_ATTACK && state != TypeManager::UNIT_STATE_ACTIVE_SKILL))
        mNow.swing = {};
}

void Footwork::SetOut(float deltaTime) {
    if (mUnit->IsDead() || IsHeld())
        mNow.post = IsHopping() ? mNow.hop.to : mNow.stand;
    else if (mNow.hurries)
        Hop();
    else if (IsHopping() || mNow.swing.untilOver > 0)
        return;
    else if (IsMarching())
        BearOff(deltaTime);
    else
        Hop();
}

void Footwork::Hop() {
    const float length = (mNow.post - mNow.stand).Length();
    float seconds = SecondsOfHop(length);
    if (mNow.swing.untilBlow > 0)
        seconds = std::clamp(mNow.swing.untilBlow - kThereBeforeBlow, kQuickestHop, seconds);
    mNow.hop = {mNow.post, seconds, HeightOfHop(length), 0};
    mNow.hurries = false;
}

void Footwork::Fly(float deltaTime) {
    auto& hop = mNow.hop;
    const float done = std::min(hop.done + deltaTime / hop.seconds, 1.f);
    const float share = (done - hop.done) / (1 - hop.done);  // of the way that was left
    hop.done = done;
    mNow.stand = done < 1 ? engine::Lerp(mNow.stand, hop.to, share) : hop.to;
    // A hop that begins in the air does not drop to the ground first.
    lifted->aside.y = std::max(4 * hop.height * done * (1 - done), done < 0.5f ? lifted->aside.y : 0);
}

void Footwork::BearOff(float deltaTime) {
    const float stride = mUnit->motitionData.Speed() * mUnit->brainUnit->timeScale * deltaTime;
    if (stride <= 0) return;
    const float forward = Placing::Forward(mUnit->baseUnitData.facingRight);
    const engine::Vec2 way = mNow.post - mNow.stand;
    const engine::Vec2 step{std::clamp(way.x * forward, -kMostLoss * stride, kMostGain * stride) * forward,
                            std::clamp(way.y, -kMostSwerve * stride, kMostSwerve * stride)};
    mNow.stand = step == way ? mNow.post : mNow.stand + step;
    mNow.haste = engine::Vec2{stride + step.x * forward, step.y}.Length() / stride;
}

void Footwork::Lunge(float deltaTime) {
    if (IsHeld()) return;
    const auto& swing = mNow.swing;
    const bool isIn = swing.untilBlow <= swing.lunge.Length() / kSpeedOfLunge + kThereBeforeBlow &&
                      swing.untilOver > kFollowThrough - kThereAfterBlow;
    mNow.lunged = Placing::Towards(mNow.lunged, isIn ? swing.lunge : engine::Vec2{},
                                   (isIn ? kSpeedOfLunge : kSpeedOfRecoil) * deltaTime);
}
