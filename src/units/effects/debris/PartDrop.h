#pragma once
#include "engine/scene/Object.h"

// A piece with a RigidBody and a SpriteRenderer that is tossed up whenever it is shown, bounces on a floor
// line with ever weaker pushes, rests, fades and switches itself off.
class PartDrop : public engine::Component {
public:
    FIELDS(PartDrop, lucDay, speedRotation, yEnd, gravityStart, maxJump, timeWait, timeFade)

    engine::Vec2 lucDay;  // the push
    float speedRotation = 0;
    float yEnd = 0;  // the floor, in the world
    float gravityStart = 2;
    int maxJump = 2;
    float timeWait = 5, timeFade = 1.5f;

    enum class State { Flying, Bouncing, Resting, Fading };
    State state = State::Flying;

    void SetInfo();
    void UpdateMe(float deltaTime);
    void ActiveWaitFade();
    void ActiveFadeOut();
    void Hide() { GetObject()->SetActive(false); }

    void OnCreate() override;
    void OnEnable() override { SetInfo(); }

private:
    void Land();
    void Toss(float share);

    int countJump = 0;
    float countTime = 0;
};
