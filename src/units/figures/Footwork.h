#pragma once
#include "engine/scene/Object.h"

class BaseUnit;
struct InfoBlow;

// Takes a unit's picture to the post that CrowdLayout gives it, on its own feet: on the march it bears off,
// from a stand it hops, and what is left of the way to its foe it lunges with the blow. All places here are
// shifts, counted from the unit's true place, which it never changes.
class Footwork final : public engine::Component {
public:
    engine::Ref<engine::Object> lifted;  // what leaves the ground in a hop
    FIELDS(Footwork, lifted)

    // What CrowdLayout remembers of this life. Moments are those of its clock.
    struct Notes {
        float nextLook = 0, struckAtUntil = 0;
        float nextLookUp = 0, heightOfSign = 0;
        bool hasAimed = false;  // in this swing
    } notes;

    void OnCreate() override;
    void OnDisable() override;

    engine::Vec2 Post() const { return mNow.post; }
    engine::Vec2 Stand() const { return mNow.stand; }                 // on its way there
    engine::Vec2 Ground() const { return mNow.stand + mNow.lunged; }  // below the picture
    static engine::Vec2 GroundOf(const BaseUnit* unit);               // none for a unit without footwork
    // In a hurry it goes at once, and through the air, whatever else it does.
    void GoTo(engine::Vec2 post, bool hurries);

    bool IsHopping() const { return mNow.hop.done < 1; }
    bool IsMarching() const;
    bool IsHeld() const;                        // by ice, a stun or a throw
    float Haste() const { return mNow.haste; }  // the picture's speed over the unit's

    // An attack or skill begins, whose first and last blow fall after so many seconds of its animation.
    void Swing(const InfoBlow& attack, float firstBlow, float lastBlow);
    bool SwingsByHand() const { return mNow.swing.isByHand; }
    bool CanHopBeforeBlow() const;
    void SetLunge(engine::Vec2 way) { mNow.swing.lunge = way; }

    void Move(float deltaTime, float farther);  // it is sorted as if it stood so much farther back

private:
    void PassSwing(float deltaTime);
    void SetOut(float deltaTime);
    void Hop();
    void Fly(float deltaTime);
    void BearOff(float deltaTime);
    void Lunge(float deltaTime);

    BaseUnit* mUnit = nullptr;
    struct State {
        engine::Vec2 post, stand, lunged;
        bool hurries = false;
        float secondsRun = 0, haste = 1;
        struct {
            engine::Vec2 to;
            float seconds = 0, height = 0, done = 1;
        } hop;
        struct {
            float untilBlow = 0, untilOver = 0;
            bool isByHand = false;
            engine::Vec2 lunge;
        } swing;
    } mNow;
};
