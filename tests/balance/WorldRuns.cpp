#include "balance/WorldRuns.h"

#include <algorithm>
#include <cstdio>
#include <iostream>
#include <sstream>

#include "balance/SideBySide.h"
#include "battle/player/BattleRun.h"
#include "battle/player/WorldPlayer.h"
#include "battle/world/WorldControlStage.h"
#include "engine/base/Random.h"
#include "engine/data/Json.h"

namespace {

constexpr int kNoAbility = 0, kAllPicks = -1;
constexpr int kLastAbility = 25;

WorldResult PlayRun(int world, uint64_t seed, int onlyAbility) {
    BattleRun battle;
    engine::Random::Seed(seed);
    if (!WorldControlStage::CreateNewMapWorld(world) ||
        !battle.StartNext(Config::TYPE_MODE_DESTROY_BARRIER, seed))
        return {};
    WorldPlayer player(battle);
    if (onlyAbility != kAllPicks)
        player.onPicked = [onlyAbility] {
            std::vector<int>& taken = WorldControlStage::dataPlayerInWorldSave().listIdAbilitiesSkillPick;
            taken.clear();
            if (onlyAbility != kNoAbility) taken.push_back(onlyAbility);
            MainGamePlay::Instance->RefeshBonusByAbilitiesSkill();
        };
    WorldResult result = player.Play();
    std::cerr << battle.Errors();
    return result;
}

// Each run in a process of its own; the results come back as lines of JSON.
std::vector<WorldResult> PlayAll(const WorldRuns& wanted, int onlyAbility) {
    std::vector<std::function<std::string()>> jobs;
    for (int run = 0; run < wanted.runs; ++run)
        jobs.emplace_back([&wanted, onlyAbility, seed = wanted.seed + uint64_t(run)] {
            engine::Log::SetPrinted(false);
            return engine::WriteJson(PlayRun(wanted.world, seed, onlyAbility)).dump() + "\n";
        });
    std::stringstream lines;
    if (!RunSideBySide(jobs, lines)) std::cerr << "A run has crashed.\n";
    std::vector<WorldResult> results;
    for (std::string line; std::getline(lines, line);) {
        engine::JsonPlace place{"result"};
        engine::ReadJson(engine::ParseJson(line, place), results.emplace_back(), place);
    }
    return results;
}

int CountWon(const std::vector<WorldResult>& results) {
    return int(std::ranges::count(results, true, &WorldResult::won));
}

void PrintSummary(const std::vector<WorldResult>& results) {
    double shortest = 1e9, longest = 0, whole = 0;
    for (const WorldResult& run : results) {
        whole += run.seconds;
        // The last stage of a lost run was not played to its end.
        for (size_t i = 0; i + (run.won ? 0 : 1) < run.secondsOfStages.size(); ++i) {
            shortest = std::min(shortest, run.secondsOfStages[i]);
            longest = std::max(longest, run.secondsOfStages[i]);
        }
    }
    std::printf("%d of %d runs won, %.0f s on average; stages took %.0f to %.0f s\n", CountWon(results),
                int(results.size()), whole / double(results.size()), shortest, longest);
}

}  // namespace

int PrintWorldRuns(const WorldRuns& wanted) {
    if (wanted.abilities) {
        std::puts("ability  won  stages");
        std::fflush(stdout);
        for (int ability = kNoAbility; ability <= kLastAbility; ++ability) {
            std::vector<WorldResult> results = PlayAll(wanted, ability);
            int stages = 0;
            for (const WorldResult& run : results) stages += run.stages;
            std::printf("%7d %4d %7d\n", ability, CountWon(results), stages);
            std::fflush(stdout);
        }
        return 0;
    }
    std::vector<WorldResult> results = PlayAll(wanted, kAllPicks);
    if (wanted.json)
        for (const WorldResult& result : results) std::cout << engine::WriteJson(result).dump() << "\n";
    else
        PrintSummary(results);
    return int(results.size()) != wanted.runs;
}
