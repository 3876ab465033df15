#pragma once
#include <vector>

#include "engine/physics/Collider.h"

class BulletController;

// Moves the bullets of a battle and finds what they hit. A bullet looks ahead only ten times a second, as far
// as it will fly until it looks again; when it has seen something, it hits as soon as it would be there. It
// may then burst, bounce to the next foe or fly on. Walls and the edge of the field end it.
class BulletMoveSystem {
public:
    // Bullets that end leave the list meanwhile.
    void UpdateBulletMoseSystem(std::vector<BulletController*>& listBulletController, float deltaTime);

private:
    void Move(BulletController& bullet, float deltaTime);
    void LookAhead(BulletController& bullet, float distance);
    void Arrive(BulletController& bullet, engine::Vec3 before);
    void Burst(const BulletController& bullet);

    std::vector<engine::Hit> mHits;
};
