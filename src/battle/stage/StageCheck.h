#pragma once
#include <string>
#include <vector>

#include "model/design/stage/InfoStage.h"

// Finds what a stage names but the game does not have, and mends the stage so that it can be played all the
// same: unknown units, areas and triggers are left out, a missing spawn point lies in mid-field, and an
// unknown mode or barrier is the first one. Each fault is one line, such as
//
//     assets/Datas/Map/stage104.json: waves[2].listEnemys[0]: no unit 77
class StageCheck {
public:
    StageCheck(InfoStage& stage, std::string file) : mStage(stage), mFile(std::move(file)) {}

    void CheckAll();
    void NeedPoint(int id, const std::string& place);  // for one that the battle itself uses

    std::vector<std::string> faults;

private:
    void CheckMode();
    void CheckWaves(std::vector<InfoWave>& waves, const std::string& name);
    void CheckEntries(std::vector<InfoEnemyWave>& entries, const std::string& name);
    void CheckEntry(InfoEnemyWave& entry, const std::string& place);
    void CheckSurfaces();
    void Note(const std::string& place, const std::string& missing, int id);

    InfoStage& mStage;
    std::string mFile;
};
