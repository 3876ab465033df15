#include "battle/player/KeenPlayer.h"

#include <cmath>
#include <map>

#include "battle/field/GoldDrop.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/buttons/CounDownSpawmUnit.h"
#include "battle/hud/buttons/InfoBtnSpawm.h"
#include "battle/player/BattleRun.h"
#include "model/ConfigGP.h"

namespace {

using Crowd = std::vector<BaseUnit*>;

// For each devil the heroes who do well against it, by the battle's ids.
const std::map<int, std::vector<int>> kAnswers = {
    {1, {2, 5}},        {7, {17, 13}},    {50, {14, 5}},      {6, {14, 45, 9}},   {4, {3, 12, 10}},
    {22, {3, 12}},      {19, {14, 16}},   {27, {14, 3, 49}},  {20, {14, 17, 15}}, {25, {13, 15}},
    {32, {17, 48, 10}}, {23, {3, 17, 8}}, {29, {45, 49, 13}}, {24, {16, 13, 9}},  {33, {14, 3, 12}}};

constexpr float kReachOfItem = 1.5f;
constexpr int kCrowdWorthAnItem = 2;
constexpr float kXNearTruck = -2;
constexpr engine::Vec2 kFingerBesideMarker{1, -0.4f};

Crowd Fighters(bool heroes) {
    Crowd crowd = BattleRun::Units();
    std::erase_if(crowd, [&](const BaseUnit* unit) {
        int side = unit->baseUnitData.myRace;
        bool isDevil = side == TypeManager::TAG_INDEX_ENEMY || side == TypeManager::TAG_INDEX_ZOMBIE;
        return unit->IsBase() || (heroes ? side != BattleRun::kHeroes : !isDevil);
    });
    return crowd;
}

bool IsMelee(const InfoUnitData& unit) { return unit.basedata.combatType == TypeManager::TYPE_COMBAT_MELEE; }

bool IsInSight(const engine::Object& object) {
    float middle = BattleRun::Game().parentCamera->Position().x;
    return object.ActiveInHierarchy() && std::abs(object.Position().x - middle) < Config::cameraViewHalf.x;
}

bool IsNearHero(const BaseUnit* devil) {
    return std::ranges::any_of(Fighters(true), [&](const BaseUnit* hero) {
        return std::abs(hero->baseUnitData.position.x - devil->baseUnitData.position.x) < 2 * kReachOfItem;
    });
}

// The share of the devils' health that this hero answers.
float ShareAnswered(int idHero, const Crowd& devils) {
    float all = 1, answered = 0;
    for (const BaseUnit* devil : devils) {
        all += float(devil->unitHpData.hp);
        auto answers = kAnswers.find(devil->baseUnitData.idUnit);
        if (answers != kAnswers.end() && std::ranges::count(answers->second, idHero))
            answered += float(devil->unitHpData.hp);
    }
    return answered / all;
}

// How much the hero is wanted now. Growth counts, since a player knows whom they have trained.
float WorthOf(const InfoBtnSpawm& card, const Crowd& heroes, const Crowd& devils) {
    auto count = [&](auto test) { return float(std::ranges::count_if(heroes, test)); };
    float front = count([](const BaseUnit* hero) { return IsMelee(hero->infoUnit); });
    float behind = float(heroes.size()) - front;
    float alike = count([&](const BaseUnit* hero) { return hero->baseUnitData.idUnit == card.idUnit; });
    float growth = 1 + 0.05f * float(card.info.level - 1) + 1.2f * float(card.info.rankUnit - 1);
    float need = IsMelee(card.info) ? (front < 1 + behind / 2 ? 3.f : 1.f) : (front > behind ? 2.f : 1.f);
    return growth * need * (1 + 2 * ShareAnswered(card.idUnit, devils)) / (1 + 0.15f * alike);
}

// The one round whom most of the crowd stand, and how many those are.
std::pair<const BaseUnit*, int> MiddleOf(const Crowd& crowd) {
    std::pair<const BaseUnit*, int> best{nullptr, 0};
    for (const BaseUnit* unit : crowd) {
        int near = int(std::ranges::count_if(crowd, [&](const BaseUnit* other) {
            return std::abs(other->baseUnitData.position.x - unit->baseUnitData.position.x) < kReachOfItem;
        }));
        if (near > best.second) best = {unit, near};
    }
    return best;
}

}  // namespace

void KeenPlayer::Act() {
    if (MainGamePlay::IsArmyBattle()) return;
    for (auto deed : {&KeenPlayer::LetGoOfHero, &KeenPlayer::PickUpDrop, &KeenPlayer::BuyHero,
                      &KeenPlayer::TapSkill, &KeenPlayer::ThrowItem})
        if ((this->*deed)()) return;
}

float KeenPlayer::Wanted(const InfoBtnSpawm& card) const {
    return mOnlyCards.empty() ? 1 : float(std::ranges::count(mOnlyCards, card.idUnit));
}

// A finger that was meant for something else has picked a hero.
bool KeenPlayer::LetGoOfHero() {
    if (BattleRun::Game().keyUnitControl <= 0) return false;
    mBattle.Tap(*BattleRun::Game().controlUI->mBtnUnSelectUnit->GetObject());
    return true;
}

bool KeenPlayer::PickUpDrop() {
    for (const GoldDrop* drop : BattleRun::Game().listGoldDrop) {
        if (!drop->CanBeCollected() || !IsInSight(*drop->GetObject())) continue;
        mBattle.Tap(*drop->tap->GetObject());
        return !drop->CanBeCollected();
    }
    return false;
}

bool KeenPlayer::TapSkill() {
    for (const BaseUnit* hero : Fighters(true)) {
        const BaseUnit* target = BattleRun::Game().GetUnitDic(hero->baseUnitData.keyDicMainTarget);
        if (!target || !hero->iconTouchSkill || !IsInSight(*hero->iconTouchSkill)) continue;
        float gap = std::abs(target->baseUnitData.position.x - hero->baseUnitData.position.x);
        if (gap > hero->infoUnit.basedata.rangeAttackX + 2) continue;
        mBattle.Tap(*hero->iconTouchSkill);
        return true;
    }
    return false;
}

// What hurts, hurts both sides, so it goes only to devils whom no hero has reached.
bool KeenPlayer::ThrowItem() {
    MainGamePlay& game = BattleRun::Game();
    for (const InfoBtnSpawm* card : game.controlUI->listInfoBtnSpawn) {
        if (card->typeBtn != InfoBtnSpawm::Kind::Drag || !card->isCanSpawn || Wanted(*card) == 0) continue;
        bool heals = card->idUnit == Config::ID_CB_SKILL_MEDKIT;
        Crowd crowd = Fighters(heals);
        if (heals) std::erase_if(crowd, [](const BaseUnit* hero) { return hero->unitHpData.Share() > 0.7f; });
        if (!heals) std::erase_if(crowd, IsNearHero);
        auto [middle, count] = MiddleOf(crowd);
        if (count < kCrowdWorthAnItem) continue;
        engine::Vec2 place = middle->baseUnitData.position;
        if (!heals && middle->motitionData.isActiveMoveTo)
            place.x -= kReachOfItem / 2;  // where they are going
        if (place.x < ConfigGP::xMinDrag || place.x > Config::xMaxFindTarget) continue;
        mBattle.DragOntoField(*card->GetObject(), place + kFingerBesideMarker);
        return true;
    }
    return false;
}

// Saves up for the best hero, unless the truck is in danger or the food would spill over.
bool KeenPlayer::BuyHero() {
    MainGamePlay& game = BattleRun::Game();
    Crowd heroes = Fighters(true), devils = Fighters(false);
    bool canWait =
        game.countEnergy < Config::maxEnergy / 2 && std::ranges::none_of(devils, [&](const BaseUnit* devil) {
            return heroes.empty() && devil->baseUnitData.position.x < kXNearTruck;
        });
    const InfoBtnSpawm* best = nullptr;
    float bestWorth = 0;
    for (const InfoBtnSpawm* card : game.controlUI->listInfoBtnSpawn) {
        if (card->typeBtn != InfoBtnSpawm::Kind::Tap || !(canWait || card->CheckCanSpawn())) continue;
        if (float worth = Wanted(*card) * WorthOf(*card, heroes, devils); worth > bestWorth) {
            best = card;
            bestWorth = worth;
        }
    }
    if (!best || !best->CheckCanSpawn()) return false;
    mBattle.Tap(*best->btnClick->GetObject());
    return true;
}
