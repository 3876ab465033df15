/*
 * Runs the life of a patch of ground, from its first blow through its reactions to elements until
 * it goes back to the pool. OnEnable readies the object but leaves it inert, and ActiveAreaNow
 * brings it to life. UpdateCollArea picks a reaction from the hits that managerCollision has
 * gathered, and UpdateMe counts down both the life and the switch. CompleteSwitch then orders the
 * next area from MainGamePlay and mostly hides this one.
 */
#include "units/ground/BaseArea.h"

#include <cmath>
#include <limits>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/damage/ManagerCollision.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr int kOil = TypeManager::ID_AREA_SURFACE_OIL, kFire = TypeManager::ID_AREA_SURFACE_FIRE,
              kSmallFire = TypeManager::ID_AREA_SURFACE_SMALL_FIRE,
              kWater = TypeManager::ID_AREA_SURFACE_WATER, kIce = TypeManager::ID_AREA_SURFACE_ICE,
              kSmoke = TypeManager::ID_AREA_SURFACE_SMOKE, kThunder = TypeManager::ID_AREA_SURFACE_THUNDER;

// What an element makes of an area. How long that takes stands in the area's design.
struct Reaction {
    int area, element, becomes;
};
// Keep each pair of area and element to one row: CheckSwitchArea goes through the whole table, so
// a later row would override an earlier one. A row works only if the area's design also has a time
// for the new kind.
constexpr Reaction kReactions[] = {
    {kOil, TypeManager::ATTACK_RACE_FIRE, kFire},
    {kOil, TypeManager::ATTACK_RACE_LIGHTING, kFire},
    {kFire, TypeManager::ATTACK_RACE_WATER, kSmoke},
    {kFire, TypeManager::ATTACK_RACE_ICE, kSmoke},
    {kFire, TypeManager::ATTACK_RACE_FREEZE, kWater},
    {kSmallFire, TypeManager::ATTACK_RACE_WATER, kSmoke},
    {kSmallFire, TypeManager::ATTACK_RACE_ICE, kSmoke},
    {kSmallFire, TypeManager::ATTACK_RACE_FREEZE, kWater},
    {kWater, TypeManager::ATTACK_RACE_FIRE, kSmoke},
    {kWater, TypeManager::ATTACK_RACE_OIL, kOil},
    {kWater, TypeManager::ATTACK_RACE_LIGHTING, kThunder},
    {kWater, TypeManager::ATTACK_RACE_THUNDER, kThunder},
    {kWater, TypeManager::ATTACK_RACE_FREEZE, kIce},
    {kIce, TypeManager::ATTACK_RACE_FIRE, kWater},
};

// The time that a kind's design gives for turning into bare ground.
float OwnLifeOf(int idArea) {
    const AllInfoSurfaceAreaData& kinds = *MainGamePlay::Instance->allInfoSurfaceAreaData;
    int kind = kinds.GetIndexInfoSurfaceArea(idArea);
    if (kind < 0) return 0;
    const InfoSurfaceArea& design = kinds.arrInfoSurFaceData[size_t(kind)].basedata;
    int end = design.GetIndexInfoSwitchArea(TypeManager::ID_AREA_SURFACE_GROUND);
    // An unknown kind, or one that never turns into ground, gives 0.
    return end >= 0 ? design.arrTimeSwitch[size_t(end)].time : 0;
}

}  // namespace

void BaseArea::OnCreate() {
    infoMyself = GetComponent<InfoMySelf>();
    boxColl = GetComponent<engine::Collider>();
    managerCollision = GetComponent<ManagerCollision>();
    managerCollision->heeds = {this, &BaseArea::ReactsTo};
    GetObject()->layer = Config::LAYER_MASK_SURFACE_AREA;
    GetObject()->tag = ConfigString::tagSurfaceArea;
    // Added when the object is created, while AddArea and RemoveArea follow each use.
    if (MainGamePlay::Instance) MainGamePlay::Instance->listBaseArea.push_back(this);
}

void BaseArea::OnEnable() {
    mIsOut = true;
    // A new number for each use lets a fire tell whether the oil it remembers is still the same
    // one or has been reused.
    ++mUse;
    hideAction.Clear();
    firstSwitchArea = nullptr;
    // The area stays without collider and hits until ActiveAreaNow is called.
    HideActiveArea();
}

void BaseArea::ActiveAreaNow(const InfoAreaSwitch& infoAreaSwitch, BaseArea* replaced) {
    MainGamePlay& game = *MainGamePlay::Instance;
    firstSwitchArea = replaced;
    // If the oil was in use 4 when it caught fire and is in use 5 when the fire ends, HideNow
    // leaves it alone.
    mUseOfFirstSwitchArea = replaced ? replaced->mUse : 0;
    indexImg = infoAreaSwitch.indexImg;
    timeSwichAreaDongBoSave = infoAreaSwitch.timeSwichAreaDongBoSave;
    countTimeBeforeAreaSave = infoAreaSwitch.countTimeBeforeAreaSave;
    infoMyself->SetInfo({.keyDicMain = -1,
                         .typeVatThe = TypeManager::VATTHE_AREA_SURFACE,
                         .idGroup = -1,
                         .typeHit = -1,
                         .zObject = boxColl->Size().y});
    boxColl->SetEnabled(true);
    isActive = true;
    isSwitching = false;
    game.AddArea(this);

    // Fetched anew for each use, because the level and the map's bonus are then worked into it.
    infoSurfaceArea = game.allInfoSurfaceAreaData->GetInfoSurfaceAreaNew(id);
    infoSurfaceArea.SetLevel(infoAreaSwitch.level);
    infoSurfaceArea.SetBonusAtkMap();
    infoSurfaceArea.boxSize = boxColl->Size();
    infoSurfaceArea.boxSizeHalf = boxColl->Size() / 2;
    // An area never moves, so its middle is read once and not for every unit in every step.
    engine::Vec2 center = engine::Vec2(GetObject()->Position()) + boxColl->Offset();
    infoSurfaceArea.xCenterArea = center.x;
    infoSurfaceArea.yCenterArea = center.y;

    game.ActiveAreaOnBattle(this);
    // The countdown is set before ActiveHide, since thunder and lightning replace it there with
    // one that never ends. The first blow comes last, as it needs the middle, the size and the
    // attack set above.
    countTimeHide = infoAreaSwitch.timeHide;
    ActiveHide(countTimeHide);
    ActiceFirstAttack();
}

void BaseArea::ActiceFirstAttack() {
    // Ice and lightning strike what is on the layer of units; other kinds strike the layer of
    // areas, which is how a new area sets off those it touches.
    bool hitsUnits = id == kIce || id == TypeManager::ID_AREA_SURFACE_LIGHTING;
    HitBodiesIn({infoSurfaceArea.xCenterArea, infoSurfaceArea.yCenterArea}, infoSurfaceArea.boxSize,
                hitsUnits ? BattleMainGame::layerAreaUnit : BattleMainGame::layerArea,
                infoSurfaceArea.basedata.infoAttackActive, true);
}

DamageIntoUnit BaseArea::BuildHit(const InfoBlow& attack, engine::Vec3 start) const {
    DamageIntoUnit hit = DmgUnitHelper::GetDmgIntoUnit({.typeHit = TypeManager::HIT_ATTACK_AREA,
                                                        .typeVatThe = TypeManager::VATTHE_AREA_SURFACE,
                                                        .posStartHit = start},
                                                       attack);
    // Travels with the blow so that water charged by a thunder takes over that thunder's remaining
    // time.
    hit.timeSwichAreaDongBoSave = timeSwichAreaDongBoSave;
    return hit;
}

void BaseArea::HitBodiesIn(engine::Vec2 center, engine::Vec2 size, unsigned mask, const InfoBlow& attack,
                           bool answered) {
    engine::Queries::BoxCast(center, size, {}, 0, mask, sHits);
    engine::Vec3 place = GetObject()->Position();
    DamageIntoUnit hit = BuildHit(attack, place);
    int count = 0;
    for (const engine::Hit& found : sHits) {
        InfoMySelf* body = InfoMySelf::Of(found);
        // The box also covers this area's own collider, so it has to pass over itself.
        if (!body || body == infoMyself) continue;
        body->AddDmgIntoVT(hit);
        // With a limit of 3 the blow ends at the third body, before that one can answer. A limit
        // of 0 is never met and so means no limit.
        if (++count == infoSurfaceArea.basedata.infoAttackActive.indexTargetGetDam) return;
        // An area that was struck strikes back with its own first attack, so both can react
        // whichever of them came later.
        const BaseArea* other = answered ? body->GetComponent<BaseArea>() : nullptr;
        // A thunder that has run out would charge its neighbour anew, and that one it, without end.
        if (other && !(other->id == kThunder && other->isSwitching))
            infoMyself->AddDmgIntoVT(
                other->BuildHit(other->infoSurfaceArea.basedata.infoAttackActive, place));
    }
}

// The last hit that brings a reaction decides, and all others are dropped.
void BaseArea::UpdateCollArea(float /*deltaTime*/) {
    if (!isActive) return;
    const auto& hits = managerCollision->listVaChamDoiTuanTu;
    // Goes from the newest hit to the oldest and stops once a switch has begun. A hit whose design
    // has no time for the new kind begins none, so the one before it gets its turn. During a
    // switch, new hits are thrown away.
    for (auto hit = hits.end(); hit != hits.begin() && !isSwitching;) CheckHitByDamage(*--hit);
    managerCollision->ResetPool();
}

bool BaseArea::ReactsTo(const DamageIntoUnit& hit) {
    return std::ranges::any_of(kReactions, [&](const Reaction& reaction) {
        return reaction.area == id && reaction.element == hit.infoAttack.baseData.raceAttack;
    });
}

void BaseArea::CheckHitByDamage(const DamageIntoUnit& infoDamage) {
    CheckSwitchArea(infoDamage.infoAttack.baseData.raceAttack, infoDamage.timeSwichAreaDongBoSave);
}

void BaseArea::CheckSwitchArea(int raceAttack, float timeInStep) {
    for (const Reaction& reaction : kReactions) {
        if (reaction.area != id || reaction.element != raceAttack) continue;
        // Set only for thunder, as CompleteSwitch later hands it on as the length of the
        // crackling.
        if (reaction.becomes == kThunder) timeSwichAreaDongBoSave = timeInStep;
        SwitchToArea(reaction.becomes);
    }
}

void BaseArea::SwitchToArea(int idArea) {
    int index = infoSurfaceArea.basedata.GetIndexInfoSwitchArea(idArea);
    // Without an entry in the design the area stays as it is and any running switch goes on.
    if (index < 0) return;
    infoSwitchNow = infoSurfaceArea.basedata.arrTimeSwitch[size_t(index)];
    countTimeSwichArea = infoSwitchNow.time;
    isSwitching = true;
}

void BaseArea::ThunderSwitchArea() {
    // The life was endless while it crackled. If the water had 8 seconds left when it was charged,
    // the new water gets those 8, less the time this switch takes.
    countTimeHide = countTimeBeforeAreaSave;
    SwitchToArea(kWater);
}

// Taking a step from infinity leaves infinity, so UpdateMe never finds the life used up.
void BaseArea::StopCountTimeHide() { countTimeHide = std::numeric_limits<float>::infinity(); }

void BaseArea::UpdateMe(float deltaTime) {
    if (!isActive) return;
    countTimeHide -= deltaTime;
    // Life is checked before the switch, so an area for which both run out in the same step just
    // disappears.
    if (countTimeHide <= 0) return HideNow();
    UpdateArea(deltaTime);
    if (!isSwitching) return;
    countTimeSwichArea -= deltaTime;
    if (countTimeSwichArea <= 0) CompleteSwitch();
}

void BaseArea::CompleteSwitch() {
    // From here on UpdateMe skips the area, so it can neither count down nor switch a second time.
    HideActiveArea();
    engine::Vec3 place = GetObject()->Position();
    int becomes = infoSwitchNow.idArea;
    if (becomes == kFire) {  // the oil is seen under its flames
        OrderArea(kFire, place, -1, this);
        // The oil is inert but stays in sight until its looks run out or the fire hides it. With 6
        // seconds from the fire's design and 4 left of its own, it gets 6.
        return ActiveHide(std::max(OwnLifeOf(kFire), countTimeHide));
    }
    if (becomes == kThunder) {
        // Used as the life, and also as the length of the crackling when the blow brought none:
        // with 5 here, a brought time of 3 gives 3, and one of -1 gives 5.
        float life = OwnLifeOf(kThunder);
        MainGamePlay::Instance->AddElementInfoSpawnSurfaceArea(
            {.idSurface = kThunder,
             .posSurface = place,
             .levelSurface = infoSurfaceArea.level,
             .idSwichFrom = id,
             .timeHideAdd = life,
             .indexImg = indexImg,
             .countTimeBeforeAreaSave = countTimeHide,
             .countTimeSwichAreaSave = timeSwichAreaDongBoSave > 0 ? timeSwichAreaDongBoSave : life});
    } else if (becomes == kWater || becomes == kIce) {
        // The picture index goes along so that the puddle keeps its shape.
        OrderArea(becomes, place, indexImg);
        // A frozen fire leaves water and smoke; thunder and small fire turn into water without it.
        if (id == kIce || id == kWater || id == kFire) OrderArea(kSmoke, place);
    } else {
        if (becomes == kOil) place.z -= Config::zAreaOther - Config::zUnit;
        OrderArea(becomes, place);
    }
    // Comes last, since the orders above still read this area's place, level and remaining time.
    HideNow();
}

// The new area lives as long as this one would have.
void BaseArea::OrderArea(int idArea, engine::Vec3 pos, int img, BaseArea* replaced) const {
    MainGamePlay::Instance->AddElementInfoSpawnSurfaceArea({.idSurface = idArea,
                                                            .posSurface = pos,
                                                            .levelSurface = infoSurfaceArea.level,
                                                            .idSwichFrom = id,
                                                            .timeHideAdd = countTimeHide,
                                                            .indexImg = img,
                                                            .firstSwichArea = replaced});
}

void BaseArea::HideActiveArea() {
    // CompleteSwitch and HideNow both come through here for one life, and the area must leave the
    // game's list just once.
    if (isActive) MainGamePlay::Instance->RemoveArea(this);
    isActive = isSwitching = false;
    boxColl->SetEnabled(false);
    managerCollision->ResetPool();
}

// Its own countdown and that of its looks end at about the same time; the first one counts.
void BaseArea::HideNow() {
    // Only the first call after OnEnable gets through, so the object is not released twice.
    if (!std::exchange(mIsOut, false)) return;
    HideActiveArea();
    // Emptied before the oil is hidden, so this area holds no link to it once both are back in the
    // pool.
    BaseArea* replaced = std::exchange(firstSwitchArea, nullptr);
    if (replaced && replaced->mUse == mUseOfFirstSwitchArea) replaced->HideNow();
    MainGamePlay::Instance->controlPoolsGP->Release(this);
    // Listeners hear of it after the release; they stay subscribed until the next OnEnable clears
    // them.
    hideAction();
}

BaseArea::Footprint BaseArea::GetFootprint() const {
    // Middle and half size as ActiveAreaNow stored them: a box of 4 by 2 gives 2 and 1.
    return {{infoSurfaceArea.xCenterArea, infoSurfaceArea.yCenterArea}, infoSurfaceArea.boxSizeHalf};
}
