#pragma once
#include <string>
#include <vector>

#include "model/GameData.h"
#include "model/economy/RewardInfo.h"

class CharacterData;
class TestRun;

// Plays the campaign's economy through the real model: wins and losses, what they pay, rescues, boxes, the
// wheel and the safes by their countdowns, and whatever the gold and gems buy. Only the battles themselves
// are replaced, by a comparison of strengths, so that a whole campaign takes a second.
class CampaignPlayer {
public:
    struct Habits {
        std::string name;
        int battlesInARow = 3;  // then the game is closed
        int minutesAway = 0;
        bool watchesAdverts = false;    // for every hero that can be had for one
        bool spinsForGems = false;      // instead of keeping them for ranks
        bool raisesFavourites = false;  // the strongest hero first, else the weakest
    };
    static const Habits kPatient, kImpatient;

    // The state after a mission was won at last.
    struct Step {
        int mission, tries;
        double hours;  // since the first battle, sleep included
        int heroes, team;
        int bestRank, bestLevel;
        float meanRank;  // of the team; a level is a part of a rank
        int truck, cook;
        int gold, gems;  // left over
        float strength;  // of the team, beside the first hero as he begins
        float enemy;     // that the stage brings, on the same scale
        float growth;    // the part of it that comes by itself; stages bring the rest
    };

    CampaignPlayer(TestRun& run, Habits habits) : mRun(run), mHabits(std::move(habits)) {}
    std::vector<Step> Play(int missions);

    // What the popup after a battle and the home screen do with what a mission pays.
    static void TakeHome(const std::vector<RewardInfo>& rewards);
    static void RescueHero(int id);

    static std::string Table(const std::vector<Step>& steps);

private:
    static constexpr int kMinutesPerBattle = 3;

    bool Fight();
    void FightBoss();
    void VisitHome();
    void OpenMysteryBox();
    void SpinWheel(bool free);
    void WatchAdverts();
    void EmptySafes();
    void Spend();
    std::vector<CharacterData*> Team() const;
    float Strength() const;
    float Enemy() const;
    void Pass(int minutes);

    TestRun& mRun;
    Habits mHabits;
    int mLastBox = 0;
};
