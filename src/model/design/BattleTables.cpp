#include "model/design/BattleTables.h"

#include <algorithm>

namespace {
template <class Row>
const Row* Find(const std::vector<Row>& rows, int id) {
    auto found = std::ranges::find(rows, id, &Row::id);
    return found != rows.end() ? &*found : nullptr;
}
}  // namespace

const InfoGun& AllInfoGuns::GetInfo(int id) const {
    const InfoGun* gun = Find(arrInfoGuns, id);
    return gun ? *gun : InfoGun::defaultNew;
}

const BoPhatSkillData& AllInfoBoPhat::GetInfo(int id) const {
    const BoPhatSkillData* emitter = Find(arrInfoBoPhat, id);
    return emitter ? *emitter : BoPhatSkillData::defauntData;
}

const InfoItemDieData* AllInfoItemDie::GetInfoItemDie(int idUnit) const {
    return Find(arrInfoItemUnit, idUnit);
}
