/*
 * Answers what the editors ask about a stage's mode from one table: the list to choose from, and
 * the name, meaning and colour of a single mode. A value that the table lacks gets a stand-by
 * answer, not an error. OfStage reads the mode from a stage's file, and its result, even when
 * empty, can go straight into ColorOf.
 */
#include "tools/editor/common/StageModes.h"

#include "model/Config.h"
#include "model/design/stage/InfoStage.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/form/Form.h"

namespace {

// value is the key. The lookups take the first row that matches, so a value should stand in one
// row alone.
struct StageMode {
    const char* name;
    int value;
    engine::Color color;
    const char* meaning;
};
// The drop-down list follows this order, and a row added here reaches the list and the lookups
// without further code.
constexpr StageMode kStageModes[] = {
    {"SOLO_CLEAR_MAP",
     Config::TYPE_MODE_SOLO_CLEAR_MAP,
     {0, 1, 0},
     "A fight of a world: the allied start units clear the field."},
    {"MODE_NORMAL",
     Config::TYPE_MODE_DESTROY_BARRIER,
     {1, 1, 1},
     "A mission: the truck sends heroes until the barrier falls."},
    {"MODE_BONUS",
     Config::TYPE_MODE_DESTROY_BARRIER_BONUS,
     {1, 0.92f, 0.016f},
     "A mission in which the fallen devils drop bonus tokens."},
    {"MODE_BOSS", Config::TYPE_MODE_BOSS, {1, 0, 0}, "The player's whole army against a boss."},
    {"MODE_REST", Config::TYPE_MODE_REST, {0, 0, 1}, "A stop of a world, without a fight."},
    {"SOLO_CLEAR_MAP_BOSS", Config::TYPE_MODE_SOLO_CLEAR_MAP_BOSS, {1, 0, 1}, "The boss fight of a world."},
    {"MODE_BARRIER_PVP",
     Config::TYPE_MODE_DESTROY_BARRIER_PVP,
     {0, 1, 1},
     "The arena: the player's team against a rival's."},
    {"MODE_DAY_LANE", Config::TYPE_MODE_DAY_LANE, {0, 0, 0, 0}, "No stage of the game has this mode."},
};

}  // namespace

Options StageModes::All() {
    Options options;
    for (const StageMode& mode : kStageModes) options.push_back({mode.name, mode.value});
    return options;
}

std::string StageModes::NameOf(int mode) {
    auto found = std::ranges::find(kStageModes, mode, &StageMode::value);
    // An unknown mode is shown by its number, as "mode 99" would be.
    return found != std::end(kStageModes) ? found->name : "mode " + std::to_string(mode);
}

std::string StageModes::MeaningOf(int mode) {
    auto found = std::ranges::find(kStageModes, mode, &StageMode::value);
    return found != std::end(kStageModes) ? found->meaning : "The battle does not know this mode.";
}

engine::Color StageModes::ColorOf(std::optional<int> mode) {
    // No mode is looked up as -1. That works as long as no row has this value: the search fails
    // and gives kNone.
    auto found = std::ranges::find(kStageModes, mode.value_or(-1), &StageMode::value);
    return found != std::end(kStageModes) ? found->color : Ink::kNone;
}

std::optional<int> StageModes::OfStage(int idStage) {
    auto stage = ToolFolder::Stages().Load<InfoStage>(idStage);
    return stage ? std::optional(stage->typeModeGame) : std::nullopt;
}
