#pragma once
#include <random>
#include <string>
#include <vector>

#include "engine/base/Math.h"

class Probe;

// Presses, drags, second fingers, back keys and pauses at random, on whatever the game shows, in menus and in
// battles. It spares only the button that ends the program.
class Monkey {
public:
    Monkey(Probe& probe, unsigned seed) : mProbe(probe), mRandom(seed) {}

    // False and a log line at the first logged error, negative amount or screen from which nothing leads on.
    bool Romp(int acts);

private:
    void Act();
    void TapWidget();
    void TapWorld();
    void TapWithTwoFingers();
    void Drag();
    void MoveSecondFinger();
    void PressBackKey();
    void Type();
    void LeaveForAWhile();
    void Watch();

    std::string Complaint();
    void NoteWhereItIs();

    size_t Draw(size_t count) { return mRandom() % count; }
    engine::Vec2 AnyPlace();
    engine::Vec2 PlaceOfAnyWidget();
    bool IsSpared(engine::Vec2 place) const;
    void Touch(int finger, engine::Vec2 from, engine::Vec2 to);
    void Pass(size_t frames);

    Probe& mProbe;
    std::mt19937 mRandom;
    bool mSecondFingerIsDown = false;
    bool mStaysInBattle = false;  // else hardly a battle would be played to its end
    int mActsSinceHome = 0, mActsSinceBattle = 0;
    int mBattles = 0, mBattlesEnded = 0;
    bool mWasInBattle = false, mHadEnded = false;
    double mBattleTime = 0;
};
