/*
 * Runs one card of the battle's HUD, from its set-up to the payment for what it sends. SetInfo
 * chooses between tapping and dragging by looking the id up in the table of dropped items, and
 * SetInfoSkillUnit turns the card into a button for a rage skill. Taps and drops pass the same
 * checks, Refuses and TruckTakesOrders, and both end in PayAndCoolDown. ReCheckCanSpawn brings the
 * card's look in line with the price and the cool-down, and has to be called whenever either
 * changes.
 */
#include "battle/hud/buttons/InfoBtnSpawm.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/Notices.h"
#include "battle/hud/buttons/DragUnit.h"
#include "battle/hud/buttons/TargetPosDrag.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/design/Rows.h"
#include "model/heroes/UnitsGroup.h"
#include "model/sound/SoundManager.h"
#include "model/texts/Localization.h"

namespace {

constexpr float kReadyRise = 20;
constexpr engine::Color kTooDear{1, 0.45f, 0.4f}, kDimmed{0.55f, 0.52f, 0.6f};
constexpr int kRageSkillPicture = 10011;

// What each of the truck's items does where it is dropped: something falls, or an area appears.
struct DroppedItem {
    int id;
    void (ControlPoolsGP::*falls)(engine::Vec3);
    int idSurface;
};
// An id listed here makes its card a dragged one. Where falls is null, idSurface names the area to
// create; otherwise idSurface is not read.
constexpr DroppedItem kDroppedItems[]{
    {10001, &ControlPoolsGP::CreateSkillBoom, 0},
    {10002, &ControlPoolsGP::CreateSkillNitro, 0},
    {10003, nullptr, TypeManager::ID_AREA_SURFACE_WATER},
    {10004, nullptr, TypeManager::ID_AREA_SURFACE_LIGHTING},
    {10005, nullptr, TypeManager::ID_AREA_SURFACE_ICE},
    {10006, nullptr, TypeManager::ID_AREA_SURFACE_FIRE},
    {10007, nullptr, TypeManager::ID_AREA_SURFACE_MEDKIT},
    {10008, &ControlPoolsGP::CreateSkillBoomWater, 0},
};

const DroppedItem* FindDroppedItem(int id) {
    auto found = std::ranges::find(kDroppedItems, id, &DroppedItem::id);
    return found == std::end(kDroppedItems) ? nullptr : found;
}

UnitData* SavedUnit(bool isSkill, int idUnit) {
    return GameData::Instance()->UnitsGroup()->GetUnitDataByOldId(isSkill, idUnit);
}

// The seconds that the area of an item lasts.
float LifeOfArea(int idItem) {
    // The cast relies on every id passed here belonging to a vehicle skill. An item without a
    // saved record gets a duration of 0.
    const auto* item = static_cast<const VehicleSkillData*>(SavedUnit(true, idItem));
    return item ? item->attsContainer().GetAttValue(IDs::ATT_DURATION, 0) : 0;
}

bool TruckTakesOrders() { return MainGamePlay::TakesOrders() && !MainGamePlay::Instance->isDieVehicleAlly; }

void PlayCardSound() { SoundManager::PlayInBattle(IDs::SOUND_CB_CLICK_BUY_UNIT); }

}  // namespace

void InfoBtnSpawm::OnCreate() { MainGamePlay::Instance->listInfoBtnSpawm.push_back(this); }

// ---- set-up

void InfoBtnSpawm::SetInfo(InfoUnitData record) {
    cd = GetComponent<CounDownSpawmUnit>();
    info = std::move(record);
    idUnit = info.basedata.id;
    GetObject()->SetName("spawn_" + std::to_string(idUnit));
    ShowUnit();
    ShowCost(CostsRage() ? info.basedata.rageCost : info.basedata.courageCost, CostsRage());

    // Being in the table is what makes a card draggable, so SpawnUnitDragSpawn can rely on finding
    // its item there.
    typeBtn = FindDroppedItem(idUnit) ? Kind::Drag : Kind::Tap;
    if (typeBtn == Kind::Drag) {
        dragUnit = GetObject()->AddComponent<DragUnit>();
        dragUnit->onDragStart.Add({this, &InfoBtnSpawm::OnStartDragBtnSpawn});
        dragUnit->onDrag.Add({this, &InfoBtnSpawm::OnDragBtnSpawn});
        dragUnit->onDragEnd.Add({this, &InfoBtnSpawm::OnEndDragBtnSpawn});
    } else {
        btnClick->click.Add({this, &InfoBtnSpawm::ClickBtn});
    }
    // The first wait is timePrepare; the later ones, started by PayAndCoolDown, are
    // countDownSpawm. StartCountDown itself raises no event, so adding the listener after it
    // misses nothing.
    cd->StartCountDown(info.basedata.timePrepare);
    cd->actionDoneCountDown.Add({this, &InfoBtnSpawm::ReCheckCanSpawn});
    ReCheckCanSpawn();
}

void InfoBtnSpawm::ShowUnit() {
    const auto* hero = static_cast<const CharacterData*>(SavedUnit(false, idUnit));
    // The id is looked up among the heroes first and among the skills only if that fails. With
    // neither, the icon stays as it was and the level is blank.
    const UnitData* unit = hero ? hero : SavedUnit(true, idUnit);
    rarityUnit = hero ? hero->baseData().rarity : 0;
    imgFrame->sprite = RowAt(arrFrames, rarityUnit, "frame of a card");
    imgIcon->keepsAspect = !hero;
    if (unit) imgIcon->sprite = unit->GetIcon();
    txtLv->text = unit ? std::to_string(unit->Rank()) : "";
    iconRank->GetObject()->SetActive(hero != nullptr);
    if (hero) iconRank->sprite = hero->GetRankIcon();
}

void InfoBtnSpawm::ShowCost(int cost, bool inRage) {
    txtCost->text = std::to_string(cost);
    imgCost->sprite = RowAt(arrCostIcons, inRage ? 1 : 0, "picture of a price");
}

void InfoBtnSpawm::Hide() {
    ResetPool();
    GetObject()->SetActive(false);
}

void InfoBtnSpawm::ResetPool() {
    cd->ResetPool();
    // SetInfo adds a new DragUnit for each item, so the old one has to go before the card is used
    // again, or a single drag would be handled twice.
    if (dragUnit) GetObject()->RemoveComponent(dragUnit);
    callBackBtnSkill = nullptr;
    btnClick->click.Clear();
}

// ---- being ready, and paying

void InfoBtnSpawm::UpdateMe(float deltaTime) {
    // During a ceasefire the cool-down stands still and resumes later from the same point.
    if (Config::stageGamePlay != Config::STAGE_GAMEPLAY_CEASEFIRE) cd->UpdateMe(deltaTime);
}

bool InfoBtnSpawm::CanPay() const {
    const MainGamePlay& battle = *MainGamePlay::Instance;
    return CostsRage() ? battle.CheckRage(info.basedata.rageCost)
                       : battle.CheckEnergy(info.basedata.courageCost);
}

// The colours follow the price alone, while the raised position also needs the cool-down to be
// over. A card that is affordable but still cooling is therefore bright and low.
void InfoBtnSpawm::ReCheckCanSpawn() {
    bool affordable = CanPay();
    txtCost->color = affordable ? engine::Color{} : kTooDear;
    imgFrame->color = imgIcon->color = affordable ? engine::Color{} : kDimmed;
    SetReady(affordable && !cd->isCouwnDown);
}

void InfoBtnSpawm::SetReady(bool ready) {
    // Does nothing unless the state changes, so ActionCanUse is raised once per change to ready,
    // however often ReCheckCanSpawn runs.
    if (std::exchange(isCanSpawn, ready) == ready) return;
    parentAll->anchoredPosition.y = ready ? kReadyRise : 0;
    if (ready) ActionCanUse();
}

// Shows at most one notice. The wait comes before the price, so a card that is both cooling and
// too dear says only "Waiting".
bool InfoBtnSpawm::Refuses() {
    if (cd->isCouwnDown)
        TextNoice::ShowAt(*GetObject(), TextNoice::kNoIcon, "Waiting");
    else if (!CanPay())
        TextNoice::ShowAt(*GetObject(), CostsRage() ? TextNoice::kRage : TextNoice::kEnergy, "Missing");
    return cd->isCouwnDown || !CanPay();
}

void InfoBtnSpawm::PayAndCoolDown() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    // The cool-down starts before the price is taken, so a ReCheckCanSpawn during the payment
    // finds the card cooling and cannot raise it again.
    cd->StartCountDown(info.basedata.countDownSpawm);
    SetReady(false);
    if (info.dataIsUnit) battle.AddUseUnit(info.idDataUnit, 1);
    // The price is added as a negative amount: a cost of 30 energy becomes AddEnergy(-30). Only
    // one of the two currencies is charged, and rage wins if the record has both costs.
    CostsRage() ? battle.AddRage(-info.basedata.rageCost) : battle.AddEnergy(-info.basedata.courageCost);
    battle.ClickBtnSpawm();
}

// ---- a hero's card is tapped

bool InfoBtnSpawm::CheckCanSpawn() const {
    // The same conditions as in ClickBtn, but without sound or notice, so it can be asked at any
    // time.
    return TruckTakesOrders() && typeBtn == Kind::Tap && !cd->isCouwnDown && CanPay();
}

void InfoBtnSpawm::ClickBtn() {
    PlayCardSound();
    // Refuses comes last because it shows a notice; a tap made while the truck takes no orders
    // gets none.
    if (!TruckTakesOrders() || typeBtn != Kind::Tap || Refuses()) return;
    MainGamePlay& battle = *MainGamePlay::Instance;
    if (!battle.isFirstSpawmUnitPlayer) battle.FirstSpawmUnitPlayer();
    battle.AddElementInfoSpawnUnit(idUnit, battle.posSpawmAlly->Position(), TypeManager::TAG_INDEX_ALLY);
    PayAndCoolDown();
    SpawmUnitClick();
}

// ---- an item's card is dragged

void InfoBtnSpawm::OnStartDragBtnSpawn(const engine::WidgetTouch&) {
    if (!MainGamePlay::Instance->isActiveAutoSpawnUnit) PlayCardSound();
    // Remembers whether this drag was accepted. If not, the moves and the end that follow are
    // ignored until the next start.
    mDragged = TruckTakesOrders() && !Refuses();
    if (mDragged) MainGamePlay::Instance->targetPosDrag->OnStartDrag();
}

void InfoBtnSpawm::OnDragBtnSpawn(const engine::WidgetTouch& gesture) {
    if (mDragged) MainGamePlay::Instance->targetPosDrag->OnDrag(gesture);
}

void InfoBtnSpawm::OnEndDragBtnSpawn(const engine::WidgetTouch& gesture) {
    if (!std::exchange(mDragged, false)) return;
    TargetPosDrag& marker = *MainGamePlay::Instance->targetPosDrag;
    // This stops the marker's timer and hides it, but leaves isDeny and its position as they were,
    // and both are read below.
    marker.OnDragEnd();
    // A cancelled touch, or a truck that no longer takes orders, ends the drag without a notice
    // and without payment.
    if (gesture.isCancelled || !TruckTakesOrders()) return;
    if (marker.isDeny)  // also after a mere tap
        TextNoice::ShowAt(*GetObject(), TextNoice::kNoIcon, Localization::Get(Localization::DRAG_ITEM));
    else if (!Refuses())  // the price may have been spent on something else during the drag
        SpawnUnitDragSpawn(marker.GetObject()->Position());
}

void InfoBtnSpawm::SpawnUnitDragSpawn(engine::Vec3 place) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    // Not checked for null: only cards whose id is in the table get the drag handlers that lead
    // here.
    const DroppedItem& item = *FindDroppedItem(idUnit);
    if (item.falls)
        (*battle.controlPoolsGP.*item.falls)(place);
    else
        battle.AddElementInfoSpawnSurfaceArea({.idSurface = item.idSurface,
                                               .posSurface = {place, place.y + Config::zAreaOther},
                                               .timeHideAdd = LifeOfArea(idUnit)});
    PayAndCoolDown();
    DragSpawnTut();
}

// ---- a card for a unit's rage skill

void InfoBtnSpawm::SetInfoSkillUnit(SkillCallback callback, const InfoCallBackUnitSkillBtn& offer) {
    // Once the battle is finished the offer is dropped and the card stays as it was.
    if (Config::stageGamePlay == Config::STAGE_GAMEPLAY_FINISH) return;
    cd = GetComponent<CounDownSpawmUnit>();
    callBackBtnSkill = std::move(callback);
    infoCallBack = offer;
    typeBtn = Kind::RageSkill;
    // An offer without a rage cost leaves the price shown before.
    if (offer.rageCost > 0) ShowCost(offer.rageCost, true);
    if (const UnitData* picture = SavedUnit(true, kRageSkillPicture)) imgIcon->sprite = picture->GetIcon();
    // The card may still carry ClickBtn from SetInfo; without clearing, one tap would run both
    // handlers.
    btnClick->click.Clear();
    btnClick->click.Add({this, &InfoBtnSpawm::ClickBtnSkill});
    // Ends a running wait without raising its event, so the card can stand ready at once.
    cd->NotCd();
    SetReady(true);
}

void InfoBtnSpawm::ClickBtnSkill() {
    if (!TruckTakesOrders()) return;
    MainGamePlay::Instance->ClickBtnSpawm();
    // No price is taken here; the callback receives the offer, including its cost.
    callBackBtnSkill(infoCallBack);
}

REGISTER_COMPONENT(InfoBtnSpawm)
