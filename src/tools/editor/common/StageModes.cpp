#include "tools/editor/common/StageModes.h"

#include "model/Config.h"
#include "model/design/stage/InfoStage.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/form/Form.h"

namespace {

struct StageMode {
    const char* name;
    int value;
    engine::Color color;
};
constexpr StageMode kStageModes[] = {
    {"SOLO_CLEAR_MAP", Config::TYPE_MODE_SOLO_CLEAR_MAP, {0, 1, 0}},
    {"MODE_NORMAL", Config::TYPE_MODE_DESTROY_BARRIER, {1, 1, 1}},
    {"MODE_BONUS", Config::TYPE_MODE_DESTROY_BARRIER_BONUS, {1, 0.92f, 0.016f}},
    {"MODE_BOSS", Config::TYPE_MODE_BOSS, {1, 0, 0}},
    {"MODE_REST", Config::TYPE_MODE_REST, {0, 0, 1}},
    {"SOLO_CLEAR_MAP_BOSS", Config::TYPE_MODE_SOLO_CLEAR_MAP_BOSS, {1, 0, 1}},
    {"MODE_BARRIER_PVP", Config::TYPE_MODE_DESTROY_BARRIER_PVP, {0, 1, 1}},
    {"MODE_DAY_LANE", Config::TYPE_MODE_DAY_LANE, {0, 0, 0, 0}},
};

}  // namespace

Options StageModes::All() {
    Options options;
    for (const StageMode& mode : kStageModes) options.push_back({mode.name, mode.value});
    return options;
}

std::string StageModes::NameOf(int mode) {
    auto found = std::ranges::find(kStageModes, mode, &StageMode::value);
    return found != std::end(kStageModes) ? found->name : "mode " + std::to_string(mode);
}

engine::Color StageModes::ColorOf(std::optional<int> mode) {
    auto found = std::ranges::find(kStageModes, mode.value_or(-1), &StageMode::value);
    return found != std::end(kStageModes) ? found->color : Ink::kNone;
}

std::optional<int> StageModes::OfStage(int idStage) {
    auto stage = ToolFolder::Stages().Load<InfoStage>(idStage);
    return stage ? std::optional(stage->typeModeGame) : std::nullopt;
}
