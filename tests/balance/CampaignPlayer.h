#pragma once
#include <string>
#include <vector>

#include "battle/player/BattlePlayer.h"
#include "model/economy/RewardInfo.h"

class CharacterData;

// Plays the campaign from a fresh save and pays nothing. Every battle is a real one, fought by a
// BattlePlayer. Between them it does, through the model, what a player does at home: rescues heroes, takes
// the wheel's free spin, empties the safes, chooses the team for the area and spends what there is.
//
//     BattleRun battle;
//     std::vector<CampaignPlayer::Step> steps = CampaignPlayer(battle, {}, 7).PlayThrough(82);
class CampaignPlayer {
public:
    // Which videos he watches; each kind of player also watches those of the kinds before.
    enum class Videos {
        ForHeroes,    // who wait at home to be rescued, or for their next rank
        AfterDefeat,  // the shop's gold, and the box before the battle
        ForWins,      // "Claim x3"
        ForGold,      // the shop's gold, at every visit
        All,          // gems, mystery boxes, the heroes that were lent
    };
    struct Habits {
        BattlePlayer::Kind player = BattlePlayer::Kind::Keen;
        // Heroes who get all the gold, and nobody else is sent. They are there from the start.
        std::vector<int> only;
        bool follows = false;    // sends and trains whom a defeat's advice names, too
        int missionsInARow = 9;  // an area; then the game is closed for the night
        Videos videos = Videos::ForWins;
        enum class Gems { ForGold, ForSpins, Kept } gems = Gems::ForGold;
    };
    static constexpr int kMostTries = 10;  // at one mission; then the player gives up

    // How a mission went.
    struct Step {
        int mission = 0, tries = 0;
        bool won = false;
        double seconds = 0, truckHealth = 0;   // of the last try
        std::string team;                      // that went into it, as `battle --team` takes it
        int truck = 0, cook = 0;               // their levels
        int announced = 0, announcedCame = 0;  // big waves, if it was won, and those that came in time
        int boss = 0, bossTries = 0;           // who was beaten in a fight of his own afterwards
        double bossSeconds = 0;                // of that fight
        int stuck = 0, errors = 0;             // in all these battles
        FIELDS(Step, mission, tries, won, seconds, truckHealth, team, truck, cook, announced, announcedCame,
               boss, bossTries, bossSeconds, stuck, errors)
    };

    CampaignPlayer(BattleRun& battle, Habits habits, uint64_t seed);

    std::vector<Step> PlayThrough(int lastMission);
    // Takes what the missions up to that one pay without fighting them, so that a part of the campaign can be
    // played by itself.
    void SkipThrough(int lastMission);

    // What the popup after a battle and the home screen do with what a mission pays.
    static void TakeHome(const std::vector<RewardInfo>& rewards);
    static void RescueHero(int id);

private:
    // How often the keen player loses, and so takes help; SkipThrough does the same.
    static constexpr int kMissionsWithoutDefeat = 10, kMissionsPerDefeat = 5;

    Step PlayMission();
    bool Watches(Videos videos) const { return mHabits.videos >= videos; }
    BattleResult Fight(int menuMode, Step& step);
    static void NoteTeam(Step& step);
    static void NoteAnnouncedWaves(Step& step);

    void CelebrateWin();
    void Sleep();
    void Follow();
    void TakeHelp(int defeats);
    void VisitHome();
    void OpenMysteryBox();
    void SpinWheel(bool free);
    void WatchForGold();
    void EmptySafes();

    std::vector<CharacterData*> Favourites() const;
    void ChooseTeam();
    void Spend();

    BattleRun& mBattle;
    Habits mHabits;
    std::vector<int> mWantedMore;  // whom the advice named again, once for each time
    uint64_t mSeed, mBattles = 0;
    int mBossTries = 0, mLastBox = 0;
};
