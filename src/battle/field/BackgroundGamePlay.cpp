#include "battle/field/BackgroundGamePlay.h"

#include "battle/camera/CameraShake.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/Rows.h"

void BackgroundGamePlay::SetInfo(int /*idRoad*/, CameraShake* camera) {
    trCamera = camera->GetObject()->Parent();
    toaDoCameraCu = trCamera->Position().x;
}

void BackgroundGamePlay::SetRoad(int idRoad) {
    if (spriteRoad) spriteRoad->sprite = RowAt(arrRoad, idRoad, "road");
    for (size_t i = 0; i < objMidRoad.size(); ++i) objMidRoad[i]->SetActive(int(i) == idRoad);
}

void BackgroundGamePlay::UpdateBG() {
    if (!trCamera) return;
    float way = trCamera->SeenPosition().x - toaDoCameraCu;
    for (const Layer& layer : layers) {
        engine::Vec3 place = layer.object->LocalPosition();
        layer.object->SetLocalPosition({way * layer.follows, place.y, place.z});
    }
}

REGISTER_COMPONENT(BackgroundGamePlay)
