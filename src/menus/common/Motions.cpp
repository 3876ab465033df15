#include "menus/common/Motions.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

REGISTER_COMPONENT(PopIn)
REGISTER_COMPONENT(EffectBtnVideo)

static float ShootPast(float t) { return 1 + (t - 1) * (t - 1) * (2.7f * (t - 1) + 1.7f); }

void PopIn::OnEnable() {
    auto grow = [this](float share) { GetObject()->SetLocalScale({share, share}); };
    grow(from);
    mTween = engine::Tween::Start({.from = from,
                                   .seconds = seconds,
                                   .unscaled = true,
                                   .ease = ShootPast,
                                   .update = grow,
                                   .owner = this});
}

void PopIn::OnDisable() { engine::Tween::Complete(mTween); }

void EffectBtnVideo::Update() {
    mTime = std::fmod(mTime + engine::Time::UnscaledDelta(), timeWaitGlow + timeGlow);
    float way = (mTime - timeWaitGlow) / timeGlow;
    glow->SetActive(way >= 0);
    engine::Vec3 place = glow->LocalPosition();
    place.x = engine::Lerp(startGlow, endGlow, std::max(way, 0.f));
    glow->SetLocalPosition(place);
}
