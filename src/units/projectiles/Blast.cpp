#include "units/projectiles/Blast.h"

#include "engine/physics/Collider.h"
#include "units/damage/InfoMySelf.h"
#include "units/records/DamageIntoUnit.h"

void QueueBlast(const DamageIntoUnit& damage, engine::Vec2 center, unsigned mask) {
    const InfoBlow& attack = damage.infoAttack.baseData;
    int struck = 0;
    for (const engine::Hit& hit : engine::Queries::Overlap(center, attack.sizeColl, mask)) {
        InfoMySelf* body = InfoMySelf::Of(hit);
        if (!body) continue;
        body->AddDmgIntoVT(damage);
        if (++struck == attack.indexTargetGetDam) return;
    }
}
