#include "battle/field/MayBayHelper.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"

void MayBayHelper::SetInfo() {
    constexpr int kSkins = 4;
    constexpr float kSeconds = 20;
    figure->Player().SetSkin(std::to_string(engine::LooksRandom::Range(1, kSkins + 1)));
    ect.Start(kSeconds, {this, &MayBayHelper::Leave}, {this, &MayBayHelper::UpdateMove});
}

void MayBayHelper::UpdateMove(float rest) {
    engine::Vec3 place = GetObject()->Position();
    GetObject()->SetPosition({(0.5f - rest) * kcNeed, place.y, place.z});
}

void MayBayHelper::Leave() {
    ect.Stop();
    GetObject()->Destroy();
}

void MayBayHelper::OnRewardedAdCompleted(bool isCompleted) {
    if (!isCompleted) return;
    MainGamePlay::Instance->AddEnergy(energyAdd);
    MainGamePlay::Instance->ResumeGame();
    Leave();
}

REGISTER_COMPONENT(MayBayHelper)
