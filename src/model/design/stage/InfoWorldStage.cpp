#include "model/design/stage/InfoWorldStage.h"

#include <algorithm>

#include "engine/base/Resources.h"

std::optional<InfoWorldStage> InfoWorldStage::CreateFromJSON(const std::string& path) {
    return engine::Resources::Copy<InfoWorldStage>(path);
}

const InfoBonusByStageWin* InfoWorldStage::GetListStatsBonusByStageWin(int index) const {
    auto found = std::ranges::find(listStatsBonusByStageWin, index, &InfoBonusByStageWin::index);
    return found != listStatsBonusByStageWin.end() ? &*found : nullptr;
}
