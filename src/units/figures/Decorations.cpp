#include "units/figures/Decorations.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/skeleton/SkeletonRenderer.h"

REGISTER_COMPONENT(RandomIdleAnim)
REGISTER_COMPONENT(SpineWhiteColor)

void RandomIdleAnim::PlayAnother() {
    if (anims.empty()) return;
    const std::string& next = anims[size_t(engine::LooksRandom::Range(0, int(anims.size())))];
    model->Player().Set(0, next, false).completed.Add({this, [this](engine::TrackEntry&) { PlayAnother(); }});
}

void SpineWhiteColor::OnEnable() {
    if (!spineRenderer) spineRenderer = GetComponent<engine::SkeletonGraphic>();
    Active(active);
}

void SpineWhiteColor::Active(bool value) {
    active = value;
    if (spineRenderer) spineRenderer->flash = active ? fillPhase : 0;
}
