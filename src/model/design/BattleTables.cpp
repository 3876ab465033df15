/*
 * Finds rows of the battle tables by id. What a miss yields depends on the table: guns and
 * emitters fall back to a shared default row, bullets and remains to null, and depth kinds to a
 * fresh default value.
 */
#include "model/design/BattleTables.h"

#include "model/design/Rows.h"

const InfoGun& AllInfoGuns::GetInfo(int id) const {
    const InfoGun* gun = FindRow(arrInfoGuns, &InfoGun::id, id);
    return gun ? *gun : InfoGun::defaultNew;
}

const BulletOfGun* AllInfoGuns::GetBullet(int idGun) const {
    return FindRow(arrBullets, &BulletOfGun::idGun, idGun);
}

const BoPhatSkillData& AllInfoBoPhat::GetInfo(int id) const {
    const BoPhatSkillData* emitter = FindRow(arrInfoBoPhat, &BoPhatSkillData::id, id);
    return emitter ? *emitter : BoPhatSkillData::defauntData;
}

const InfoItemDieData* AllInfoItemDie::GetInfoItemDie(int idUnit) const {
    return FindRow(arrInfoItemUnit, &InfoItemDieData::id, idUnit);
}

std::vector<MoreInfoVT> AllMoreInfoVT::CreateFromJSON(const std::string& path) {
    return ReadRows(path, &AllMoreInfoVT::arrInfoVT);
}

// emplace ignores an id that is already in the map, which keeps the rule that the first row
// counts. With depths 2 and 5 both under id 3, the map holds 2.
std::map<int, MoreInfoVT> AllMoreInfoVT::GetDicMoreInfo() const {
    std::map<int, MoreInfoVT> kinds;
    for (const MoreInfoVT& kind : arrInfoVT) kinds.emplace(kind.id, kind);
    return kinds;
}

MoreInfoVT AllMoreInfoVT::GetMoreInfo(int id) const {
    const MoreInfoVT* kind = FindRow(arrInfoVT, &MoreInfoVT::id, id);
    return kind ? *kind : MoreInfoVT();
}

std::vector<InfoSkillUnit> AllSkillInfoSkillUnit::CreateFromJSON(const std::string& path) {
    return ReadRows(path, &AllSkillInfoSkillUnit::arrInfoSkillUnit);
}
