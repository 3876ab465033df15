#pragma once
#include <string>
#include <vector>

#include "units/effects/KeyedTimer.h"
#include "units/ground/BaseArea.h"

class AnimSpinePlay;
class AutoDestroy;
class SpriteListBasic;
namespace engine {
class ParticleSystem;
class SkeletonRenderer;
}  // namespace engine

// The kinds of ground area: how each looks, and how its life ends.

// Something that falls and is on the ground from its animation's event on, unless it is put down at once.
class AreaDropped : public BaseArea {
public:
    engine::Ref<AnimSpinePlay> anim;
    std::string nameEvent;
    FIELDS_WITH_BASE(AreaDropped, BaseArea, anim, nameEvent)

    void OnCreate() override;
    void OnEnable() override;
    void SetInfo(const InfoAreaSwitch& info);  // how it will begin when it has landed
    virtual void SetActiveAreaOil();           // it has landed

protected:
    InfoAreaSwitch infoAreaSwitch;
    bool isDontUpdate = false;  // still falling
};

class AreaOil final : public AreaDropped {
public:
    FIELDS_WITH_BASE(AreaOil, AreaDropped)
    static constexpr float kFallSeconds = 1.067f;  // of its animation, skipped when it is put down at once

    void ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced = nullptr) override;
    void ActiveAttackDrop();

private:
    void ActiveHide(float time) override;
};

class AreaMedkit final : public AreaDropped {
public:
    std::string idle;  // loops once it has landed
    FIELDS_WITH_BASE(AreaMedkit, AreaDropped, idle)

    void SetActiveAreaOil() override;

private:
    void ActiveHide(float time) override;
};

// Lights up flame by flame.
class AreaFire1 final : public BaseArea {
public:
    engine::Ref<AutoDestroy> autoDestroy;
    std::vector<engine::Ref<engine::Object>> listElementFire;
    FIELDS_WITH_BASE(AreaFire1, BaseArea, autoDestroy, listElementFire)

    void OnCreate() override;
    void ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced = nullptr) override;

private:
    void ActiveHide(float time) override;
    void UpdateArea(float deltaTime) override;

    float countTime = 0, timeCheck = 0;
    size_t indexList = 0;  // the next flame
};

// What an explosion leaves.
class SmallFire final : public BaseArea {
public:
    engine::Ref<AutoDestroy> autoDestroy;
    engine::Ref<engine::ParticleSystem> smoke;
    FIELDS_WITH_BASE(SmallFire, BaseArea, autoDestroy, smoke)

    void OnCreate() override;

private:
    void ActiveHide(float time) override;
};

// Water, ice and thunder turn into each other and keep their shape, so their sprites stand in the same order.
class AreaPuddle : public BaseArea {
public:
    engine::Ref<SpriteListBasic> spriteBasic;
    FIELDS_WITH_BASE(AreaPuddle, BaseArea, spriteBasic)

    void OnCreate() override;
    void ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced = nullptr) override;
    void HideNow() override;

protected:
    void ActiveHide(float time) override;
    virtual void EndOfSprite() { HideNow(); }
    virtual void UpdateTimeHide(float /*secondsLeft*/) {}
};

class AreaWater final : public AreaPuddle {
public:
    FIELDS_WITH_BASE(AreaWater, AreaPuddle)

private:
    void UpdateTimeHide(float secondsLeft) override { countTimeBeforeAreaSave = secondsLeft; }
};

class AreaIce final : public AreaPuddle {
public:
    FIELDS_WITH_BASE(AreaIce, AreaPuddle)
};

// Water that crackles for a while, and is water again.
class AreaThunder final : public AreaPuddle {
public:
    FIELDS_WITH_BASE(AreaThunder, AreaPuddle)

    void ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced = nullptr) override;

private:
    void ActiveHide(float time) override;
    void EndOfSprite() override;
    void UpdateTimeHide(float secondsLeft) override { timeSwichAreaDongBoSave = secondsLeft; }
};

class AreaSmoke final : public BaseArea {
public:
    engine::Ref<engine::ParticleSystem> particleSmoke;
    FIELDS_WITH_BASE(AreaSmoke, BaseArea, particleSmoke)

    void ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced = nullptr) override;
};

// A stroke of lightning: harmless after its life, and in sight for a second longer.
class Lighting final : public BaseArea {
public:
    engine::Ref<engine::SkeletonRenderer> skeletonAnimation;  // plays "animation"
    FIELDS_WITH_BASE(Lighting, BaseArea, skeletonAnimation)

    void HideNow() override;

private:
    void ActiveHide(float time) override;

    KeyedTimer mTimer;
};
