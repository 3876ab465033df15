/*
 * Puts together what the stage editor's pickers show: a title, the tiles from the shared
 * collection of assets, and the mark before each id. Barriers, ground areas and weathers pass
 * their icons through Some with a list of ids from ConfigGP.
 */
#include "tools/editor/common/Offers.h"

#include "model/ConfigGP.h"
#include "model/design/TypeManager.h"
#include "tools/editor/common/CreateMapAssetsCollection.h"

namespace {
const CreateMapAssetsCollection& Kinds() { return CreateMapAssetsCollection::instance(); }
}  // namespace

PopupChoise::Offer Offers::Units() { return {"Unit", Kinds().iconUnit, "id:"}; }

PopupChoise::Offer Offers::Barriers() {
    return {"Look of the barrier",
            CreateMapAssetsCollection::Some(Kinds().iconBarrier1002, ConfigGP::listId1002), "id:"};
}

PopupChoise::Offer Offers::Skills() { return {"Skill", Kinds().iconSkillAdd, ""}; }
PopupChoise::Offer Offers::Emitters() { return {"Emitter", Kinds().iconBoPhatSkillAdd, ""}; }
PopupChoise::Offer Offers::Doors() { return {"Door", Kinds().iconDoor, "T:"}; }

PopupChoise::Offer Offers::Surfaces() {
    return {"Ground area",
            CreateMapAssetsCollection::Some(Kinds().iconSurface, ConfigGP::listIdSurfaceToolCreate), "T:"};
}

PopupChoise::Offer Offers::Weathers() {
    // The last value is tileSpan, which is 1 for the other offers. PopupChoise multiplies its
    // columns by it, so three weathers ask for 6 columns.
    return {"Weather",
            CreateMapAssetsCollection::Some(Kinds().iconWeather, ConfigGP::listIdWeatherToolCreate), "T:", 2};
}

// The road check in StageReview looks at the size of a place for POS_RANDOM; the other types count
// there as a single point.
Options Offers::PositionTypes() {
    return {{"POS_SINGLE", TypeManager::TYPE_SPAWN_POS_SINGLE},
            {"POS_RANDOM", TypeManager::TYPE_SPAWN_POS_RANDOM},
            {"POS_CUSTOM", TypeManager::TYPE_SPAWN_POS_CUSTOM}};
}
