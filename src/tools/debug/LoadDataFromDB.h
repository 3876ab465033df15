#pragma once
#include <string>
#include <vector>

#include "engine/net/Http.h"
#include "engine/time/Routine.h"
#include "engine/ui/graphics/Text.h"

// Fetches test data from the addresses that its scene names, one file after the other, and goes on to a
// battle. Only for developers: a build that keeps no log downloads nothing, and other computers are asked
// through https.
class LoadDataFromDB : public engine::Component {
public:
    FIELDS(LoadDataFromDB, txtTitle, txtCount, arrHttp)
    engine::Ref<engine::Text> txtTitle, txtCount;  // the number of the file, and how much of it is there
    std::vector<std::string> arrHttp;
    // Places in arrHttp: designs of units, two stages, armies for them, and skills.
    static constexpr int INFO_U19 = 0, INFO_U20 = 1, INFO_U21 = 2, INFO_U22 = 3, INFO_U25 = 4, INFO_U26 = 5,
                         INFO_U27 = 6, INFO_U28 = 7, DATA_MAP_116 = 8, DATA_MAP_117 = 9,
                         ALL_DATA_SAVE_UNIT_ALLY_116 = 10, ALL_DATA_SAVE_UNIT_ALLY_117 = 11, SKILL_U20 = 12,
                         SKILL_U21 = 13, SKILL_U22 = 14, SKILL_U26 = 15, SKILL_U27 = 16, SKILL_U28 = 17;

    static inline engine::Ref<LoadDataFromDB> Instance;  // the newest one; an older one is destroyed
    std::vector<std::string> listStringData;             // what arrived, in order

    void OnCreate() override;
    void OnStart() override;

private:
    engine::Routine LoadArrFile();
    engine::Routine LoadFire(std::string address);
};
