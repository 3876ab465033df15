#include "battle/steering/UIControlUnit.h"

#include "battle/hud/Notices.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/steering/JoystickBase.h"
#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/heroes/UnitPerkData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"

static float ShareLeft(float left, float whole) { return left > 0 && whole > 0 ? left / whole : 0; }

void BtnAttackControlUnitUI::OnCreate() {
    mainBtn->click.Add([] { MainGamePlay::Instance->ActiveBtnA(); });
}

void BtnAttackControlUnitUI::SetInfo(BaseUnit& unit) {
    GetObject()->SetActive(true);
    baseUnitCtr = &unit;
    Update();
}

void BtnAttackControlUnitUI::Update() {
    if (!baseUnitCtr) return;
    const InfoUnitData& info = baseUnitCtr->infoUnit;
    imgCountDown->amount = ShareLeft(info.timeWaitAttack, info.timeWaitAttackMain);
}

// ---- skills

static int RankNeededFor(const InfoSkillUnit& skill) {
    int rank = 1;
    for (const ListConditionAction& group : skill.listDkActive)
        for (const ConditionAction& condition : group.dkActions)
            if (condition.typeDk == TypeManager::DKACTION_GREATER_RANK)
                rank = std::max(rank, condition.indexAction + 1);
    return rank;
}

void BtnSkillControlUnitUI::OnCreate() {
    mainBtn->click.Add({this, &BtnSkillControlUnitUI::OnClick_MainBtn});
}

void BtnSkillControlUnitUI::SetInfo(int number, int keySkill, BaseUnit& unit, bool unlocked) {
    GetObject()->SetActive(true);
    idBtn = number;
    keySkillControl = keySkill;
    baseUnitCtr = &unit;
    isUnLock = unlocked;
    mRankNeeded = RankNeededFor(unit.controlSkillUnit->allSkillUnitData.ByKey(keySkill)->basedata);
    objImgIconLock->SetActive(!unlocked);
    imgCountDown->amount = 1;
    if (const InfoSkillUnitData* skill = Skill()) {
        imgCountDown->amount = ShareLeft(skill->countTimeCdUse, skill->basedata.countDown);
        imgCountDown->amount > 0 ? ActiveStartCountdown() : SetDoneCountdown();
    }
    SetIcon();
}

InfoSkillUnitData* BtnSkillControlUnitUI::Skill() const {
    if (!isUnLock || !baseUnitCtr || !baseUnitCtr->controlSkillUnit) return nullptr;
    return baseUnitCtr->controlSkillUnit->allSkillUnitData.ByKey(keySkillControl);
}

// Not every perk has a button, so the picture is that of the first one from here on that comes with the same
// rank as the skill.
void BtnSkillControlUnitUI::SetIcon() {
    int idHero = baseUnitCtr->infoUnit.idDataUnit, index = idBtn - 1;
    std::vector<UnitPerkData*> perks = GameData::Instance()->UnitsGroup()->GetPerks(idHero);
    while (index < int(perks.size()) && perks[size_t(index)]->baseData().requiredRank != mRankNeeded) ++index;
    engine::SpriteRef icon = MainGamePlay::Instance->GetSpriteIconSkill(index, idHero);
    imgIconSkill->sprite = icon ? icon : iconWithoutPerk;
}

void BtnSkillControlUnitUI::Update() {
    const InfoSkillUnitData* skill = Skill();
    if (!skill) return;
    bool cools = !skill->CheckCanActiveSkill() && skill->countTimeCdUse > 0;
    imgCountDown->amount = cools ? ShareLeft(skill->countTimeCdUse, skill->basedata.countDown) : 0;
    if (cools != isActiveCd) cools ? ActiveStartCountdown() : SetDoneCountdown();
}

void BtnSkillControlUnitUI::OnClick_MainBtn() {
    if (!isUnLock)
        TextNoice::ShowAt(*GetObject(), TextNoice::kNoIcon,
                          mRankNeeded > 1 ? "Need Rank " + std::to_string(mRankNeeded) : "Need up rank");
    else if (const InfoSkillUnitData* skill = Skill(); skill && skill->CheckCanActiveSkill())
        MainGamePlay::Instance->ActiveBtnSkill(keySkillControl);
}

void BtnSkillControlUnitUIAnim::ActiveStartCountdown() {
    BtnSkillControlUnitUI::ActiveStartCountdown();
    Play("Off");
}

void BtnSkillControlUnitUIAnim::SetDoneCountdown() {
    BtnSkillControlUnitUI::SetDoneCountdown();
    Play("On");
}

void BtnSkillControlUnitUIAnim::Play(const char* ending) {
    struct Picture {
        int idSkill;
        const char* state;
    };
    constexpr Picture kPictures[]{{11, "shockwave"}, {12, "aoeDuration"}, {13, "inviMove"}};
    const InfoSkillUnitData* skill = Skill();
    if (!skill || !skill->basedata.isDataOutMy) return;
    for (const Picture& picture : kPictures)
        if (picture.idSkill == skill->basedata.id) anim->Play(std::string(picture.state) + ending);
}

// ---- walking

void WalkHint::OnCreate() {
    if (GameData::Instance()->GameConfigGroup()->HasWalked()) GetObject()->SetActive(false);
}

void WalkHint::Update() {
    constexpr float kDragThatWalks = 0.3f;
    const JoystickBase& stick = *MainGamePlay::Instance->joystickInput;
    if (!stick.touchStart || (stick.pointB - stick.pointA).Length() < kDragThatWalks) return;
    GameData::Instance()->GameConfigGroup()->SetHasWalked();
    GetObject()->SetActive(false);
}

REGISTER_COMPONENT(BtnAttackControlUnitUI)
REGISTER_COMPONENT(BtnSkillControlUnitUI)
REGISTER_COMPONENT(BtnSkillControlUnitUIAnim)
REGISTER_COMPONENT(WalkHint)
REGISTER_COMPONENT(UIControlUnit)
