#pragma once
#include <vector>

#include "engine/scene/Object.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Routine.h"
#include "engine/ui/controls/Button.h"

// A brawl without rules, to see figures, sounds and touches at work on the field. A pressed card sends its
// hero out of the truck; the barrier answers with devils.
class SkirmishDemo : public engine::Component {
public:
    FIELDS(SkirmishDemo, cards, coins, energy, truck, barrier, btnHome)
    engine::Ref<engine::Object> cards;           // buttons named like the characters
    engine::Ref<engine::Object> coins;           // a text
    engine::Ref<engine::Object> energy;          // a bar
    engine::Ref<engine::Object> truck, barrier;  // stand at the edges of what is seen
    engine::Ref<engine::Button> btnHome;

    void OnStart() override;
    void Update() override;

private:
    struct Fighter {
        engine::Ref<engine::SkeletonRenderer> figure;
        bool isHero;
        int health;
        float rest = 0;  // seconds until the next blow
    };
    void Send(const std::string& character, bool isHero, float x);
    void Move(Fighter& fighter);
    Fighter* Nearest(const Fighter& to);
    float Elbow(const Fighter& fighter);
    void PlaceBases();
    void Strike(engine::SkeletonRenderer* striker);
    void Play(const char* sound);
    engine::Routine SendDevils();
    engine::Routine Remove(engine::Ref<engine::SkeletonRenderer> fallen);

    std::vector<Fighter> mFighters;
    int mCoins = 0;
    float mEnergy = 60;
    engine::Ref<engine::AudioSource> mVoice;
};
