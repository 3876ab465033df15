#include "probe/Monkey.h"

#include <unistd.h>

#include "battle/loop/MainGamePlay.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/touch/TouchListener.h"
#include "engine/ui/touch/TouchRouter.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/gifts/ItemsGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "probe/Probe.h"
#include "units/unit/BrainUnit.h"

using engine::Input;
using engine::Vec2;
using TouchPhase = engine::Touch::Phase;

namespace {

// Chance alone leads home and into a battle within some hundred acts; a long battle takes two thousand.
constexpr int kActsThatLeadNowhere = 6000;

MainGamePlay* RunningBattle() {
    return MainGamePlay::Instance && MainGamePlay::Instance->IsSetUp() ? &*MainGamePlay::Instance : nullptr;
}

}  // namespace

bool Monkey::Romp(int acts) {
    size_t errorsBefore = mProbe.run.errors.size();
    for (int act = 1; act <= acts; ++act) {
        Act();
        NoteWhereItIs();
        std::string complaint = mProbe.run.errors.size() > errorsBefore ? "an error was logged" : Complaint();
        if (complaint.empty()) continue;
        engine::Log::Error("At the monkey's act " + std::to_string(act) + " " + complaint);
        return false;
    }
    if (mSecondFingerIsDown) Input::FeedTouch(1, TouchPhase::Cancelled, {});
    engine::Log::Info("The monkey began " + std::to_string(mBattles) + " battles and saw the end of " +
                      std::to_string(mBattlesEnded));
    return true;
}

// ---- what it does

void Monkey::Act() {
    struct Habit {
        size_t percent;
        void (Monkey::*act)();
    };
    static constexpr Habit kHabits[]{
        {52, &Monkey::TapWidget}, {10, &Monkey::TapWorld},        {8, &Monkey::TapWithTwoFingers},
        {9, &Monkey::Drag},       {5, &Monkey::MoveSecondFinger}, {6, &Monkey::PressBackKey},
        {1, &Monkey::Type},       {2, &Monkey::LeaveForAWhile},   {7, &Monkey::Watch}};
    size_t drawn = Draw(100);
    const Habit* habit = kHabits;
    while (drawn >= habit->percent) drawn -= habit++->percent;
    (this->*habit->act)();
    Pass(1 + Draw(6));
    if (Draw(200) == 0) mProbe.run.engine.Draw();
}

void Monkey::TapWidget() {
    Vec2 place = PlaceOfAnyWidget();
    Touch(0, place, place);
}

// On a unit of the battle if there is one, so that skills are tapped and heroes taken under control.
void Monkey::TapWorld() {
    Vec2 place = AnyPlace();
    if (MainGamePlay* battle = RunningBattle(); battle && !battle->listBrainUnit.empty() && Draw(3) > 0) {
        const BrainUnit* unit = battle->listBrainUnit[Draw(battle->listBrainUnit.size())];
        place = mProbe.PlaceOnScreen(*unit->GetObject(), {0, float(Draw(140))});
    }
    Touch(0, place, place);
}

void Monkey::TapWithTwoFingers() {
    for (int finger : {0, 2}) {
        Vec2 place = PlaceOfAnyWidget();
        if (IsSpared(place)) continue;
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
            Input::FeedTouch(finger, phase, place);
    }
    Pass(2);
}

void Monkey::Drag() {
    Vec2 from = Draw(3) > 0 ? PlaceOfAnyWidget() : AnyPlace();
    Touch(0, from, AnyPlace());
}

// It comes down, stays through other acts, and moves on, is lifted or is taken away by the system.
void Monkey::MoveSecondFinger() {
    constexpr TouchPhase kLater[]{TouchPhase::Moved, TouchPhase::Ended, TouchPhase::Ended,
                                  TouchPhase::Cancelled};
    TouchPhase phase = mSecondFingerIsDown ? kLater[Draw(std::size(kLater))] : TouchPhase::Began;
    Vec2 place = Draw(2) ? PlaceOfAnyWidget() : AnyPlace();
    if (IsSpared(place)) return;
    Input::FeedTouch(1, phase, place);
    mSecondFingerIsDown = phase == TouchPhase::Began || phase == TouchPhase::Moved;
}

void Monkey::PressBackKey() { mProbe.Do("key Escape"); }

void Monkey::Type() {
    static constexpr const char* kTexts[]{"a", " ", "Bánh mì", "<b>\"", "../", "{0}"};
    Input::FeedText(kTexts[Draw(std::size(kTexts))]);
}

// To another app, for a moment or for hours.
void Monkey::LeaveForAWhile() {
    for (bool isAway : {true, false}) {
        Input::FeedFocus(!isAway);
        Input::FeedPause(isAway);
        Pass(1);
        if (isAway) mProbe.run.clock->Advance(double(Draw(10) == 0 ? Draw(10 * 3600) : Draw(30)));
    }
    mSecondFingerIsDown = false;
}

// Now and then long enough for a video.
void Monkey::Watch() { Pass(Draw(6) == 0 ? 300 : 30); }

// ---- what it looks out for

std::string Monkey::Complaint() {
    const CurrenciesGroup& wallet = *GameData::Instance()->CurrenciesGroup();
    if (std::min({wallet.GetGold(), wallet.GetCash(), wallet.GetMedal()}) < 0)
        return "the wallet was negative";
    for (const PowerUpItemData* item : GameData::Instance()->ItemsGroup()->GetPowerUpItems())
        if (item->StockNumber() < 0) return "the stock of a power-up was negative";
    if (MainGamePlay* battle = RunningBattle();
        battle && std::min(battle->countEnergy, battle->countRage) < 0)
        return "food or rage was negative";
    if (std::max(mActsSinceHome, mActsSinceBattle) < kActsThatLeadNowhere) return "";

    std::filesystem::path picture =
        std::filesystem::temp_directory_path() / ("quarnfell-dead-end-" + std::to_string(getpid()) + ".png");
    mProbe.Picture(picture);
    return std::string("nothing had led ") + (mActsSinceHome > mActsSinceBattle ? "home" : "into a battle") +
           " for a long time: " + picture.string();
}

// Home is where FIGHT can be pressed; a battle counts while its clock runs.
void Monkey::NoteWhereItIs() {
    auto* main = CoreGameBase::UI::MainPanel::instance();
    bool isHome =
        main && main->Initialized() && mProbe.Reaches(*main->MainMenuPanel()->btnFight->GetObject());
    mActsSinceHome = isHome ? 0 : mActsSinceHome + 1;

    MainGamePlay* battle = RunningBattle();
    bool clockRuns = battle && std::exchange(mBattleTime, battle->timePlayBattle) < battle->timePlayBattle;
    mActsSinceBattle = clockRuns ? 0 : mActsSinceBattle + 1;

    const BattleState& state = Config::stageGamePlay;
    bool hasEnded = battle && state.IsOver() && !state.IsLeft();
    if (!std::exchange(mHadEnded, hasEnded) && hasEnded) ++mBattlesEnded;
    if (!std::exchange(mWasInBattle, battle != nullptr) && battle) {
        ++mBattles;
        mStaysInBattle = Draw(4) == 0;
    }
    if (mActsSinceHome > kActsThatLeadNowhere / 3) mStaysInBattle = false;
}

// ---- its fingers

Vec2 Monkey::AnyPlace() { return engine::Screen::Size() * Vec2{float(Draw(1000)), float(Draw(1000))} / 1000; }

Vec2 Monkey::PlaceOfAnyWidget() {
    std::vector<const engine::Object*> widgets;
    for (const engine::Canvas* canvas : engine::Canvas::Running()) {
        if (!canvas->IsRoot()) continue;
        for (auto* component : canvas->GetObject()->GetComponentsInChildren<engine::Component>())
            if (dynamic_cast<engine::PressListener*>(component) ||
                dynamic_cast<engine::DragListener*>(component))
                widgets.push_back(component->GetObject());
    }
    std::ranges::shuffle(widgets, mRandom);
    auto reached = std::ranges::find_if(widgets, [&](const auto* widget) { return mProbe.Reaches(*widget); });
    return reached == widgets.end() ? AnyPlace() : mProbe.PlaceOnScreen(**reached);
}

bool Monkey::IsSpared(Vec2 place) const {
    const engine::Graphic* met = engine::TouchRouter::Topmost(place);
    for (const engine::Object* object = met ? met->GetObject() : nullptr; object; object = object->Parent()) {
        const std::string& name = object->Name();
        if (name == "btnQuit" ||
            (mWasInBattle && mStaysInBattle && (name == "btnHome" || name == "btnRetry")))
            return true;
    }
    return false;
}

void Monkey::Touch(int finger, Vec2 from, Vec2 to) {
    constexpr int kStepsOfADrag = 4;
    if (IsSpared(from)) return;
    Input::FeedTouch(finger, TouchPhase::Began, from);
    Pass(1);
    for (int step = 1; step <= kStepsOfADrag && from != to; ++step) {
        Input::FeedTouch(finger, TouchPhase::Moved, Lerp(from, to, float(step) / kStepsOfADrag));
        Pass(1);
    }
    Input::FeedTouch(finger, TouchPhase::Ended, to);
    Pass(1);
}

void Monkey::Pass(size_t frames) { mProbe.run.Frames(int(frames)); }
