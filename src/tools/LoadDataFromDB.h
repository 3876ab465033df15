#pragma once
#include <string>
#include <vector>

#include "engine/net/Http.h"
#include "engine/scene/Routine.h"
#include "engine/ui/graphics/Text.h"

// Fetches test data from the addresses that its scene names, one file after the other, and goes on to a
// battle. Only for developers: a build that keeps no log downloads nothing, and other computers are asked
// through https.
class LoadDataFromDB : public engine::Component {
public:
    FIELDS(LoadDataFromDB, txtTitle, txtCount, arrHttp)
    engine::Ref<engine::Text> txtTitle, txtCount;  // the number of the file, and how much of it is there
    std::vector<std::string> arrHttp;

    static inline engine::Ref<LoadDataFromDB> Instance;  // the newest one; an older one is destroyed
    std::vector<std::string> listStringData;             // what arrived, in order

    void OnCreate() override;
    void OnStart() override;

private:
    engine::Routine LoadArrFile();
    engine::Routine LoadFire(std::string address);
};
