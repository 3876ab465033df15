#include "framework/data/DataManager.h"

#include <algorithm>

#include "engine/data/Resources.h"
#include "engine/time/Routine.h"
#include "framework/data/WillSaveEvent.h"
#include "framework/data/savers/DataSaverContainer.h"

namespace Utilities::Pattern::Data {

void DataManager::Keep(std::unique_ptr<DataGroup> group, const std::string& saverId) {
    auto slot = std::ranges::find(mMainGroups, saverId, &Slot::saverId);
    if (slot == mMainGroups.end()) slot = mMainGroups.insert(slot, Slot{saverId, {}});
    if (std::ranges::any_of(slot->groups, [&](auto& other) { return other->Id() == group->Id(); }))
        engine::Log::Error(Common::Format("Main Data Group with id {0} is already existed", group->Id()));
    slot->groups.push_back(std::move(group));
}

void DataManager::ForEachGroup(const std::function<void(DataGroup&, const std::string&)>& call) {
    for (Slot& slot : mMainGroups)
        for (auto& group : slot.groups) try {
                call(*group, slot.saverId);
            } catch (const std::exception& error) {
                engine::Log::Exception("Main data group " + group->Key() + ": " + error.what());
            }
}

void DataManager::Load() {
    ForEachGroup([](DataGroup& group, const std::string& saverId) { group.Load("", saverId); });
}
void DataManager::Mend() {
    ForEachGroup([](DataGroup& group, const std::string&) { group.Mend(); });
}
void DataManager::PostLoad() {
    ForEachGroup([](DataGroup& group, const std::string&) { group.PostLoad(); });
}

void DataManager::Reload(bool clearIndex) {
    ForEachGroup([=](DataGroup& group, const std::string&) { group.Reload(clearIndex); });
    Mend();
}

void DataManager::Save(bool force) {
    if (force)
        ActiveSaveData();
    else
        isTriggerSaveData = true;
}

bool DataManager::ActiveSaveData() {
    Common::EventDispatcher::Raise(WillSaveEvent());
    ForEachGroup([](DataGroup& group, const std::string&) { group.Stage(); });
    return DataSaverContainer::Save();
}

namespace {
engine::Routine SaveNextFrame(DataManager* manager) {
    co_await engine::NextFrame();
    manager->ActiveSaveData();
}
}  // namespace

void DataManager::SaveActive() { StartRoutine(SaveNextFrame(this)); }

void DataManager::LateUpdate() {
    if (std::exchange(isTriggerSaveData, false)) SaveActive();
}

void DataManager::OnPause(bool paused) {
    ForEachGroup([=](DataGroup& group, const std::string&) { group.OnPauseChanged(paused); });
    if (paused) ActiveSaveData();
}

void DataManager::OnQuit() {
    ForEachGroup([](DataGroup& group, const std::string&) { group.OnQuitting(); });
    ActiveSaveData();
    QuitGameActive();
}

// The savers of its groups end with it.
void DataManager::OnDestroy() {
    for (const Slot& slot : mMainGroups) DataSaverContainer::RemoveSaver(slot.saverId);
}

void DataManager::Import(const std::string& text) {
    if (DataSaverContainer::ImportData(text)) Reload(true);
}

std::string DataManager::LoadFile(const std::string& path, const IEncryption* encryption) {
    auto text = engine::Resources::Text(path);
    if (!text) engine::Log::Error("File " + path + " not found");
    if (text && encryption && !(text = encryption->Decrypt(*text)))
        engine::Log::Error("File " + path + " does not decrypt");
    return text.value_or("");
}

}  // namespace Utilities::Pattern::Data
