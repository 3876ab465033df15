#include "units/projectiles/Blast.h"

#include "engine/physics/Collider.h"
#include "units/damage/InfoMySelf.h"
#include "units/records/DamageIntoUnit.h"

void QueueBlast(const DamageIntoUnit& damage, engine::Vec2 center, unsigned mask) {
    const InfoBlow& attack = damage.infoAttack.baseData;
    int struck = 0;
    static std::vector<engine::Hit> hits;  // kept for its room
    engine::Queries::BoxCast(center, attack.sizeColl, {}, 0, mask, hits);
    for (const engine::Hit& hit : hits) {
        InfoMySelf* body = InfoMySelf::Of(hit);
        if (!body) continue;
        body->AddDmgIntoVT(damage);
        if (++struck == attack.indexTargetGetDam) return;
    }
}
