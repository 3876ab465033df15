#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "model/Config.h"
#include "model/design/BattleTables.h"
#include "units/effects/debris/BulletShell.h"
#include "units/effects/debris/DropItemDie.h"
#include "units/effects/debris/FXPartSpread.h"

using namespace Placing;
using engine::LooksRandom;

namespace {

constexpr float kSecondsOfThrow = 0.6f;

float Spin(int least, int most, bool isRight) {
    return float(LooksRandom::Range(least, most)) * Forward(isRight);
}

}  // namespace

void ControlPoolsGP::DropGold(Vec3 pos) { Take(mTemplates->mGoldDrop, InFront(pos)); }

void ControlPoolsGP::DropBonus(Vec3 pos) { Take(mTemplates->mBonusDrop, InFront(pos)); }

void ControlPoolsGP::DropFood(Vec3 pos) { Take(mTemplates->mFoodDrop, InFront(pos)); }

// A case flies backwards out of its gun.
BulletShell* ControlPoolsGP::spawnBulletShell(Vec3 posStart, float xGround, float yGround, bool isRight,
                                              Vec2 sizeShell) {
    BulletShell* shell = Take(mTemplates->mBulletShell, posStart);
    if (!shell) return nullptr;
    shell->GetObject()->SetLocalScale(sizeShell);
    Vec2 way = Scatter({0.1f, -0.4f}, {1, 0.4f});
    shell->SetInfo({.posStart = posStart,
                    .yGround = yGround,
                    .posEnd = {xGround - way.x * Forward(isRight), yGround + way.y},
                    .kcYMax = LooksRandom::Range(0.2f, 0.4f),
                    .time = kSecondsOfThrow,
                    .angleEnd = Spin(40, 360, isRight)});
    return shell;
}

DropItemDie* ControlPoolsGP::spawnDropItemDie(const InfoItemDieData& infoItemDieData, Vec2 directionVang,
                                              Vec3 posStart, float xGround, float yGround, bool isRight) {
    const auto& items = infoItemDieData.arrInfoItem;
    DropItemDie* piece = items.empty() ? nullptr : Take(mTemplates->mDropItemDie, posStart);
    if (!piece) return nullptr;
    const InfoDieItem& item = items[size_t(LooksRandom::Range(0, int(items.size())))];
    piece->SetInfo(
        item.icon, item.hasShadow,
        {.posStart = posStart,
         .yGround = yGround,
         .posEnd = Vec2{xGround, yGround} + directionVang * Vec2(Scatter({0.5f, 0.5f}, {1.3f, 1.3f})),
         .kcYMax = LooksRandom::Range(0.1f, 0.4f),
         .time = kSecondsOfThrow,
         .angleEnd = Spin(60, 720, isRight)});
    return piece;
}

void ControlPoolsGP::spawnDropAllPartDie(const InfoItemDieData& infoItemDieData, Vec2 /*directionVang*/,
                                         Vec3 posStart, float xGround, float yGround, bool /*isRight*/) {
    // The road is narrow, and the bounces nearly double the way: any further across, pieces lie in the sky.
    constexpr Vec2 kReach{1.5f, 0.6f};
    constexpr Vec2 kBody{0.5f, 0.4f};  // half of it; each piece comes from another part
    constexpr float kPebble = 30;      // in pixels; what is larger flies less high and far
    Take(mTemplates->mCrumble, InFront({xGround, yGround, posStart.z}));
    for (const InfoDieItem& item : infoItemDieData.arrInfoItem) {
        const Vec3 start = posStart + Scatter(-kBody, kBody);
        DropItemDie* piece = Take(mTemplates->mDropItemDie, start);
        if (!piece) return;
        const float lightness = item.icon ? std::min(kPebble / item.icon->size.x, 1.f) : 1;
        float peak = LooksRandom::Range(0.6f, 1.5f) * lightness;
        Vec2 end = Vec2{xGround, yGround} + Vec2(Scatter(-kReach, kReach)) * lightness;
        float time = LooksRandom::Range(0.3f, 0.3f + 0.7f * lightness);
        bool turnsRight = LooksRandom::Range(0, 2) == 1;
        piece->SetInfo(item.icon, item.hasShadow,
                       {start, yGround, end, peak, time, Spin(60, 720, turnsRight)});
    }
}

void ControlPoolsGP::ShowPartSpread(Vec3 pos, bool isRight) {
    // A draw below the first of these gives skin 1, and so on.
    constexpr std::array kBands{5, 15, 43, 71, 100};
    if (!Config::isOnBlood) return;
    float across = LooksRandom::Range(-1.f, 1.f);
    FXPartSpread* parts = Take(mTemplates->mPartSpread, pos + Vec3{0, across, across});
    if (!parts) return;
    Mirror(parts->GetObject(), !isRight);
    parts->SetInfo(int(std::ranges::upper_bound(kBands, LooksRandom::Range(0, 100)) - kBands.begin()) + 1);
}
