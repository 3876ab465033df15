#pragma once
#include "battle/field/FieldTap.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/frames/FrameAnimator.h"
#include "model/design/stage/InfoWorldStage.h"

// A decoration that an author has placed on a map. One that holds a reward answers a single tap.
class ObjBgMap : public engine::Component {
public:
    FIELDS(ObjBgMap, spriteR, animator, tap)
    engine::Ref<engine::SpriteRenderer> spriteR;
    engine::Ref<engine::FrameAnimator> animator;
    engine::Ref<FieldTap> tap;
    ObjMap objData;

    void SetInfo(const ObjMap& data, engine::SpriteRef picture);
    void TouchObj();
    void OnCreate() override;

private:
    void SetReward(bool hasReward);
};

// A picture that stands on the field, in front of the units behind it.
class BaseObjMap : public engine::Component {
public:
    FIELDS(BaseObjMap, sprite)
    engine::Ref<engine::SpriteRenderer> sprite;

    void SetInfo(engine::SpriteRef picture, float x, float y, engine::Object* parent);
    void OnStart() override;
};
