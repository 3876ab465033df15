#pragma once
#include <array>
#include <filesystem>
#include <string>

#include "battle/player/BattleRecord.h"
#include "battle/player/BattleRun.h"

// How a battle went.
struct BattleResult {
    std::string outcome;     // "won", "lost" or "open"
    double seconds = 0;      // of battle time
    double realSeconds = 0;  // spent in its frames
    float truckHealth = 1;   // from 0 to 1; 1 in a battle without the truck
    int peakUnits = 0, stuck = 0;
    int errors = 0;  // lines in the log
    std::string digest;
    FIELDS(BattleResult, outcome, seconds, realSeconds, truckHealth, peakUnits, stuck, errors, digest)
};

// Plays one battle to its end, through the HUD's own buttons and as fast as it can:
//
//     BattleRun run;
//     BattleResult result = BattlePlayer(run, BattlePlayer::Kind::Keen).Play({.stage = "103", .won = 2});
class BattlePlayer {
public:
    enum class Kind {
        Idle,  // does nothing
        Auto,  // switches the game's automatic play on
        Keen   // see KeenPlayer
    };
    static constexpr std::array kKindNames{"idle", "auto", "keen"};

    BattlePlayer(BattleRun& battle, Kind kind) : mBattle(battle), mKind(kind) {}

    BattleResult Play(const BattleSetup& setup);
    BattleResult PlayOn();  // the battle that is running

    float mostSeconds = 600;         // gives up then
    std::filesystem::path pictures;  // a folder for one every few seconds
    std::vector<int> onlyCards;      // the battle ids of the heroes whom the keen player sends; empty: any
    int crowd = 0;                   // of BattleRun::PlaceCrowd, when Play has begun the battle
    BattleRecord record;

private:
    void CloseLesson();
    void SwitchAutoOn();
    void TakePicture();

    BattleRun& mBattle;
    Kind mKind;
    size_t mErrorsBefore = 0;
};
