#include "battle/tutorial/ControlTutorialGP.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/buttons/InfoBtnSpawm.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/tutorial/TutorialViews.h"
#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"

namespace {

// The steps of both lessons. The first battle ends in kLastTalk, before the lesson is marked as finished.
enum LessonStep { kWelcome, kSendHero, kFirstTalk, kLastTalk, kFinish };

constexpr int kLabelAbove = 0, kLabelLeft = 1;
constexpr int kCountDownsOfLesson = 3;  // the first is the preparation of the card

template <class View>
View* MakeView(const std::string& path, engine::Object* parent) {
    const engine::Object* original = engine::Template::Get(path);
    return original->Copy(parent, original->Name())->GetComponent<View>();
}

// Steps that both lessons end with.
void CompleteLateStep(int step) {
    if (step == kFirstTalk || step == kLastTalk) MainGamePlay::Instance->ResumeGame();
    if (step == kFinish) GameData::Instance()->TutorialsGroup()->Finish(TutorialsGroup::FIRST_MISSION);
}

void LogUnknownStep(int step) {
    engine::Log::Info("tutorial 1 ko co stage tutorial nay` : " + std::to_string(step));
}

}  // namespace

void ControlTutorialGP::SetInfo() {
    isActiveTut1 = !GameData::Instance()->TutorialsGroup()->IsFinished(TutorialsGroup::FIRST_MISSION);
}

// ---- the talk box and the arrow

void ControlTutorialGP::ShowTalk(const std::string& title, const std::string& content,
                                 engine::SpriteRef icon) {
    if (!talkTut) talkTut = MakeView<TalkTutorialGP>("TutorialGP/PopupTutTalk", parentTalk);
    talkTut->SetInfo(title, content, std::move(icon));
    talkTut->GetObject()->SetActive(true);
}

void ControlTutorialGP::PauseForTalk(const std::string& title, const std::string& content) {
    MainGamePlay::Instance->PauseGame();
    ShowTalk(title, content, nullptr);
    talkTut->ActionComp = {this, &ControlTutorialGP::CheckCompleteTut1};
}

void ControlTutorialGP::ShowArrow(engine::Object& widget, const std::string& content, int indexAt) {
    if (!arrowTut) arrowTut = MakeView<ArrowTutorialGP>("TutorialGP/ArrowTut", GetObject());
    mPointedAt = &widget;
    arrowTut->SetInfo(content);
    indexAt == kLabelLeft ? arrowTut->SetAtLeft() : arrowTut->SetAtTop();
    ShowArrow();
}

void ControlTutorialGP::ShowArrow() {
    mPoints = true;
    FollowWidget();
}

void ControlTutorialGP::HideArrow() {
    mPoints = false;
    if (arrowTut) arrowTut->GetObject()->SetActive(false);
}

void ControlTutorialGP::FollowWidget() {
    if (!arrowTut || !mPoints) return;
    if (!mPointedAt || !mPointedAt->ActiveInHierarchy()) return HideArrow();
    // It makes way for a banner, and comes back.
    arrowTut->GetObject()->SetActive(!MainGamePlay::Instance->controlUI->IsBannerShown());
    arrowTut->GetObject()->SetPosition(mPointedAt->Position() + engine::Vec3{0, 1});
}

// ---- the first mission

void ControlTutorialGP::CheckActiveTut1() {
    if (indexTut1 == kWelcome) ActiveTutorial1_1();
    if (indexTut1 == kSendHero) ActiveTutorial1_2();
    if (indexTut1 > kFinish) LogUnknownStep(indexTut1);
}

void ControlTutorialGP::CheckCompleteTut1() {
    int step = indexTut1++;
    if (step == kWelcome) {
        MainGamePlay::Instance->ResumeGame();
        ActiveTutorial1_2();
    }
    if (step == kSendHero && info1_1)
        info1_1->btnClick->click.Remove({this, &ControlTutorialGP::HideArrowTut1_2});
    CompleteLateStep(step);
    if (step > kFinish) LogUnknownStep(step);
}

void ControlTutorialGP::ActiveTutorial1_1() {
    constexpr int kFoodForFirstHero = 15;
    MainGamePlay::Instance->AddEnergy(kFoodForFirstHero);
    PauseForTalk("Welcome to new World!!!", "Your mission is to destroy the barrier");
}

void ControlTutorialGP::ActiveTutorial1_2() {
    info1_1 = MainGamePlay::Instance->controlUI->GetInfoBtnSpawm(kFirstHero);
    if (!info1_1) return engine::Log::Error("ERROR : Ko co unit ally 1 trong scrolll");
    ShowArrow(*info1_1->GetObject(), "Click to spawn", kLabelAbove);
    info1_1->cd->FinishCD();
    info1_1->btnClick->click.Add({this, &ControlTutorialGP::HideArrowTut1_2});
    info1_1->SpawmUnitClick.Add({this, &ControlTutorialGP::HideArrow});
    // Only when a tap would be taken: a card may have cooled down and still be too dear. Whoever has sent
    // two heroes knows how.
    info1_1->ActionCanUse.Add({this, [this] {
                                   if (info1_1->cd->countIndexSpawn <= kCountDownsOfLesson) ShowArrow();
                               }});
}

void ControlTutorialGP::HideArrowTut1_2() {
    HideArrow();
    CheckCompleteTut1();
}

void ControlTutorialGP::ActiveTutorial1_3() { PauseForTalk("Hey", "We need some food to buy the unit"); }

void ControlTutorialGP::ActiveTutorial1_4() {
    PauseForTalk("Great", "You have completed the mission, please get the reward you deserve");
}

// ---- automatic play

void ControlTutorialGP::CheckActiveTutAuto() {
    constexpr float kAfterSeconds = 5;
    if (indexTutAuto == kWelcome)
        mAutoTimer.Start(kAfterSeconds, {this, &ControlTutorialGP::ActiveTutAuto_1});
}

void ControlTutorialGP::ActiveTutAuto_1() {
    if (GameData::Instance()->GameConfigGroup()->EnableAuto()) return;
    engine::Button& btnAuto = *MainGamePlay::Instance->controlUI->mBtnAuto;
    ShowArrow(*btnAuto.GetObject(), "Click Auto", kLabelLeft);
    btnAuto.click.Add({this, &ControlTutorialGP::HideArrowTutAuto_1});
}

void ControlTutorialGP::HideArrowTutAuto_1() {
    HideArrow();
    CompleteLateStep(indexTutAuto++);
}

REGISTER_COMPONENT(ControlTutorialGP)
