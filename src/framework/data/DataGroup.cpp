#include "framework/data/DataGroup.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/time/Routine.h"
#include "framework/data/savers/DataSaver.h"

namespace Utilities::Pattern::Data {

void DataGroup::Keep(std::unique_ptr<FunData> child) {
    if (!CheckExistedID(child->Id())) mChildren.push_back(child.get());
    mOwned.push_back(std::move(child));
}

FunData* DataGroup::FindChild(int id) const {
    auto found = std::ranges::find(mChildren, id, &FunData::Id);
    return found == mChildren.end() ? nullptr : *found;
}

bool DataGroup::CheckExistedID(int id) const {
    if (!FindChild(id)) return false;
    engine::Log::Error(Common::Format("ID {0} is aldready exited!", id));
    return true;
}

void DataGroup::RemoveData(int id) {
    if (FunData* child = FindChild(id)) {
        std::erase(mChildren, child);
        mChanged = true;
    }
}

int DataGroup::RandomIndex() const { return engine::Random::Range(0, ChildCount()); }

// ---- what is passed on

void DataGroup::Load(const std::string& baseKey, const std::string& saverId) {
    FunData::Load(baseKey, saverId);
    for (FunData* child : mChildren) child->Load(Key(), saverId);
}
void DataGroup::Mend() {
    for (FunData* child : mChildren) child->Mend();
}
void DataGroup::PostLoad() {
    // By place: what runs here may add children.
    for (size_t i = 0; i < mChildren.size(); ++i) mChildren[i]->PostLoad();
}
void DataGroup::Reload(bool clearIndex) {
    FunData::Reload(clearIndex);
    for (FunData* child : mChildren) child->Reload(clearIndex);
}
void DataGroup::Reset() {
    for (FunData* child : mChildren) child->Reset();
}
bool DataGroup::Stage() {
    bool written = std::exchange(mChanged, false);
    for (FunData* child : mChildren) written |= child->Stage();
    return written;
}
bool DataGroup::Cleanable() const { return std::ranges::any_of(mChildren, &FunData::Cleanable); }
void DataGroup::ClearIndex() {
    for (FunData* child : mChildren) child->ClearIndex();
}
void DataGroup::OnPauseChanged(bool paused) {
    for (size_t i = 0; i < mChildren.size(); ++i) mChildren[i]->OnPauseChanged(paused);
}
void DataGroup::OnQuitting() {
    for (size_t i = 0; i < mChildren.size(); ++i) mChildren[i]->OnQuitting();
}

// ---- saving

void DataGroup::Save() {
    if (Stage()) DataSaver()->Save();
}

namespace {

engine::Routine StageOneByOne(std::vector<FunData*> leaves, bool* isStagging,
                              engine::Delegate<void()> onCompleted) {
    *isStagging = true;
    for (FunData* leaf : leaves) {
        leaf->Stage();
        co_await engine::NextFrame();
    }
    onCompleted();
    *isStagging = false;
}

}  // namespace

void DataGroup::StageAsync(engine::Delegate<void()> onCompleted) {
    if (!mIsStagging)
        engine::Routines::Start(StageOneByOne(GetDescendant(), &mIsStagging, std::move(onCompleted)), this);
}

void DataGroup::SaveAsync(engine::Delegate<void()> onCompleted) {
    StageAsync({this, [this, onCompleted] {
                    DataSaver()->Save();
                    onCompleted();
                }});
}

std::vector<FunData*> DataGroup::GetDescendant() {
    return mChildren.empty() ? std::vector<FunData*>() : GetDescendant(this);
}

std::vector<FunData*> DataGroup::GetDescendant(FunData* root) {
    if (root->Children().empty()) return {root};
    std::vector<FunData*> leaves;
    for (FunData* child : root->Children())
        std::ranges::copy(GetDescendant(child), std::back_inserter(leaves));
    return leaves;
}

std::vector<int> DataGroup::GetCleanableIndexes() const {
    std::vector<int> places;
    for (FunData* child : mChildren)
        if (child->Index() >= 0 && child->Cleanable()) places.push_back(child->Index());
    return places;
}

void DataGroup::CleanData() {
    auto places = GetCleanableIndexes();
    if (!places.empty()) DataSaver()->RemoveKeys(places);
}

std::string DataGroup::GetJsonData() const { return DataSaver()->GetCurrentData(); }
std::string DataGroup::GetSavedData() const { return DataSaver()->GetSavedData(); }

}  // namespace Utilities::Pattern::Data
