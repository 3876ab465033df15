#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"

class AnimationUnitSkillBase;
class AnimSpineEffectPlay;
class BaseArea;
class BaseUnit;
class BulletController;
class BulletShell;
class DropItemDie;
class EffectAnimPlay;
class EffectOnUnit;
class EffectPWBuff;
class GunObject;
class LineDirecAtk;
class PoolTemplates;
class RangeAtkCB;
class ShowRangeAttack;
class ValueAddIcon;
struct InfoItemDieData;
struct SurfaceOrder;

namespace Utilities::Common {
template <class T>
class CustomPool;
}

// Everything that comes and goes in a battle is taken from here and given back here: units, bullets, ground
// areas, effects, debris and floating texts. The operations take one object, place it and start it:
//
//     ControlPoolsGP& pools = *MainGamePlay::Instance->controlPoolsGP;
//     pools.ShowExplosion1(position);                 // goes back by itself
//     BulletController* bullet = pools.SpawnBullet(1);
//     pools.Release(bullet);
//
// An object comes out unturned, in the size of its template and, unless a parent is named, below the pools.
// Effects stand a little in front of the place that they are given. What they look like is said by the
// PoolTemplates on the same object (assets/effects/Pools.json). An operation whose template is missing shows
// nothing and returns none.
class ControlPoolsGP : public engine::Component {
    using Object = engine::Object;
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

public:
    FIELDS(ControlPoolsGP)
    ControlPoolsGP();
    ~ControlPoolsGP() override;

    // ControlPoolsGP.Pools.cpp: building the pools, units, and giving back.

    void SetFirstInfo();  // once, before anything is taken
    // Builds units ahead. dicCount tells how many of each id the battle expects.
    void SetupPools(const std::map<int, int>& dicCount);
    void SetupPoolElement(int id, int count);
    using Pool = Utilities::Common::CustomPool<Object>;
    Pool* GetObjectPool(int id);  // made on demand; none for an id without a template
    BaseUnit* SpawmUnit(int id);  // below the stage's parentUnit; none, and logged, for such an id
    BaseUnit* PoolSpawmUnit(Pool& pool);

    // For every kind, units included. Nothing happens to what is not out.
    void Release(Object* object);
    void Release(engine::Component* component);

    // The names of the objects that are out now, units apart; for tests and for finding leaks.
    std::vector<std::string> ObjectsOut() const;
    int UnitsOut() const;

    // ControlPoolsGP.Hits.cpp: explosions, blood, bullets and skeletal effects.

    void CreateDustEffect(Vec3 pos);
    void ShowGroundDust(Vec3 pos);
    void ShowBulletHItArmor(Vec3 pos, bool isRight);
    void ShowExplosion1(Vec3 pos, Vec3 shift = {});  // seen so far off; its small fire is not
    void ShowExplosionPoisonFly(Vec3 pos);
    void ShowPoisonExplosion(Vec3 pos);
    void ShowExplosionBox(Vec3 pos);
    void ShowArrowSkillU41(Vec3 pos);
    // Xuat hien: appearing. Somebody so tall will leap out of the ground there in a second.
    void ShowEffectXH(Vec3 pos, float height);
    void CreateSkillNitroExplosion(Vec3 pos);
    void CreateExplosionVehicle(Vec3 pos);  // its depth follows from y

    // With blood switched off, these three show sparks.
    void ShowBlood(Vec3 pos, bool isRight);
    void ShowHitBlood(Vec3 pos, int typeAttack, bool isRight);
    void ShowHitBloodCrit(Vec3 pos, int typeAttack, bool isRight);

    BulletController* SpawnBullet(int pId);  // from 1; none for a pool that is not there
    void ShowBulletHit(int idBullet, bool isCrit, Vec3 pos, float angle, bool isRight);
    void ShowBulletHitUnit(int idUnit, int idGun, Vec3 pos, float angle, bool isRight, float heightImg);

    // For every template with an AnimSpineEffectPlay: blows, charges, shocks and hits.
    AnimSpineEffectPlay* ActiveSpineAnimEffect(Object* original, Vec3 pos, float angle, bool isRight);

    // ControlPoolsGP.Ground.cpp: ground areas.

    void CreateSurface(const SurfaceOrder& order);  // of any kind
    void CreateAreaOil(const SurfaceOrder& order);
    void CreateAreaFire1(const SurfaceOrder& order);
    void CreateAreaWater(const SurfaceOrder& order);
    void CreateAreaIce(const SurfaceOrder& order);
    void CreateAreaSmoke(const SurfaceOrder& order);
    void CreateLighting(const SurfaceOrder& order);
    void CreateAreaThunder(const SurfaceOrder& order);
    void CreateAreaMedkit(const SurfaceOrder& order);
    void ShowSmallFire1(Vec3 pos, int level);

    // ControlPoolsGP.Debris.cpp: what falls to the ground.

    void DropGold(Vec3 pos);
    void DropBonus(Vec3 pos);
    void DropFood(Vec3 pos);
    BulletShell* spawnBulletShell(Vec3 posStart, float xGround, float yGround, bool isRight,
                                  Vec2 sizeShell = {1, 1});
    // One of the unit's pieces, thrown along directionVang (vang: flung); none if it has no pieces.
    DropItemDie* spawnDropItemDie(const InfoItemDieData& infoItemDieData, Vec2 directionVang, Vec3 posStart,
                                  float xGround, float yGround, bool isRight);
    // All of them, scattered.
    void spawnDropAllPartDie(const InfoItemDieData& infoItemDieData, Vec2 directionVang, Vec3 posStart,
                             float xGround, float yGround, bool isRight);
    void ShowPartSpread(Vec3 pos, bool isRight);

    // ControlPoolsGP.Markers.cpp: what stands on a unit. Whoever takes one hides it again.

    using EffectDone = engine::Delegate<void(int typeEffect)>;
    using EffectEvent = engine::Delegate<void(int typeEffect, int index)>;
    // The visual of a TYPE_EFFECT_ (poison, freeze, burn, thunder, stun, regeneration); none for other kinds.
    EffectOnUnit* ActiveEffectOnUnit(int typeEffect, Object* parent, Vec2 localPos, float time,
                                     EffectDone cbDone, EffectEvent actionEventEffect);
    EffectPWBuff* ActiveEffectPWUnit(Object* parent);
    ShowRangeAttack* ShowRangeAtk(Object* parent, float xRange, float yRange);
    LineDirecAtk* ShowLineDirecAtk(Vec3 pos, Vec2 pDirectionAtk, Object* parent, bool isRight);
    RangeAtkCB* ShowRangeAtkCB(Vec3 pos, Vec2 pDirectionAtk, Object* parent, bool isRight);
    EffectAnimPlay* ShowEffectReloadGunIcon(Object* parent, Vec3 pos, bool isRight, float heightObject);
    EffectAnimPlay* ShowEffectWarningSkillBoss(Object* parent, Vec3 pos, bool isRight);

    // ControlPoolsGP.Texts.cpp

    void ShowTxtLostHP(int hp, int tagUnit, Vec3 pos, bool isRight, bool isCrit, int raceAttack);
    void ShowTxtHelp(bool isRight, Vec3 pos);
    void ShowTxtNode(Vec3 pos, const std::string& content, engine::Color color, float scale);
    void ShowSpeedBubble(const std::string& content, Object* target, bool facingRight, float timeDestroy);
    ValueAddIcon* ActiveValueAdd(Object* parent, Vec3 pos, int id, int value);
    void ActiveTextNoice(Vec3 pos, int id, const std::string& content);
    void ActiveTextGoldKill(Vec3 pos);

    // ControlPoolsGP.Skills.cpp: the truck's items that fall from the sky, and the pictures of skill items.

    void CreateSkillBoom(Vec3 pos);
    void CreateSkillNitro(Vec3 pos);
    void CreateSkillBoomWater(Vec3 pos);
    // By ID_ANIM_SKILL_UNIT_; none for an item that has no picture.
    AnimationUnitSkillBase* GetAnimSkillUnit(int pIdSkillUnit, int type = 0);

    // Moments of a battle for which this game shows nothing.

    GunObject* SpawmGun(int /*pId*/) { return nullptr; }
    void ShowBulletHit(int /*idGun*/, int /*idBulletGun*/, bool /*isCrit*/, Vec3, float /*angle*/, bool) {}
    void ShowMuzzle(int /*id*/, Vec3, float /*angle*/, bool /*isRight*/, Object* /*parent*/) {}
    void ShowEffectRevive(Object* /*parent*/) {}
    void ShowEffectDie(Vec3, bool /*isRight*/) {}
    void ShowNameUnit(const std::string& /*name*/, Object* /*target*/) {}

    const PoolTemplates& Templates() const { return *mTemplates; }

private:
    // Takes a copy of the template and puts it there in the world.
    Object* Take(Object* original, Vec3 position, Object* parent = nullptr);
    template <class T>
    T* Take(const engine::Ref<T>& original, Vec3 position, Object* parent = nullptr) {
        Object* taken = original ? Take(original->GetObject(), position, parent) : nullptr;
        return taken ? taken->GetComponent<T>() : nullptr;
    }
    Object* Take(const engine::Ref<Object>& original, Vec3 position) {
        return Take(original.Get(), position);
    }
    Pool* MakeUnitPool(int id, int count);

    struct Pools;
    std::unique_ptr<Pools> mPools;
    PoolTemplates* mTemplates = nullptr;
    int countHitBullet = 0;  // the ordinary hit flashes take turns
    int countLoop = 0;       // and so do the heights of numbers
};
