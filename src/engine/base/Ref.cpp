/*
 * Gives each Referable a numbered slot in one shared table and takes it back on destruction. A
 * RefBase stores the slot number and its generation. Since the destructor raises the generation,
 * old references read as none even after a new object takes the slot.
 */
#include "engine/base/Ref.h"

#include <stdexcept>
#include <string>

namespace engine {
namespace {
std::vector<uint32_t>& FreeSlots() {
    static auto* free = new std::vector<uint32_t>;  // never destroyed: statics of the game may outlive it
    return *free;
}
}  // namespace

std::vector<RefBase::Slot>& RefBase::Slots() {
    static auto* slots = new std::vector<Slot>;
    return *slots;
}

Referable::Referable() {
    auto& slots = RefBase::Slots();
    if (FreeSlots().empty()) {
        mSlot = uint32_t(slots.size());
        slots.push_back({this, 0});
        // push_back may move the elements, so the pointer that Target() reads through is renewed
        // after it.
        RefBase::sSlots = slots.data();
    } else {
        mSlot = FreeSlots().back();
        FreeSlots().pop_back();
        slots[mSlot].target = this;
    }
}

Referable::~Referable() {
    auto& slot = RefBase::Slots()[mSlot];
    slot.target = nullptr;
    ++slot.generation;
    FreeSlots().push_back(mSlot);
}

RefBase::RefBase(const Referable* target) {
    if (!target) return;
    mSlot = target->mSlot;
    mGeneration = sSlots[mSlot].generation;
}

void RefBase::FailAsNone(const char* type) {
    throw std::logic_error(std::string("there is no ") + type + " where one is needed");
}

}  // namespace engine
