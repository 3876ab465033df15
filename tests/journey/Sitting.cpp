/*
 * Plays one sitting of the game as a player would, from the start of the program until the player
 * leaves or a check fails. Play repeats a pause, one action chosen by DoNextThing from what is on
 * the screen, and the checks. AfterFrame runs behind every step of the game to keep books and
 * clock current in the diary, which outlasts this object. Complaints go through Require, whose
 * exception Play turns into its result.
 */
#include "journey/Sitting.h"

#include <stdexcept>

#include "battle/player/BattlePlayer.h"
#include "engine/base/Random.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "menus/heroes/UpgradeHeroPanel.h"
#include "menus/home/MainPanel.h"
#include "menus/start/SaveNotice.h"
#include "services/Services.h"

using CoreGameBase::UI::MainPanel;
using engine::World;

Sitting::Sitting(Diary& diary, const Plan& plan) : mDiary(diary), mPlan(plan), mGame(plan.data, diary.clock) {
    constexpr uint64_t kSittingsOfASeed = 10'000;
    // Each sitting gets its own random sequence that can be repeated: seed 2 and sitting 3 give
    // 20003. Beyond 10000 sittings the numbers would run into those of the next seed.
    engine::Random::Seed(plan.seed * kSittingsOfASeed + uint64_t(++diary.sittings));
    mGame.stepped.Add({this, &Sitting::AfterFrame});
}

std::string Sitting::Play() {
    constexpr float kSecondsToReact = 0.3f;
    try {
        // Must come before the game runs, while the shown amounts are still those of the last
        // sitting.
        Require(mLedger.CheckAfterStart());
        mWinsAtStart = Count(Belongings::Wins);
        mFrameOfProgress = mDiary.frames;
        SaveNotice::Create();
        World::LoadScene("Start");
        while (!engine::Input::HasPlayerLeft() && !mPlan.onlyStarts) {
            mGame.Pass(kSecondsToReact);
            DoNextThing();
            Require(mGame.Errors());
            CheckProgress();
        }
    } catch (const std::runtime_error& failure) {
        TakePicture("failure");
        return failure.what();
    }
    return "";
}

void Sitting::Require(const std::string& complaint) {
    if (!complaint.empty()) throw std::runtime_error(complaint);
}

void Sitting::AfterFrame() {
    mLedger.ReadScreen();
    // The time is saved with each frame, so that the next sitting starts from it even after a
    // kill.
    mDiary.clock.boot = mGame.run.clock->boot;
    mDiary.clock.wall = mGame.run.clock->wall;
    ++mDiary.frames;
}

// A wait without end, or a round of screens that leads to nothing.
void Sitting::CheckProgress() {
    constexpr int kFramesOfPatience = 6000;
    // Stores the current amounts and compares the former ones with them in one go. Any change
    // restarts the patience, spending as well as gain.
    if (std::exchange(mProgress, mDiary.shown).amounts != mDiary.shown.amounts)
        mFrameOfProgress = mDiary.frames;
    if (mDiary.frames - mFrameOfProgress < kFramesOfPatience) return;
    auto* top = MainPanel::instance() ? MainPanel::instance()->TopPanel() : nullptr;
    Require("Nothing has come of two minutes at " +
            (top ? top->GetObject()->Name() : World::ActiveScene()->name));
}

void Sitting::TakePicture(const std::string& name) {
    // Each name is pictured once in a sitting; the file is called, for example, 3-Win.png.
    if (mPlan.pictures.empty() || !mPictured.insert(name).second) return;
    std::filesystem::create_directories(mPlan.pictures);
    mGame.Picture(mPlan.pictures / (std::to_string(mDiary.sittings) + "-" + name + ".png"));
}

// ---- what the screen asks for

void Sitting::DoNextThing() {
    // The order matters: a dialog is answered before anything beneath it, a battle goes before the
    // panels, and a lesson's mask before the panel it covers.
    if (Services::IsShowingDialog()) return AnswerDialog();
    if (MainGamePlay::Instance && MainGamePlay::Instance->IsSetUp())
        return !Config::stageGamePlay.IsOver() ? Fight() : LeaveBattle();
    MainPanel* main = MainPanel::instance();
    if (!main || !main->TopPanel()) return;
    if (World::FindObject("Tutorials/mask")->ActiveInHierarchy()) return FollowLesson();
    std::string panel = main->TopPanel()->GetObject()->Name();
    TakePicture(panel);
    AtPanel(panel);
}

void Sitting::FollowLesson() {
    const engine::Component* upgrade = MainPanel::instance()->UpgradeHeroPanel()->btnUpgrade;
    // A lesson may point at the upgrade button. That tap costs gold, so it has to go through Buy
    // or the books would no longer match.
    if (mGame.Reaches(*upgrade->GetObject()) && Buy(upgrade, Belongings::Gold)) return;
    ++mDiary.presses;
    mGame.Tap(*World::FindObject("Tutorials/hole"));
}

// A video is watched to its end.
void Sitting::AnswerDialog() {
    // The starter pack is taken in the same dialog when no pack may be owed, hence the lower limit
    // of 0.
    if (Press("StoreDialog/btnTake")) mDiary.packsOwed = std::max(mDiary.packsOwed - 1, 0);
    Press("LoginDialog/btnJoin");
}

void Sitting::Fight() {
    constexpr int kMostDefeatsInARow = 10;
    bool isDuel = Config::typeMenuInGameMode == Config::TYPE_MODE_DESTROY_BARRIER_PVP;
    bool isBoss = Config::typeMenuInGameMode == Config::TYPE_MODE_BOSS;
    BattleResult result = BattlePlayer(mGame, BattlePlayer::Kind::Keen).PlayOn();
    ++mDiary.battles;
    ++mDiary.presses;
    // A whole battle passes within the one call above and may book nothing, so patience starts
    // afresh after it.
    mFrameOfProgress = mDiary.frames;
    if (result.outcome == "open" || result.stuck > 0)
        Require("A battle did not end, or a unit was stuck in it");
    Note(Diary::FightRival, isDuel);
    Note(Diary::BeatBoss, isBoss && result.outcome == "won");
    // Duels leave the row of defeats and the owed packs as they were.
    if (isDuel) return;
    mDiary.defeatsInARow = result.outcome == "won" ? 0 : mDiary.defeatsInARow + 1;
    // Two defeats in a row leave two packs owed, and a victory clears them.
    mDiary.packsOwed = mDiary.defeatsInARow;
    if (mDiary.defeatsInARow > kMostDefeatsInARow) Require("The player loses and loses");
}

// Waits until the gold is counted, and has it tripled now and then.
void Sitting::LeaveBattle() {
    constexpr float kSecondsOfCounting = 3;
    constexpr int kBattlesPerVideo = 3;
    if (Press("btnTalkOk")) return;
    for (std::string popup : {"Win", "Lose"}) {
        const engine::Object* button = World::FindObject(popup + "/btnContinue");
        if (!button || !mGame.Reaches(*button)) continue;
        // The gold is booked from its label, so the popup must stay until the label has finished
        // counting.
        mGame.Pass(kSecondsOfCounting);
        TakePicture(popup);
        // Battles 1, 4, 7 and so on go for the video; if its button is out of reach, the player
        // simply continues.
        if (mDiary.battles % kBattlesPerVideo != 1 || !Press(popup + "/btnVideo")) Press(button);
        return;
    }
}

// ---- the finger

bool Sitting::Press(const engine::Object* widget) {
    // Gives false without a tap when the widget is absent or out of reach, so callers can try one
    // button after another.
    if (!widget || !mGame.Reaches(*widget)) return false;
    ++mDiary.presses;
    mGame.Tap(*widget);
    return true;
}

bool Sitting::Press(const std::string& path) { return Press(World::FindObject(path)); }

bool Sitting::Buy(const engine::Component* button, Belongings::Kind currency) {
    if (!mGame.Reaches(*button->GetObject())) return false;
    // The price is read before the press, since the label may show the next price afterwards.
    int price = Ledger::NumberIn(button->GetObject()->GetComponentInChildren<engine::Text>()->text);
    // Whether the player can pay is judged by the books, not by the save.
    if (!mLedger.CanPay(currency, price)) return false;
    mLedger.BeginPayment(currency, price);
    Press(button);
    mLedger.EndPayment();
    return true;
}

// True when it is in reach already; else one pull at the shop's list.
bool Sitting::ScrollTo(const engine::Component* widget) {
    constexpr float kPull = 200;
    if (mGame.Reaches(*widget->GetObject())) return true;
    // A widget left of the middle is brought closer by pulling the list to the right, and the
    // other way round.
    bool liesLeft = mGame.PlaceOnScreen(*widget->GetObject()).x < engine::Screen::Size().x / 2;
    mGame.Drag("ShopPanel/list", {liesLeft ? kPull : -kPull, 0});
    mGame.Pass(1);
    return false;
}
