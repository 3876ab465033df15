/*
 * Turns a pooled object into a unit that is ready to fight. OnCreate finds the companions and
 * notes the unscaled sizes. Each later life starts in SetInfoUnitActive, with a wave entry, or in
 * SetInfoUnitGetData, with just an id and a group. Both load the design into infoUnit, mark the
 * colliders for the side, and then run SetInfoUnitData, which registers the unit and sets up its
 * body, walking, goal, health and skills. That order matters, since the marks read the design and
 * the body reads the marks. isSetInfoEnd is raised last and lets through the calls that wait in
 * WhenSetUp.
 */
#include "units/unit/BaseUnit.h"
#include "ai/paths/PathfindingGridSetup.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/field/FieldTap.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/UpdateZ.h"
#include "engine/base/Log.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Routine.h"
#include "model/design/Rows.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/texts/Localization.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/SystemDamPerS.h"
#include "units/figures/Footwork.h"
#include "units/figures/SpineUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BrainUnit.h"

REGISTER_COMPONENT(BaseUnit)

namespace {

// How the bodies and attacks of a side are marked for queries, and what its attacks can hit.
struct MarksOfSide {
    const char* tag;
    const char* tagOfBody;
    int layer, layerOfBase;
    const char* tagOfAttack;
    int layerOfAttack, typeHit;
    int melee = -1, meleeNotBase = -1, range = -1, rangeNotArea = -1;
};

// By TAG_INDEX_, from 1.
constexpr MarksOfSide kMarksOfSides[] = {
    {ConfigString::tagAlly, ConfigString::tagAlly, Config::LAYER_MASK_ALLY, Config::LAYER_MASK_BARRIER_ALLY,
     ConfigString::tagAttackAlly, Config::LAYER_MASK_ATTACK_ALLY, TypeManager::HIT_ATTACK_ALLY,
     BattleMainGame::layerMaskOfDameAllyMelee, BattleMainGame::layerMaskOfDameAllyMeleeNotBase,
     BattleMainGame::layerMaskOfDameAllyRange, BattleMainGame::layerMaskOfDameAllyRangeNotArea},
    {ConfigString::tagEnemy, ConfigString::tagEnemy, Config::LAYER_MASK_ENEMY,
     Config::LAYER_MASK_BARRIER_ENEMY, ConfigString::tagAttackEnemy, Config::LAYER_MASK_ATTACK_ENEMY,
     TypeManager::HIT_ATTACK_ENEMY, BattleMainGame::layerMaskOfDameEnemyMelee,
     BattleMainGame::layerMaskOfDameEnemyMeleeNotBase, BattleMainGame::layerMaskOfDameEnemyRange,
     BattleMainGame::layerMaskOfDameEnemyRangeNotArea},
    {ConfigString::tagZombie, ConfigString::tagZombie, Config::LAYER_MASK_ZOMBIE,
     Config::LAYER_MASK_BARRIER_ZOMBIE, ConfigString::tagAttackZombie, Config::LAYER_MASK_ATTACK_ZOMBIE,
     TypeManager::HIT_ATTACK_ZOMBIE, BattleMainGame::layerMaskOfDameZombieMelee,
     BattleMainGame::layerMaskOfDameZombieMeleeNotBase, BattleMainGame::layerMaskOfDameZombieRange,
     BattleMainGame::layerMaskOfDameZombieRangeNotArea},
    // A wild mount is marked as the ally that it will become.
    {ConfigString::tagWild, ConfigString::tagAlly, Config::LAYER_MASK_ALLY, Config::LAYER_MASK_BARRIER_ALLY,
     ConfigString::tagAttackAlly, Config::LAYER_MASK_ATTACK_ALLY, TypeManager::HIT_ATTACK_ALLY},
    {ConfigString::tagSoul, ConfigString::tagSoul, Config::LAYER_MASK_SOUL, Config::LAYER_MASK_SOUL,
     ConfigString::tagSoul, Config::LAYER_MASK_SOUL, TypeManager::HIT_ATTACK_SOUL},
};

// Groups count from 1 and rows from 0, so group 1 is the first row and group 5 the last. Group 0
// or 6 gives null, which callers must check.
const MarksOfSide* MarksOf(int idGroup) {
    return idGroup >= 1 && idGroup <= int(std::size(kMarksOfSides)) ? &kMarksOfSides[idGroup - 1] : nullptr;
}

}  // namespace

BaseUnit::BaseUnit() = default;
BaseUnit::~BaseUnit() = default;

void BaseUnit::OnCreate() {
    trMySelf = GetObject();
    actionUnit = GetComponent<ActionUnit>();
    motionUnit = GetComponent<MotionUnit>();
    brainUnit = GetComponent<BrainUnit>();
    otherHelp = GetComponent<OtherHelpUnit>();
    updateZ = GetComponent<UpdateZ>();
    controlSkillUnit = GetComponent<ControlSkillUnit>();
    footwork = GetComponent<Footwork>();
    systemDPS = std::make_unique<SystemDamPerS>();
    if (btnSkill) btnSkill->tapped.Add({this, &BaseUnit::TouchEventSkill});
    // These sizes are taken once, before any scaling. SetScaleSizeUnit multiplies them afresh each
    // time, so a unit that comes back from the pool does not keep the scale of its last life.
    mSizeOfPicture = otherHelp->trHeightUnit->LocalScale();
    if (shadownUnit) mSizeOfShadow = shadownUnit->LocalScale();
    mHeightOfBar = hpbar->MainOb().LocalPosition().y;
    JoinHub();
    // Room for each status's effect and for a path, so that neither allocates in a step.
    constexpr size_t kUsualPathCells = 32, kKindsOfStatus = 8;
    otherHelp->trHeightUnit->ReserveChildren(kKindsOfStatus);
    infoPathfindingUnit.pathPositions.reserve(kUsualPathCells);

    baseUnitData.idUnit = idUnit;
    baseUnitData.facingRight = firstFacingRight;
    baseUnitData.isActiveAIFire = true;
    brainUnit->SetupInfo();
    if (controlSkillUnit) controlSkillUnit->SetInfo(*this);
}

void BaseUnit::SetInfoUnit(const InfoEnemyWave& info, int indexInAmount, bool isStartEnemy,
                           bool appearSummonActive, bool isArmyPlayer) {
    SetInfoUnitActive(info, isStartEnemy, isArmyPlayer, indexInAmount);
    if (appearSummonActive) AppearSummonUnitJumpActive();
}

// The short way in, without a wave entry: no boss, no fixed key, no triggers, no talk and no added
// skills. The design must be loaded before SetLayerOtherHelp, which reads its typeVatThe.
void BaseUnit::SetInfoUnitGetData(int id, int idGroup) {
    infoUnit = ManagerInfoUnit::Instance->GetInfoUnit(id, true);
    SetLayerOtherHelp(idGroup);
    infoUnit.SetupInfo();
    SetInfoUnitData(false, -1);
    GoalTargetChangeRangeRefresh();
}

// Stages hold their lines in English, and another language has its own under them.
static std::string Translated(const std::string& line) {
    return Localization::Has(line) ? Localization::Get(line) : line;
}

// The full way in, from a wave entry. Talk, triggers and added skills come after SetInfoUnitData,
// when the unit already has its key, its place in the lists and its skill control.
void BaseUnit::SetInfoUnitActive(const InfoEnemyWave& info, bool isStartEnemy, bool isArmyPlayer,
                                 int indexInAmount) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    infoUnit = ManagerInfoUnit::Instance->GetInfoUnit(info.id, isArmyPlayer);
    SetLayerOtherHelp(info.typeTag);
    if (isStartEnemy && !battle.isFirstSpawmUnitPlayer) Triggers().dungDoiTrigger = true;
    infoUnit.SetInfoUnit(&info, isStartEnemy, isArmyPlayer);
    actionUnit->SetColor(info.isChangeColor, {info.colorNormalR, info.colorNormalG, info.colorNormalB},
                         {info.colorBlackR, info.colorBlackG, info.colorBlackB});
    infoUnit.SetupInfo();
    infoUnit.SetKeyLinkIntoUnit(info.keyLinkIntoUnit);
    // A wave entry may name the keys of its units. With keyDicUse {7, 9} the unit at index 1 gets
    // 9. Without a list, or with a negative index, -1 says that no key is fixed.
    bool hasFixedKey = indexInAmount >= 0 && !info.keyDicUse.empty();
    SetInfoUnitData(info.isBoss, hasFixedKey ? RowAt(info.keyDicUse, indexInAmount, "fixed key") : -1);

    if (info.isFirstTalk)
        battle.controlPoolsGP->ShowSpeedBubble(Translated(info.contentTalk), trMySelf, true,
                                               info.timeShowTalk);
    // The unit gets its own copy of the triggers. FireTriggers erases from it, and the wave entry
    // keeps its list for the next unit.
    if (info.isTriggerWave) listTriggerEventWave = info.dkTriggerWave;
    if (info.isTriggerHelp) listDkTalkHelp = info.dkTriggerHelp;
    // Start triggers fire here and are used up. Their type alone decides, so the 1 has no effect.
    CheckTriggerTalkHelp(TypeManager::TYPE_TRIGGERWAVE_START, 1);
    CheckTriggerActiveEventWave(TypeManager::TYPE_TRIGGERWAVE_START, 1);

    if (idUnit == Config::ID_CB_BASE_ZOMBIE) {
        battle.baseUnitZ = this;
        SetupLookOfBase(info.idSkin);
    }
    for (const auto& entry : infoUnit.basedata.arrInfoSkillAdd) AddSkillIntoUnit(entry);
    for (const auto& entry : info.arrInfoSkillAdd) AddSkillIntoUnit(entry);
    // This has to follow the added skills, because one that reaches farther can widen the window.
    GoalTargetChangeRangeRefresh();
}

// A look that is not there is logged; the first one stands in, since nobody can fight what is not seen.
void BaseUnit::SetupLookOfBase(int idSkin) {
    auto lookOf = [](int id) {
        return engine::Template::Get("BaseZombie/ImgZBase" + std::to_string(id) + "_1");
    };
    // Skin 3 asks for "BaseZombie/ImgZBase3_1". If neither it nor skin 1 is there, the base is
    // left without a copied look.
    engine::Object* look = lookOf(idSkin);
    if (!look) look = lookOf(1);
    if (look) look->Copy(trMySelf->Find("Img"), look->Name())->SetLocalPosition({});
}

// The part that both ways in share. The unit is registered first, because the steps after it pass
// Key() on. SetupBody then fills infoMyself before EnterLists hands that to the battle, and the
// health is set before the bar is drawn from it.
void BaseUnit::SetInfoUnitData(bool isBoss, int keyDicUnit) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    battle.AddBrainUnitIntoList(brainUnit);
    battle.AddDicUnitAll(this, keyDicUnit);
    battle.AddListEnemyInBattle(Key(), baseUnitData.indexTag);
    SetupBody(isBoss);
    EnterLists();
    SetupWalking();
    baseUnitData.typeGoalUnit = ChooseGoal();
    unitHpData.SetFull(infoUnit.hp);
    if (infoUnit.luck > 0) infoUnit.CheckCrit();
    actionUnit->SetRank(infoUnit.rankUnit);
    SetupFearAndPowerUps();
    SetupSkills();
    triggerMethodBaseUnitData.findTarget = true;

    otherHelp->SetActiveNoti(infoUnit.basedata.isMount);
    hpbar->ActiveFirstSetInfoUnit(baseUnitData.indexTag);
    hpbar->ResetBar(unitHpData);
    otherHelp->UpdateHeightImgBullet();
    otherHelp->SetupGunForUnit();
    // Raised at the very end, so that a call held back by WhenSetUp finds guns, skills and health
    // in place.
    isSetInfoEnd = true;
}

void BaseUnit::SetupBody(bool isBoss) {
    const InfoUnit& design = infoUnit.basedata;
    // Old and new position start out equal, so the first step sees no jump from where the object
    // last stood.
    baseUnitData.position = baseUnitData.positionOld = trMySelf->Position();
    infoUnit.SetKeyDicMain(Key(), isBoss);
    infoMyself->SetInfo({.keyDicMain = Key(),
                         .typeVatThe = design.typeVatThe,
                         .idGroup = baseUnitData.myRace,
                         .isBaseNormal = design.isBaseNormal,
                         .typeHit = otherHelp->infoAttack->basedata.typeHit,
                         .zObject = design.zObjectSize,
                         .heightObject = design.heightObject});
    // Width and height come from infoMyself, so this has to stay below its SetInfo.
    checkMoveColl.SetInfo(infoUnit.typeMoveUnit, infoMyself->basedata.width, infoMyself->basedata.height);
    // The bonus is added to a scale of 1: a sizeBonus of 0.2 gives 1.2.
    SetScaleSizeUnit(infoUnit.sizeBonus + 1);
}

void BaseUnit::SetupWalking() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    // The grid is null on a map without pathfinding, and the unit then gets neither a cell nor an
    // area in which it can move.
    const Grid* grid = battle.isMapPathfinding ? battle.pathfindingGridSetup->pathfindingGrid.get() : nullptr;
    baseUnitData.isActiveMovePathfinding = grid != nullptr;
    if (grid) {
        infoPathfindingUnit.SetTypeUnitMove(infoUnit.typeMoveUnit);
        baseUnitData.girdPosNow = grid->GetXY(baseUnitData.position);
        battle.pathfinding->FindAreaCanMove(baseUnitData.girdPosNow, infoUnit.typeMoveUnit,
                                            infoPathfindingUnit.nListAreaCanMove);
    }

    RefreshMoveSpeed();
    if (!battle.isFirstSpawmUnitPlayer)
        battle.actionActiveFirstSpawm.Add({this, &BaseUnit::ActiveFirstSpawm});
    motitionData.timeMoveActiveDust = infoUnit.basedata.timeStepMove;

    // Devils hurry in from the right. Only a mission has a line at which the hurry ends.
    mMoveJoinBattle = !infoUnit.basedata.isZombie;
    // The flag means that the hurry is over. Units that are not zombies start with it set, so
    // UpdateMe has nothing to end for them.
    if (mMoveJoinBattle) return;
    if (IsFoe()) motitionData.ActiveMoveJoinBattle(infoUnit.moveSpeed * kTenth);
    if (baseUnitData.facingRight) motionUnit->TrFlip();
}

// Everybody dawdles until the player has sent the first hero.
void BaseUnit::RefreshMoveSpeed() {
    bool hasBegun = MainGamePlay::Instance->isFirstSpawmUnitPlayer;
    motitionData.moveSpeed = (hasBegun ? infoUnit.moveSpeed : infoUnit.basedata.speedFirst) * kTenth;
}

// Runs once, when the first hero is sent, and then takes itself off the list. LateUpdateBase does
// the same for a unit that dies before that.
void BaseUnit::ActiveFirstSpawm() {
    motitionData.moveSpeed = infoUnit.moveSpeed * kTenth;
    MainGamePlay::Instance->actionActiveFirstSpawm.Remove({this, &BaseUnit::ActiveFirstSpawm});
}

// Outside a mission everybody goes for the nearest enemy. In a mission allies and defensive foes
// hold back, attacking foes go for the vehicle, and the rest go for the nearest enemy.
int BaseUnit::ChooseGoal() const {
    if (!MainGamePlay::IsMission()) return TypeManager::TYPE_GOAL_UNIT_ATTACK_ENEMY_NEAR;
    if (IsAlly() || (IsFoe() && infoUnit.personality == TypeManager::TYPE_PERSONALITY_UNIT_DEFENSE))
        return TypeManager::TYPE_GOAL_UNIT_DEFENSE_SKIP_PASS_X;
    if (IsFoe() && infoUnit.personality == TypeManager::TYPE_PERSONALITY_UNIT_ATTACK)
        return TypeManager::TYPE_GOAL_UNIT_ATTACK_VEHICLE;
    return TypeManager::TYPE_GOAL_UNIT_ATTACK_ENEMY_NEAR;
}

void BaseUnit::SetupSkills() {
    if (controlSkillUnit) {
        controlSkillUnit->FirstSetup(infoUnit.basedata.arrInfoSkillUnit);
        controlSkillUnit->SetActiveUpdateAllSkill();
    }
    // Under automatic play the skills fire by themselves, so the icon for a tap stays hidden.
    bool isAuto = MainGamePlay::Instance->isActiveAutoSpawnUnit;
    if (isAuto) ChangeSkillAuto();
    RefrestUISkillTouch(!isAuto);
}

// Looks once a frame until set-up has ended, then makes the call. If set-up has already ended, the
// call comes without a wait. The function is taken by value, so it lives as long as the routine
// does.
engine::Routine BaseUnit::WhenSetUp(std::function<void()> call) {
    while (!isSetInfoEnd) co_await engine::NextFrame();
    call();
}

bool BaseUnit::IsBase() const { return infoMyself->IsBase(); }

// The unit leaves the lists as an ordinary one and enters them again as a base, so the flag does
// not change while it is listed. A unit that is a base already is left alone.
void BaseUnit::SetBaseMission() {
    if (IsBase()) return;
    LeaveLists();
    infoMyself->basedata.SetBaseNormal(true);
    EnterLists();
}

// The scale is absolute and not a factor on the present size: calling this twice with 1.2 leaves
// 1.2, not 1.44.
void BaseUnit::SetScaleSizeUnit(float scale) {
    infoUnit.SetSizeUnit(scale);
    infoMyself->SetScaleSize(scale);
    otherHelp->trHeightUnit->SetLocalScale(mSizeOfPicture * scale);
    // Only the figure of a boss grows. Its body and its muzzle stay as they are.
    if (engine::Object* figure = otherHelp->trAnimUnit; figure && figure != otherHelp->trHeightUnit) {
        // Growth is 1 for all but bosses that are not bases, which also undoes the growth from an
        // earlier life as a boss. It goes into the scale below as well: 1.2 with a growth of 1.5
        // puts the bar at 1.8 times its height.
        const float growth = infoUnit.isBoss && !IsBase() ? SpineUnit::GrowthAsBoss(mHeightOfBar * scale) : 1;
        figure->SetLocalScale({growth, growth});
        scale *= growth;
    }
    if (shadownUnit) shadownUnit->SetLocalScale(mSizeOfShadow * scale);
    engine::Vec3 bar = hpbar->MainOb().LocalPosition();
    hpbar->MainOb().SetLocalPosition({bar.x, mHeightOfBar * scale, bar.z});
}

void BaseUnit::FadeShadow(float opacity) {
    if (shadownUnit) shadownUnit->GetComponent<engine::SpriteRenderer>()->color.a = opacity;
}

// The group is held both in the marks of the objects and in infoMyself, and the two must change
// together.
void BaseUnit::ChangeGroup(int idGroup) {
    SetLayerOtherHelp(idGroup);
    infoMyself->basedata.ChangeGroup(idGroup);
}

std::string BaseUnit::GetStringTag(int typeTag) { return MarksOf(typeTag) ? MarksOf(typeTag)->tag : ""; }

// Marks the unit, its body and its attack for a side. The object tag, the race and the kind are
// written before the lookup, so a group without a row still changes those. Layers, collider tags
// and typeHit then stay as they were, and an error is logged.
void BaseUnit::SetLayerOtherHelp(int idGroup) {
    int kind = infoUnit.basedata.typeVatThe;
    trMySelf->tag = GetStringTag(idGroup);
    baseUnitData.myRace = baseUnitData.indexTag = idGroup;
    baseUnitData.typeVatThe = infoMyself->basedata.typeVatThe = otherHelp->infoAttack->basedata.typeVatThe =
        kind;
    const MarksOfSide* marks = MarksOf(idGroup);
    if (!marks) return engine::Log::Error("ERROR Chua co idGroup : " + std::to_string(idGroup));

    engine::Object &body = *otherHelp->bodyColl->GetObject(), &attack = *otherHelp->attackColl->GetObject();
    attack.layer = marks->layerOfAttack;
    attack.tag = marks->tagOfAttack;
    otherHelp->infoAttack->basedata.typeHit = marks->typeHit;
    body.tag = marks->tagOfBody;
    // A mission barrier gets the base layer on its body alone, and its own object keeps the layer
    // it had.
    if (kind == TypeManager::VATTHE_BARRIER_MISSION)
        body.layer = marks->layerOfBase;
    else
        body.layer = trMySelf->layer = marks->layer;
}

// A unit whose attack group was changed hits what that group can hit, while its own marks stay.
// isNotActiveOnBase counts for melee alone, and isActiveOnArea for ranged attacks alone.
int BaseUnit::GetLayerTarget(bool isMelee, bool isNotActiveOnBase, bool isActiveOnArea) const {
    const MarksOfSide* marks =
        MarksOf(baseUnitData.isChangeAtkGroup ? baseUnitData.idGroupAtkChange : baseUnitData.indexTag);
    if (!marks) return -1;
    if (isMelee) return isNotActiveOnBase ? marks->meleeNotBase : marks->melee;
    return isActiveOnArea ? marks->range : marks->rangeNotArea;
}

// A skill that reaches farther than its design looks widens the window.
void BaseUnit::GoalTargetChangeRangeRefresh() {
    float x = infoUnit.basedata.xChangeGoal, y = infoUnit.basedata.yChangeGoal;
    engine::Vec2 skillX, skillY;
    if (controlSkillUnit) controlSkillUnit->allSkillUnitData.GetRangeSkillActiveMax(skillX, skillY);
    // With a design of x 5 and y 2, and skills that reach from 1 to 8 across and from -3 to 1 in
    // height, the window becomes 1 to 8 and -3 to 2. If the skills reach only to 4, it stays at -5
    // to 5 and -2 to 2.
    if (x < skillX.y)
        baseUnitData.SetGoalTargetRange(skillX.x, skillX.y, std::min(skillY.x, -y), std::max(skillY.y, y));
    else
        baseUnitData.SetGoalTargetRange(-x, x, -y, y);
}
