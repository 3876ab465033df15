#pragma once
#include <utility>

// How the running battle stands. Config::stageGamePlay is the only one, and all ask it: who kept a state of
// his own would sooner or later win a battle that the player has left.
class BattleState {
public:
    // A cleared stage of a world is over, but its hero stays to look for the door, and its run is still open.
    enum class Outcome { Open, Cleared, Won, Lost, Left };

    void Begin() { *this = {}; }
    void SetPaused(bool paused) { mPaused = paused; }
    void SetCeasefire(bool ceasefire) { mCeasefire = ceasefire; }
    // False when it has ended already: the first end counts.
    bool End(Outcome outcome) {
        if (mOutcome >= Outcome::Won || outcome == mOutcome) return false;
        mOutcome = outcome;
        return true;
    }
    void Revive() { mOutcome = Outcome::Open; }
    // At any time, but only once.
    bool Leave() { return std::exchange(mOutcome, Outcome::Left) != Outcome::Left; }

    Outcome outcome() const { return mOutcome; }
    bool IsOver() const { return mOutcome != Outcome::Open; }
    bool IsLeft() const { return mOutcome == Outcome::Left; }
    // One that is decided waits for its popup alone.
    bool CanBePaused() const { return mOutcome < Outcome::Won; }

    operator int() const;  // one of Config's STAGE_GAMEPLAY numbers

private:
    Outcome mOutcome = Outcome::Open;
    bool mPaused = false, mCeasefire = false;
};
