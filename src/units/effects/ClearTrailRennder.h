#pragma once
#include "engine/draw/components/TrailRenderer.h"

// Clears a trail when its object is shown, so that a pooled object draws no streak from where it was last.
class ClearTrailRennder : public engine::Component {
public:
    FIELDS(ClearTrailRennder, trail)

    engine::Ref<engine::TrailRenderer> trail;

    void OnEnable() override { trail->Clear(); }
};
