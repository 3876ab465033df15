#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/Template.h"
#include "model/design/DesignFile.h"
#include "model/design/unit/InfoGun.h"
#include "model/design/unit/InfoSkillUnit.h"

// Tables of the whole battle that belong to no unit. Where an id stands twice, the first one counts.

// What flies out of a gun that a unit brings along.
struct BulletOfGun {
    int idGun = 0;
    int pool = 0;  // its place in the list of "effects/Pools", from 1
    float speed = 0;
    engine::Ref<engine::Object> hit;  // what is seen where it ends
    float scaleOfHit = 1;
    int onlyFor = 0;  // the one unit that can shoot it; 0: all
    FIELDS(BulletOfGun, idGun, pool, speed, hit, scaleOfHit, onlyFor)

    bool IsFor(int idUnit) const { return onlyFor == 0 || onlyFor == idUnit; }
};
struct AllInfoGuns {
    std::vector<InfoGun> arrInfoGuns;
    std::vector<BulletOfGun> arrBullets;
    FIELDS(AllInfoGuns, arrInfoGuns, arrBullets)

    const InfoGun& GetInfo(int id) const;
    const BulletOfGun* GetBullet(int idGun) const;  // none for a gun whose shots are not seen
};
// The resource "Datas/DataInfoGuns/InfoGuns".
struct SetInfoGunScriptable : DesignFile {
    AllInfoGuns allInfoGun;
    FIELDS(SetInfoGunScriptable, allInfoGun)
};

struct AllInfoBoPhat {
    std::vector<BoPhatSkillData> arrInfoBoPhat;
    FIELDS(AllInfoBoPhat, arrInfoBoPhat)

    const BoPhatSkillData& GetInfo(int id) const;
};
// The resource "Datas/DataInfoGuns/InfoBoPhat", from which the editor's authors choose.
struct SetInfoBoPhatScriptable : DesignFile {
    AllInfoBoPhat allInfoBoPhat;
    FIELDS(SetInfoBoPhatScriptable, allInfoBoPhat)
};

// A piece that is left of a unit.
struct InfoDieItem {
    engine::SpriteRef icon;
    bool hasShadow = false;
    FIELDS(InfoDieItem, icon, hasShadow)
};
struct InfoItemDieData {
    int id = 0;  // battle unit id
    std::vector<InfoDieItem> arrInfoItem;
    FIELDS(InfoItemDieData, id, arrInfoItem)
};
struct AllInfoItemDie {
    std::vector<InfoItemDieData> arrInfoItemUnit;
    FIELDS(AllInfoItemDie, arrInfoItemUnit)

    const InfoItemDieData* GetInfoItemDie(int idUnit) const;  // none for a unit that leaves nothing
};
// The resources "Datas/ItemDieInfo/itemDie", what falls from a unit, and
// "Datas/ItemDieInfo/PartDieExplosion", into what it breaks.
struct InfoItemDieScriptable {
    AllInfoItemDie allInfoItemDie;
    FIELDS(InfoItemDieScriptable, allInfoItemDie)
};

// How deep bodies of one kind are.
struct MoreInfoVT {
    int id = 0;  // a VATTHE_ of TypeManager
    float zVatThe = 0;
    FIELDS(MoreInfoVT, id, zVatThe)
};
struct AllMoreInfoVT {
    std::vector<MoreInfoVT> arrInfoVT;
    FIELDS(AllMoreInfoVT, arrInfoVT)

    static std::vector<MoreInfoVT> CreateFromJSON(const std::string& path);
    std::map<int, MoreInfoVT> GetDicMoreInfo() const;  // by their ids
    MoreInfoVT GetMoreInfo(int id) const;              // an unknown kind is flat
};

// Skills that belong to no unit.
struct AllSkillInfoSkillUnit {
    std::vector<InfoSkillUnit> arrInfoSkillUnit;
    FIELDS(AllSkillInfoSkillUnit, arrInfoSkillUnit)

    static std::vector<InfoSkillUnit> CreateFromJSON(const std::string& path);
};
