#include "units/projectiles/ShotPicture.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "units/damage/InfoMySelf.h"
#include "units/figures/Footwork.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(ShotPicture)

ShotEnds ShotPicture::Towards(const BaseUnit* target, engine::Vec2 start, engine::Vec2 shift) {
    constexpr float kShortestWay = 0.5f;
    if (!target) return ShotEnds::At(shift);
    const float way =
        std::abs(target->baseUnitData.position.x - start.x) - target->infoMyself->basedata.widthHalf;
    return {shift, Footwork::GroundOf(target), std::max(way, kShortestWay), target->Key()};
}

void ShotPicture::Begin(const ShotEnds& ends) {
    mEnds = ends;
    mStart = GetObject()->Position().x;
    GetObject()->aside = {ends.first, ends.first.y};
}

void ShotPicture::TurnTo(const BaseUnit* target) {
    if (target && target->Key() != mEnds.keyTarget)
        Begin(Towards(target, GetObject()->Position(), GetObject()->aside));
}

void ShotPicture::LateUpdate() {
    const MainGamePlay* battle = MainGamePlay::Instance;
    const float gone = std::abs(GetObject()->SeenPosition().x - GetObject()->aside.x - mStart);
    // What has passed its target flies straight on; what has no way to go stays with it.
    const bool follows = battle && (gone <= mEnds.length || mEnds.length == 0);
    if (const BaseUnit* target = follows ? battle->GetUnitDic(mEnds.keyTarget) : nullptr)
        mEnds.last = Footwork::GroundOf(target);
    const engine::Vec2 shift =
        gone < mEnds.length ? engine::Lerp(mEnds.first, mEnds.last, gone / mEnds.length) : mEnds.last;
    GetObject()->aside = {shift, shift.y};
}
