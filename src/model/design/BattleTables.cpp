#include "model/design/BattleTables.h"

#include "model/design/Rows.h"

const InfoGun& AllInfoGuns::GetInfo(int id) const {
    const InfoGun* gun = FindRow(arrInfoGuns, &InfoGun::id, id);
    return gun ? *gun : InfoGun::defaultNew;
}

const BoPhatSkillData& AllInfoBoPhat::GetInfo(int id) const {
    const BoPhatSkillData* emitter = FindRow(arrInfoBoPhat, &BoPhatSkillData::id, id);
    return emitter ? *emitter : BoPhatSkillData::defauntData;
}

const InfoItemDieData* AllInfoItemDie::GetInfoItemDie(int idUnit) const {
    return FindRow(arrInfoItemUnit, &InfoItemDieData::id, idUnit);
}
