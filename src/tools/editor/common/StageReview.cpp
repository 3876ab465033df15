#include "tools/editor/common/StageReview.h"

#include "battle/stage/StageCheck.h"
#include "engine/data/Json.h"
#include "framework/common/Text.h"
#include "model/Config.h"

using Utilities::Common::Format;

namespace {

std::string FindTooLarge(const engine::Json& value, const std::string& place, const std::string& member) {
    if (value.is_number()) {
        std::optional<int> limit = StageReview::LimitOf(member);
        bool fits = !limit || std::abs(value.get<double>()) <= *limit;
        return fits ? "" : Format("{0} must lie between -{1} and {1}.", place, *limit);
    }
    if (!value.is_structured()) return {};
    for (const auto& [key, part] : value.items()) {
        std::string fault = value.is_array()
                                ? FindTooLarge(part, place + "[" + key + "]", member)
                                : FindTooLarge(part, place.empty() ? key : place + "." + key, key);
        if (!fault.empty()) return fault;
    }
    return {};
}

}  // namespace

// A battle multiplies several of these with each other, and the product must still fit an int.
std::optional<int> StageReview::LimitOf(const std::string& member) {
    for (const char* name : {"id", "key", "listKey", "listRdMoveStage", "indexPosition", "indexWaveTrigger"})
        if (member.starts_with(name)) return std::nullopt;
    if (member == "hpAdd") return 1'000'000;
    if (member == "amount" || member == "amountItem") return 999;
    for (const char* factor : {"level", "rank", "luckAdd", "SizeAdd", "ResistAdd", "values"})
        if (member.ends_with(factor)) return 100;
    return 10'000;
}

std::string StageReview::Obstacle(const InfoStage& stage) {
    if (stage.typeModeGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP)
        return "The arena needs a rival, who is chosen in the game's lobby.";
    return FindTooLarge(engine::WriteJson(stage), "", "");
}

std::string StageReview::FirstFault(InfoStage stage) {
    if (std::string fault = FindTooLarge(engine::WriteJson(stage), "", ""); !fault.empty()) return fault;
    StageCheck check(stage, Format("stage {0}", stage.id));
    check.CheckAll();
    return check.faults.empty() ? "" : check.faults.front();
}
