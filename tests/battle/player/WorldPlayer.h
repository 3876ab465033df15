#pragma once
#include <functional>

#include "engine/base/Math.h"
#include "model/design/WorldInfoGameplay.h"
#include "probe/Probe.h"

class BaseUnit;
class InfoDoorData;

// How a run through a world went.
struct WorldResult {
    bool won = false;
    int stages = 0;  // won
    double seconds = 0;
    int picks = 0;
    std::vector<int> idsOfStages;  // as drawn
    std::vector<double> secondsOfStages;
    FIELDS(WorldResult, won, stages, seconds, picks, idsOfStages, secondsOfStages)
};

// Plays a run through a world by touch, and simply. One thumb steers the hero: into line with the nearest
// foe, away from who comes too close, and to the doors. The other strikes, uses skills and takes the first
// card.
class WorldPlayer {
public:
    explicit WorldPlayer(Probe& probe) : mProbe(probe) {}

    // The run whose first stage has been loaded, until its end is told.
    WorldResult Play();
    void Act();  // a fifth of a second of it
    // Until an offer ("pick"), an open exit ("door") or the last popup ("end") is there, which is false if
    // none comes; or for so many seconds ("20").
    bool PlayUntil(const std::string& sight);

    float mostSeconds = 300;         // in one stage; it gives up then
    std::function<void()> onPicked;  // after each card

private:
    bool PickCard();
    void Fight(const BaseUnit& hero);
    const InfoDoorData* NextDoor() const;
    void Steer(engine::Vec2 direction);
    void Tap(const engine::Object& widget);
    void Frame();

    Probe& mProbe;
    bool mSteers = false;
    int mPicks = 0;
};
