/*
 * Downloads a list of files one by one in a routine, collects their bodies and then loads the
 * battle scene. The object outlives that change of scene, so the data can still be read there
 * through Instance.
 */
#include "tools/debug/LoadDataFromDB.h"

#include "engine/scene/Object.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "framework/debug/Debug.h"
#include "model/Config.h"

REGISTER_COMPONENT(LoadDataFromDB)

using Utilities::Common::Debug;

void LoadDataFromDB::OnCreate() {
    if (Instance) Instance->GetObject()->Destroy();
    Instance = this;
    engine::World::KeepAcrossScenes(GetObject());
}

void LoadDataFromDB::OnStart() {
    Config::isLoadHttp = true;
    StartRoutine(LoadArrFile());
}

engine::Routine LoadDataFromDB::LoadArrFile() {
    Debug::Log("start load data");
    // The log switch is checked before each file, so turning it off midway skips the rest but
    // still leads to the battle.
    for (size_t i = 0; i < arrHttp.size() && Debug::IsOn(); ++i) {
        if (txtTitle) txtTitle->text = std::to_string(i);
        co_await LoadFire(arrHttp[i]);
    }
    Debug::Log("Load done");
    engine::World::LoadScene("GamePlay");
}

// The address is taken by value, so the routine owns it across its waits.
engine::Routine LoadDataFromDB::LoadFire(std::string address) {
    // The colon after the local address matters: without it, a longer host name that merely begins
    // with those digits would pass too.
    if (!address.starts_with("https://") && !address.starts_with("http://127.0.0.1:")) {
        Debug::LogError("ERROR: no https address: " + address);
        co_return;
    }
    auto download = engine::HttpRequest::Get(address);
    while (!download->IsDone()) {
        if (txtCount) txtCount->text = std::to_string(int(download->Progress() * 100)) + "%";
        co_await engine::NextFrame();
    }
    // A failed file adds no entry, so the later ones move up in listStringData.
    if (download->failed || download->status >= 400)
        Debug::LogError("ERROR: " + (download->failed ? download->error : std::to_string(download->status)));
    else
        listStringData.push_back(download->body);
}
