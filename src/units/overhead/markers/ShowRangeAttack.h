#pragma once
#include "engine/scene/Object.h"

// The frame within which a steered unit finds its targets: the SpriteRenderer of its object.
class ShowRangeAttack : public engine::Component {
public:
    FIELDS(ShowRangeAttack, timeChange)

    float timeChange = 1;

    void SetInfo(float xRange, float yRange, bool changeSize);  // with changeSize it takes timeChange
    void Hide();

    void Update() override;

private:
    bool isChangeSize = false;
    float countTimeChange = 0;
    engine::Vec2 mRangeOld, mRangeNew;
};
