/*
 * Loads a unit's design by id and completes its JSON from the unit table. ReadFile first lifts
 * sounds, effects and hits out of the unit's own object, then fills gaps from the table row whose
 * old id matches. Whatever the design file states itself wins over the table.
 */
#include "model/design/unit/InfoUnit.h"

#include "engine/data/Resources.h"
#include "model/IDs.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/UnitDefinitions.h"

const SetInfoUnitScriptable& SetInfoUnitScriptable::Of(int idUnit) {
    // One empty design serves all unknown ids; it is static, so the returned reference stays
    // valid.
    static const SetInfoUnitScriptable none;
    const auto* file =
        engine::Resources::Load<SetInfoUnitScriptable>(ManagerInfoUnit::strSrc + std::to_string(idUnit));
    return file ? *file : none;
}

engine::Json SetInfoUnitScriptable::ReadFile(const std::string& path) {
    engine::Json file = DesignFile::ReadFile(path);
    // Without an id no table row can match, so the file goes back as it was read.
    if (!file.contains("infoUnit") || !file["infoUnit"].contains("id")) return file;
    for (const char* shown : {"sounds", "effects", "hits"}) {
        if (!file["infoUnit"].contains(shown)) continue;
        // The group becomes a sibling of infoUnit, where the fields of SetInfoUnitScriptable have
        // it.
        engine::Json moved = std::move(file["infoUnit"][shown]);
        file["infoUnit"].erase(shown);
        file[shown] = std::move(moved);
    }
    engine::Json& design = file["infoUnit"];
    const auto* table = engine::Resources::Load<std::vector<CharacterDefinition>>("Data/Units");
    if (!table) return file;
    for (const CharacterDefinition& row : *table) {
        if (design["id"] != row.oldId) continue;
        // A row with speed 10 gives speedMin 10, speedMax 10 and speedFirst 5.
        engine::Json fromTable{{"name", row.name},
                               {"isZombie", !row.recruitable},
                               {"isTypeRange", row.mainAttackType == IDs::RANGE},
                               {"combatType", row.mainAttackType},
                               {"hp", row.hp},
                               {"luck", row.luck},
                               {"atkMeleeBase", row.meleeAtk},
                               {"atkRangeBase", row.rangeAtk},
                               {"speedMin", row.speed},
                               {"speedMax", row.speed},
                               {"speedFirst", row.speed / 2},
                               {"speedAttack", row.meleeAtkSpeed},
                               {"speedAttackRange", row.rangerAtkSpeed},
                               {"timePrepare", row.prepare},
                               {"countDownSpawm", row.cooldown},
                               {"courageCost", row.foodRequired},
                               {"rageCost", row.rageRequired},
                               {"rageGain", row.rageGain}};
        // Only absent keys are filled: a design with hp 50 keeps it even if the row says 80.
        for (const auto& [name, value] : fromTable.items())
            if (!design.contains(name)) design[name] = value;
    }
    return file;
}
