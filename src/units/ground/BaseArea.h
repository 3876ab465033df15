#pragma once
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/physics/Collider.h"
#include "model/design/InfoSurfaceAreaData.h"

class InfoMySelf;
class ManagerCollision;
struct DamageIntoUnit;

// A patch of oil, fire, water, ice, smoke, lightning or healing that lies on the field for a while. It hits
// what is under it once when it appears, and an element that hits it may turn it into another kind: oil
// burns, fire is doused, water freezes or crackles. What it does to those who stand in it is
// UnitAreaJoinSystem's.
//
// Its object has a Collider, an InfoMySelf and a ManagerCollision. The kinds (AreaKinds.h) add the looks.
class BaseArea : public engine::Component {
public:
    // How an area begins.
    struct InfoAreaSwitch {
        int id = 0;  // the kind that it came from
        int level = 0;
        int indexImg = -1;                   // the shape of its puddle; -1: any
        float timeSwichAreaDongBoSave = -1;  // đồng bộ: joined puddles stop crackling together, after this
        float countTimeBeforeAreaSave = -1;  // the life that the water under a thunder has left
        float timeHide = 0;                  // its life in seconds
    };

    // The ground that it covers. A body stands in it with any part of its width, but only at its own depth.
    struct Footprint {
        engine::Vec2 center, half;
        bool Holds(engine::Vec2 feet, float widthHalf) const {
            return std::abs(feet.y - center.y) < half.y && std::abs(feet.x - center.x) < half.x + widthHalf;
        }
    };

    int id = 0;  // an ID_AREA_SURFACE_ of TypeManager
    FIELDS(BaseArea, id)

    void OnCreate() override;
    void OnEnable() override;

    // Puts it on the ground. The area that it replaces stays in sight until this one hides.
    virtual void ActiveAreaNow(const InfoAreaSwitch& infoAreaSwitch, BaseArea* replaced = nullptr);
    virtual void HideNow();  // back to the pool
    void HideActiveArea();   // stays in sight, and does nothing any more

    void UpdateCollArea(float deltaTime);  // reads the hits that it took
    void UpdateMe(float deltaTime);
    void CheckHitByDamage(const DamageIntoUnit& infoDamage);
    Footprint GetFootprint() const;

    bool isActive = false;  // on the ground
    InfoSurfaceAreaData infoSurfaceArea;
    InfoMySelf* infoMyself = nullptr;
    int indexImg = -1;
    float timeSwichAreaDongBoSave = -1, countTimeBeforeAreaSave = -1;
    float countTimeHide = 0;  // the life that it has left
    engine::Event<> hideAction;

protected:
    virtual void ActiveHide(float /*time*/) {}  // starts the looks of a life of so many seconds
    virtual void UpdateArea(float /*deltaTime*/) {}
    // For a kind whose looks decide when it ends.
    void StopCountTimeHide();
    void ThunderSwitchArea();
    // Queues the attack on all bodies of the mask in the box; with `answered`, areas among them hit back.
    void HitBodiesIn(engine::Vec2 center, engine::Vec2 size, unsigned mask, const InfoBlow& attack,
                     bool answered);

private:
    void ActiceFirstAttack();
    DamageIntoUnit BuildHit(const InfoBlow& attack, engine::Vec3 start) const;
    bool ReactsTo(const DamageIntoUnit& hit);
    void CheckSwitchArea(int raceAttack, float timeInStep);
    void SwitchToArea(int idArea);
    void CompleteSwitch();
    void OrderArea(int idArea, engine::Vec3 pos, int img = -1, BaseArea* replaced = nullptr) const;

    engine::Collider* boxColl = nullptr;
    ManagerCollision* managerCollision = nullptr;
    bool mIsOut = false;  // of its pool
    int mUse = 0;         // how often it left the pool
    BaseArea* firstSwitchArea = nullptr;
    int mUseOfFirstSwitchArea = 0;
    bool isSwitching = false;  // a reaction is counting down
    InfoSwitchArea infoSwitchNow;
    float countTimeSwichArea = 0;
    static inline std::vector<engine::Hit> sHits;  // of the last query; one list keeps the room for all
};
