#include "units/movement/SystemKoTrungUnit.h"

#include <array>
#include <bit>

#include "battle/loop/MainGamePlay.h"
#include "model/ConfigGP.h"
#include "units/unit/BaseUnit.h"

namespace {
constexpr float kOverlap = 0.2f, kSlide = 0.02f;
constexpr size_t kBitsInWord = 64;
}  // namespace

void SystemKoTrungUnit::UpdateCheckKoTrung(const std::vector<int>& keys) {
    mStanding.clear();
    for (int key : keys) {
        BaseUnit* unit = MainGamePlay::Instance->GetUnitDic(key);
        if (unit && !unit->motitionData.isActiveMoveTo && !unit->baseUnitData.IsRider())
            mStanding.push_back(unit);
    }
    FindPairs();

    mFirstGroup.clear();
    mIsInFirstGroup.assign(mStanding.size(), false);
    size_t others = 0;
    for (auto pair : mPairs)
        if (!JoinFirstGroup(pair.first, pair.second)) mPairs[others++] = pair;
    mPairs.resize(others);

    KoTrung(mFirstGroup);
    for (auto [a, b] : mPairs) {
        std::array pair{a, b};
        KoTrung(pair);
    }
}

// In the order of the keys. Only neighbours along the field are compared.
void SystemKoTrungUnit::FindPairs() {
    mByX.clear();
    for (const BaseUnit* unit : mStanding)
        mByX.push_back({unit->baseUnitData.position.x, unit->baseUnitData.position.y, int(mByX.size())});
    std::ranges::sort(mByX, {}, &Spot::x);

    // A heap has hundreds of pairs. Noted as bits, they come out in order without being sorted.
    const size_t rowWords = mByX.size() / kBitsInWord + 1;
    mOverlaps.assign(mByX.size() * rowWords, 0);
    for (auto a = mByX.begin(); a != mByX.end(); ++a)
        for (auto b = a + 1; b != mByX.end() && b->x - a->x <= kOverlap; ++b) {
            const size_t first = size_t(std::min(a->unit, b->unit)),
                         later = size_t(std::max(a->unit, b->unit));
            const uint64_t overlaps = std::abs(a->y - b->y) <= kOverlap;
            mOverlaps[first * rowWords + later / kBitsInWord] |= overlaps << later % kBitsInWord;
        }
    mPairs.clear();
    for (size_t word = 0; word < mOverlaps.size(); ++word)
        for (uint64_t bits = mOverlaps[word]; bits != 0; bits &= bits - 1)
            mPairs.emplace_back(word / rowWords,
                                word % rowWords * kBitsInWord + size_t(std::countr_zero(bits)));
}

bool SystemKoTrungUnit::JoinFirstGroup(int a, int b) {
    if (!mFirstGroup.empty() && !mIsInFirstGroup[size_t(a)] && !mIsInFirstGroup[size_t(b)]) return false;
    for (int unit : {a, b})
        if (!std::exchange(mIsInFirstGroup[size_t(unit)], true)) mFirstGroup.push_back(unit);
    return true;
}

// The lower half goes down and the upper half up, the outer ones most. Who meets the edge steps back instead.
void SystemKoTrungUnit::KoTrung(std::span<int> group) {
    int count = int(group.size()), middle = count > 2 ? count / 2 : 0;
    if (count > 2)
        std::ranges::sort(group, {}, [this](int unit) {
            return std::pair(mStanding[size_t(unit)]->baseUnitData.position.y, unit);
        });
    for (int i = 0; i < count; ++i) {
        BaseUnit& unit = *mStanding[size_t(group[size_t(i)])];
        engine::Vec3& place = unit.baseUnitData.position;
        float y = place.y + float(i > middle ? i - middle : i - middle - 1) * kSlide;
        place.y = i > middle ? std::min(y, ConfigGP::yMaxMap) : std::max(y, ConfigGP::yMinMap);
        if (place.y != y) place.x += unit.baseUnitData.facingRight ? -kSlide : kSlide;
        unit.triggerMethodBaseUnitData.triggerUpdatePos();
    }
}
