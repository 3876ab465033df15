#pragma once
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/scene/Object.h"
#include "units/effects/KeyedTimer.h"

class ArrowTutorialGP;
class InfoBtnSpawm;
class TalkTutorialGP;

// The two lessons of the first battles. In the first mission the cook tells the goal and an arrow points at
// the guard's card whenever it is ready; in the next two it points at the button of automatic play.
class ControlTutorialGP : public engine::Component {
public:
    FIELDS(ControlTutorialGP, parentTalk)
    static constexpr int kFirstStage = 101;
    static constexpr int kFirstHero = 2;  // the guard, by the battle's id
    engine::Ref<engine::Object> parentTalk;

    bool isActiveTut1 = true;  // the first lesson is still to do
    bool isActiveTuttorialAuto = true;
    int indexTut1 = 0, indexTutAuto = 0;  // steps that are done
    engine::Ref<TalkTutorialGP> talkTut;  // both are made when they are first needed
    engine::Ref<ArrowTutorialGP> arrowTut;

    void SetInfo();
    void CheckActiveTut1();
    void CheckCompleteTut1();  // a step is done
    void CheckActiveTutAuto();
    // Two further talks, which stop the battle until they are closed.
    void ActiveTutorial1_3();
    void ActiveTutorial1_4();

    // What is empty is left out.
    void ShowTalk(const std::string& title, const std::string& content, engine::SpriteRef icon);
    // Points at a widget, wherever that goes. The label stands above it, or with indexAt 1 below and to the
    // left.
    void ShowArrow(engine::Object& widget, const std::string& content, int indexAt);
    void ShowArrow();  // again
    void HideArrow();

    void LateUpdate() override { FollowWidget(); }

private:
    void PauseForTalk(const std::string& title, const std::string& content);
    void ActiveTutorial1_1();
    void ActiveTutorial1_2();
    void HideArrowTut1_2();
    void ActiveTutAuto_1();
    void HideArrowTutAuto_1();
    void FollowWidget();

    engine::Ref<InfoBtnSpawm> info1_1;  // the guard's card
    engine::Ref<engine::Object> mPointedAt;
    bool mPoints = false;
    KeyedTimer mAutoTimer;
};
