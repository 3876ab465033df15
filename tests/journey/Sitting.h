#pragma once
#include <filesystem>
#include <set>

#include "battle/player/BattleRun.h"
#include "journey/Ledger.h"

class CharacterData;

// One run of the game, from its start to its quit button, by a player who only presses what can be seen.
// The player looks at the screen and does the next thing there, so a sitting can begin from any save, also
// one that a kill has left.
class Sitting {
public:
    struct Plan {
        std::filesystem::path data;
        int lastMission = 10;
        uint64_t seed = 1;
        bool onlyStarts = false;         // and checks the save
        std::filesystem::path pictures;  // a folder for one of each screen, and of a failure
    };
    Sitting(Diary& diary, const Plan& plan);

    // Why the journey has failed; empty when the player has quit in good order.
    std::string Play();

private:
    // ---- Sitting.cpp
    void DoNextThing();
    void FollowLesson();
    void AnswerDialog();
    void Fight();
    void LeaveBattle();
    void CheckProgress();
    void TakePicture(const std::string& name);
    static void Require(const std::string& complaint);

    bool Press(const engine::Object* widget);  // false when it can't be reached
    bool Press(const engine::Component* widget) { return Press(widget->GetObject()); }
    bool Press(const std::string& path);
    bool Buy(const engine::Component* button, Belongings::Kind currency);  // false when it is too dear
    bool ScrollTo(const engine::Component* widget);
    void GoBack() { mGame.Do("key Escape"); }
    void AfterFrame();

    // ---- Sitting.Home.cpp: one function for each panel
    void AtPanel(const std::string& name);
    void AtHome();
    void AtMission();
    void AtBoss();
    void AtHero();
    void AtTruck();
    void AtShop();
    void AtWheel();
    void AtSafes();
    void AtMysteryBox();
    void AtLobby();
    void AtFormation();
    void AtRanking();
    void AtQuit();

    bool IsTimeToQuit() const;
    bool WantsToShop() const;
    bool WantsRivals() const;
    CharacterData* HeroToRaise() const;
    bool CanRaise(const CharacterData& hero) const;
    bool Has(Diary::Deed deed) const { return mDiary.done[deed]; }
    void Note(Diary::Deed deed, bool isDone = true) { mDiary.done[deed] |= isDone; }
    int Count(Belongings::Kind kind) const { return mDiary.shown.amounts[kind]; }

    Diary& mDiary;
    const Plan mPlan;
    BattleRun mGame;
    Ledger mLedger{mDiary};
    int mWinsAtStart = 0;
    int mFrameOfProgress = 0;
    Belongings mProgress;
    std::set<std::string> mPictured;
};
