/*
 * Ties the object's visibility to the try-out flag and hooks up the grid button.
 */
#include "tools/editor/paths/TryOutGrid.h"

#include "engine/scene/RegisterComponent.h"
#include "model/Config.h"

REGISTER_COMPONENT(TryOutGrid)

void TryOutGrid::OnCreate() {
    GetObject()->SetActive(Config::gpTestStage);
    btnGrid->click.Add({this, &TryOutGrid::Switch});
}
