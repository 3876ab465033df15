#pragma once
#include "battle/popups/ResultPopup.h"
#include "engine/time/Routine.h"
#include "menus/common/HeroFace.h"

class CharacterData;

// The battle is lost, and pays a little gold and perhaps medals all the same. Its page for a second chance is
// never offered by the battle.
class PopupLose : public ResultPopup {
public:
    FIELDS_WITH_BASE(PopupLose, ResultPopup, groupLose, groupSecondChance, btnPlayOn, btnNoThank, textContent,
                     txtAdvice, helper, xModeBossMap)
    engine::Ref<engine::Object> groupLose, groupSecondChance;
    engine::Ref<engine::Button> btnPlayOn, btnNoThank;
    engine::Ref<engine::Text> textContent, txtAdvice;
    engine::Ref<HeroFace> helper;  // who would have helped
    float xModeBossMap = 0;        // of btnMenu, in battles that cannot be retried

    void SetInfo(const std::vector<RewardInfo>& rwComp, ControlUIGamePlay* hud);
    void OnRewardedAdCompleted(bool isCompleted);  // brings the truck back

    struct Advice {
        CharacterData* hero = nullptr;   // whom to send next time; none where only training helps
        CharacterData* devil = nullptr;  // whom too few could hurt, if that was it
    };
    static Advice BestAdvice();  // after the battle that stands on the field

    void OnCreate() override;
    void OnEnable() override { StartRoutine(OfferToDecline()); }

private:
    void Advise();
    void ShowLoss();
    engine::Routine OfferToDecline();
};
