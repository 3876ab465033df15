#pragma once
#include <vector>

#include "engine/draw/components/SpriteRenderer.h"

// Shows the next picture of a list each time that its object is shown, beginning with a random one.
class RandomSpriteOnEnable : public engine::Component {
public:
    FIELDS(RandomSpriteOnEnable, img, listRd)

    engine::Ref<engine::SpriteRenderer> img;
    std::vector<engine::SpriteRef> listRd;

    void OnCreate() override;
    void OnEnable() override;

private:
    size_t countIndex = 0;
};
