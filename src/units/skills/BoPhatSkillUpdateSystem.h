#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "units/records/BoPhatSkill.h"

class BaseUnit;
class BrainUnit;

// Moves all emitters (bo phat) of all units on by a step and turns the shots that are due into bullets.
class BoPhatSkillUpdateSystem {
public:
    struct Shot {
        engine::Vec3 posStart;
        float angle = 0;
        engine::Vec2 direction;
        float speed = 0;
    };

    void Init() { rndMain = kFirstSeed; }
    void UpdateBoPhat(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime);

    // Lets time pass for an emitter that stands at `pos`, and gives the shots that leave it. They are good
    // until the next call.
    const std::vector<Shot>& Advance(BoPhatSkill& emitter, engine::Vec3 pos, engine::Vec3 posTarget,
                                     float deltaTime);

private:
    static constexpr uint32_t kFirstSeed = 270369;

    void AddShot(BoPhatSkill& emitter, engine::Vec3 pos, engine::Vec3 posTarget);
    // By how much the shot leaves the main direction; none for an unknown pattern.
    std::optional<float> SpreadOf(BoPhatSkill::Turn& turn, int shot);
    float DrawShare();
    void Fire(BaseUnit& unit, const BoPhatSkill& emitter, const Shot& shot);

    uint32_t rndMain = kFirstSeed;  // the random patterns are the same in every battle
    std::vector<Shot> mShots;
    std::vector<int> listIdGunFire;  // each kind of shot sounds once in a step
};
