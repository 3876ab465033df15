#pragma once
#include <vector>

#include "engine/draw/components/SpriteRenderer.h"

class CameraShake;

// The land behind a battle. Its farther layers go part of the way with the camera, and so seem far away.
class BackgroundGamePlay : public engine::Component {
public:
    struct Layer {
        engine::Ref<engine::Object> object;
        float follows = 0;  // share of the camera's way: 1 stands still on the screen
        FIELDS(Layer, object, follows)
    };
    FIELDS(BackgroundGamePlay, layers, objMidRoad, arrRoad, spriteRoad)
    std::vector<Layer> layers;
    std::vector<engine::Ref<engine::Object>> objMidRoad;  // a decoration for each road
    std::vector<engine::SpriteRef> arrRoad;
    engine::Ref<engine::SpriteRenderer> spriteRoad;

    void SetInfo(int idRoad, CameraShake* camera);
    void SetRoad(int idRoad);
    void UpdateBG();

    // Drag, spring and a steered hero all move the camera; here they have all had their turn.
    void LateUpdate() override { UpdateBG(); }

private:
    engine::Ref<engine::Object> trCamera;
    float toaDoCameraCu = 0;  // the camera's x at the start
};
