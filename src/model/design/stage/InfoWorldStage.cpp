/*
 * Loads a world's run from its resource and finds the bonus that enemies get after a number of won
 * stages.
 */
#include "model/design/stage/InfoWorldStage.h"

#include "engine/data/Resources.h"
#include "model/design/Rows.h"

std::optional<InfoWorldStage> InfoWorldStage::CreateFromJSON(const std::string& path) {
    return engine::Resources::Whole<InfoWorldStage>(path);
}

// Matches the row's own index, not its place in the list.
const InfoBonusByStageWin* InfoWorldStage::GetListStatsBonusByStageWin(int index) const {
    return FindRow(listStatsBonusByStageWin, &InfoBonusByStageWin::index, index);
}
