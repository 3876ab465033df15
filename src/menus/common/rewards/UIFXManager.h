#pragma once
#include <map>

#include "engine/draw/components/ParticleSystem.h"
#include "framework/scene/CustomPool.h"

// A burst of particles on a screen, which switches itself off when the last of them is gone.
class UIFXParticle : public engine::Component {
public:
    FIELDS(UIFXParticle, fx)
    engine::Ref<engine::ParticleSystem> fx;

    void LateUpdate() override {
        if (!fx->IsPlaying()) GetObject()->SetActive(false);
    }
};

// Bursts of stars and gold over the widgets of a scene ("panels/UIFXManager").
class UIFXManager : public engine::Component {
public:
    FIELDS(UIFXManager, mFXGold, mFXGoldMini, mFXStar, mFXStarMini)
    engine::Ref<UIFXParticle> mFXGold, mFXGoldMini, mFXStar, mFXStarMini;

    static UIFXManager* Instance();  // none in a scene without one

    // None without a target, and for a burst that is not one of its four.
    UIFXParticle* PlayFX(const UIFXParticle* burst, const engine::Object* target);
    UIFXParticle* PlayStarFX(const engine::Object* target) { return PlayFX(mFXStar, target); }
    UIFXParticle* PlayStarMiniFX(const engine::Object* target) { return PlayFX(mFXStarMini, target); }
    UIFXParticle* PlayGoldMiniFX(const engine::Object* target) { return PlayFX(mFXGoldMini, target); }

    void OnCreate() override;

private:
    std::map<int, Utilities::Common::CustomPool<UIFXParticle>> mParticlePools;  // by the template's id
};
