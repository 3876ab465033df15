#pragma once
#include <array>
#include <atomic>
#include <string>

#include "engine/time/Time.h"

// All that a player can gain, and never loses but by paying.
struct Belongings {
    enum Kind { Gold, Gems, Medals, Wins, Bosses, Heroes, Growth, Purchases, kKinds };
    static constexpr std::array<const char*, kKinds> kNames{"gold",   "gems",   "medals", "wins",
                                                            "bosses", "heroes", "growth", "purchases"};
    static Belongings InTheSave();
    std::string ToText() const;

    std::array<int, kKinds> amounts{};
};

// What the player of a journey remembers from one sitting to the next. It lies in memory that the processes
// share, so that it outlives a kill; hence nothing in it points elsewhere.
struct Diary {
    enum Deed {
        Upgrade,
        UpgradeTruck,
        UpgradeCook,
        EvolveByVideo,
        SpinWheel,
        OpenBattleBox,
        OpenMysteryBox,
        EmptySafe,
        Purchase,
        Login,
        FightRival,
        SeeRanking,
        BeatBoss,
        kDeeds
    };
    static constexpr std::array<const char*, kDeeds> kDeedNames{
        "upgrade a hero",       "upgrade the truck",
        "upgrade the cook",     "evolve by video",
        "spin the wheel",       "open the box before a battle",
        "open the mystery box", "empty a safe",
        "make a purchase",      "log in",
        "fight a rival",        "see the ranking",
        "beat a boss"};
    std::array<bool, kDeeds> done{};

    // Gold, gems and medals are added up from the amounts and prices on the screen, never read from the save.
    Belongings shown;
    // While a payment is on its way to the disk: what the player had before it.
    bool isPaying = false;
    Belongings beforePaying;

    engine::ManualClock clock;  // the device's
    int sittings = 0, battles = 0;
    int defeatsInARow = 0, packsOwed = 0;  // a defeat is answered with a pack of gems
    bool wasKilled = false, isAtItsEnd = false;
    std::atomic<int> frames = 0, presses = 0;  // by which a killer finds its moment
};
