/*
 * Starts the example scene in a fixed order, first the saved values, then the main panel, then the
 * pools, and separately gives a button a click that loads the scene named in its component.
 */
#include "tools/demos/ExampleScene.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "tools/demos/DemoPanels.h"
#include "tools/demos/ExampleGameData.h"
#include "tools/demos/ExamplePools.h"

namespace Utilities::Demo {

REGISTER_COMPONENT(ExampleScene)

void ExampleScene::OnStart() {
    ExampleGameData::Instance()->Init();
    MainPanel::instance()->Init();
    ExamplePoolsManager::Instance()->Init();
}

}  // namespace Utilities::Demo

REGISTER_COMPONENT(LoadExamples)

void LoadExamples::LoadExample(const std::string& level) { engine::World::LoadScene(level); }

void LoadExamples::OnStart() {
    GetComponent<engine::Button>()->click.Add({this, [this] { LoadExample(scene); }});
}
