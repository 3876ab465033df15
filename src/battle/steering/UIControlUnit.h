#pragma once
#include <vector>

#include "engine/frames/FrameAnimator.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"

// The buttons of the hero whom the player steers. They only raise flags of the battle, which the next step
// brings to the hero.

class BaseUnit;
struct InfoSkillUnitData;

// Strikes or shoots; it is covered while the hero gets ready for the next attack.
class BtnAttackControlUnitUI : public engine::Component {
public:
    FIELDS(BtnAttackControlUnitUI, mainBtn, imgCountDown)
    engine::Ref<engine::Button> mainBtn;
    engine::Ref<engine::Image> imgCountDown;

    void SetInfo(BaseUnit& unit);
    void Hide() { GetObject()->SetActive(false); }

    void OnCreate() override;
    void Update() override;

private:
    engine::Ref<BaseUnit> baseUnitCtr;
};

// Uses one skill. A skill that the hero's rank does not allow yet is locked, and its button says so.
class BtnSkillControlUnitUI : public engine::Component {
public:
    FIELDS(BtnSkillControlUnitUI, mainBtn, imgCountDown, imgIconSkill, objImgIconLock, iconWithoutPerk)
    engine::Ref<engine::Button> mainBtn;
    engine::Ref<engine::Image> imgCountDown, imgIconSkill;
    engine::Ref<engine::Object> objImgIconLock;
    engine::SpriteRef iconWithoutPerk;
    bool isActiveCd = false;  // the cool-down is being shown

    // Buttons count from 1. The key is that of one of the unit's skills.
    void SetInfo(int number, int keySkill, BaseUnit& unit, bool unlocked);
    void Hide() { GetObject()->SetActive(false); }

    void OnCreate() override;
    void Update() override;

protected:
    virtual void ActiveStartCountdown() { isActiveCd = true; }
    virtual void SetDoneCountdown() { isActiveCd = false; }
    virtual void SetIcon();
    InfoSkillUnitData* Skill() const;  // none while it is locked

private:
    void OnClick_MainBtn();

    engine::Ref<BaseUnit> baseUnitCtr;
    int idBtn = 0, keySkillControl = 0, mRankNeeded = 1;
    bool isUnLock = false;
};

// The same for the three added skills whose picture is an animation.
class BtnSkillControlUnitUIAnim : public BtnSkillControlUnitUI {
public:
    FIELDS_WITH_BASE(BtnSkillControlUnitUIAnim, BtnSkillControlUnitUI, anim)
    engine::Ref<engine::FrameAnimator> anim;

protected:
    void ActiveStartCountdown() override;
    void SetDoneCountdown() override;
    void SetIcon() override {}

private:
    void Play(const char* ending);
};

// Says how to walk, until the player has done so once.
class WalkHint : public engine::Component {
public:
    FIELDS(WalkHint)
    void OnCreate() override;
    void Update() override;
};

// The panel that holds them.
class UIControlUnit : public engine::Component {
public:
    FIELDS(UIControlUnit, btnAttack, listBtnSkillControlUnitUI)
    engine::Ref<BtnAttackControlUnitUI> btnAttack;
    std::vector<engine::Ref<BtnSkillControlUnitUI>> listBtnSkillControlUnitUI;

    void SetActive(bool shown) { GetObject()->SetActive(shown); }
};
