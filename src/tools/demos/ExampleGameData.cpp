/*
 * Sets up two groups of sample data that share one saver, and offers ways to randomise and log
 * them. Init must run before the logs or DemoDataPanel use the groups, as it is what creates them.
 * The groups fill themselves through RandomizeData, where DemoGroup1 builds on DemoGroup2 and adds
 * a subgroup.
 */
#include "tools/demos/ExampleGameData.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "framework/data/savers/DataSaverContainer.h"
#include "framework/debug/Debug.h"

namespace Utilities::Demo {

REGISTER_COMPONENT(ExampleGameData)

void DemoGroup2::RandomizeData() {
    auto draw = [] { return engine::Random::Range(0, 100); };
    intergerdata->SetValue(draw());
    floatData->SetValue(float(draw() * 100));
    // Widened before multiplying, so the product is computed in 64 bits: a draw of 42 becomes
    // 420000.
    longData->SetValue(int64_t(draw()) * 10000);
    stringData->SetValue(std::to_string(draw()) + "asd");
    boolData->SetValue(draw() > 50);
    dateTimeData->SetValue(Common::DateTimes::Now());
}

void DemoGroup1::RandomizeData() {
    DemoGroup2::RandomizeData();
    subGroup->RandomizeData();
}

ExampleGameData* ExampleGameData::Instance() { return engine::World::FindComponent<ExampleGameData>(); }

void ExampleGameData::OnCreate() {
    // If the search finds another instance first, the newcomer destroys itself and the existing
    // data stays in use.
    if (Instance() != this) GetObject()->Destroy();
}

void ExampleGameData::Init() {
    // A second call returns here, since it would otherwise add both groups again.
    if (exampleGroup) return;
    const auto* saver = Pattern::Data::DataSaverContainer::CreateSaver("example");
    exampleGroup = AddMainDataGroup(std::make_unique<DemoGroup1>(0), saver);
    demoGroup = AddMainDataGroup(std::make_unique<DemoGroup3>(1), saver);
    // Comes last, so that the base class finds both groups already added.
    DataManager::Init();
}

void ExampleGameData::Log() const {
    auto log = [](const std::string& name, const auto& value) {
        Common::Debug::Log(name + ": " + Common::ToText(value));
    };
    const DemoGroup1& group = *exampleGroup;
    const auto& date = group.dateTimeData->Value();
    log("intergerdata", group.intergerdata->Value());
    log("floatData", group.floatData->Value());
    log("longData", group.longData->Value());
    log("stringData", group.stringData->Value());
    log("boolData", group.boolData->Value());
    // The date may be unset, and is then logged as empty text instead of being dereferenced.
    log("dateTimeData", date ? Common::DateTimes::ToText(*date) : "");
    log("timeCouterData", group.timeCouterData->GetRemainSeconds());
    log("timerTask", group.timerTask->RemainSeconds());
}

void ExampleGameData::LogAll() const {
    // The first text is what the saver holds, the second what the group would write now; they can
    // differ until the next save.
    Common::Debug::Log("Saved Data: " + exampleGroup->GetSavedData());
    Common::Debug::Log("Running Data: " + exampleGroup->GetJsonData());
}

std::string ExampleGameData::LoadFile(const std::string& pPath, bool pEncrypt) {
    const Common::Encryption encryption;
    // A null pointer asks for reading without decryption. The encryption object is local and lives
    // just until the call returns.
    return DataManager::LoadFile(pPath, pEncrypt ? &encryption : nullptr);
}

}  // namespace Utilities::Demo
