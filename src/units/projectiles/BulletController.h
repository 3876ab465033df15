#pragma once
#include <vector>

#include "engine/scene/Object.h"
#include "units/records/DamageIntoUnit.h"
#include "units/records/ShotEnds.h"

class BaseUnit;
class ShotPicture;

// All that the shooter decides about one bullet.
struct BulletShot {
    int idGun = 0, idBulletGun = 0;
    DamageIntoUnit infoDamage;
    engine::Vec3 posStart;   // on the ground: a bullet flies along the ground, and only its picture is raised
    engine::Vec2 direction;  // of length 1
    float speed = 0;
    unsigned layoutHit = 0;  // the layers that stop it
    int raceUnitFire = 0;    // the shooter's side

    ShotEnds ends;
    float heightImg = 0, bonusSize = 0;
    bool isFakeHeight = false;  // the picture sinks to the ground within timefakeHeight
    float timefakeHeight = 0;

    float rateDmgExtraShot = 1;                         // factor on its damage
    int countJumpBullet = 0;                            // how often it bounces to another foe
    float rateDmgBounce = 0, kcFindX = 0, kcFindY = 0;  // factor for each bounce, and how far that foe may be
    int amountXuyen = 0;                                // above 0 it goes through everybody (xuyen: pierce)
    float rateBaseDmgPiercing = 0, rateDmgPiercing = 0;  // the difference is the factor for each of them
};

// Where a bullet is on its way. It flies in legs: a new one begins after each bounce and each body that it
// goes through.
struct BulletControlerData {
    static constexpr float interval = 0.1f;  // seconds between two looks ahead

    engine::Vec3 position;
    engine::Vec2 directionBullet;
    float angleDirection = 0;
    engine::Vec3 begin;          // where it last looked ahead from
    float timer = 0;             // since then
    bool isFirstActive = false;  // it has not looked ahead on this leg
    bool hasHit = false;  // it has seen something, and arrives there when the timer says timeTillImpact
    float timeTillImpact = 0;
    engine::Vec2 pointHitRaycast;
    int keyUnitBeHit = -1;  // the unit or base that it has seen, if it is one
};

// A pooled bullet. It carries one hit; BulletMoveSystem moves it and tells it what it has met.
class BulletController : public engine::Component {
public:
    engine::Ref<engine::Object> trHeightImg,
        trRotateImg;  // the picture is raised by one, turned by the other
    FIELDS(BulletController, trHeightImg, trRotateImg)

    ShotPicture* picture = nullptr;  // on the same object
    BulletShot shot;
    BulletControlerData basedata;
    int countJumpNow = 0, countXuyenNow = 0;
    // Whom it flies through: the one that it hit last, and all that it has pierced.
    int keyDicJustHit = -1;
    std::vector<int> listKeyIgnoreXuyen;

    void OnCreate() override;
    // From the pool of an emitter's or a picked-up gun's bullet; none for any other id.
    static BulletController* Take(int idBulletGun);
    void SetInfoBullet(const BulletShot& newShot);  // fires it, and lists it with the battle
    void UpdatePosition(float deltaTime);
    float GetRateDmgBonusBullet() const;
    bool Ignores(int keyUnit) const;

    void ActiveHit(const BaseUnit* unit);  // none if whom it saw has vanished
    void ActiveJump(engine::Vec2 directionNew);
    void ActiveXuyen(int keyDicMainVuaHit);  // vua hit: just hit
    void ActiveHitWall();
    void DestroyBullet();

private:
    void StartLeg(engine::Vec3 start, engine::Vec2 direction);
    void RaisePicture(float height);
    void ShowFlash(engine::Vec3 point);

    float countTimeFake = 0;
};
