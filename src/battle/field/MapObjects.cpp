#include "battle/field/MapObjects.h"

#include "engine/scene/RegisterComponent.h"
#include "model/Config.h"

static void StandOnField(engine::Object& object, engine::Vec2 place) {
    object.SetPosition({place, place.y + Config::tamZ});
}

void ObjBgMap::OnCreate() { tap->tapped.Add({this, &ObjBgMap::TouchObj}); }

void ObjBgMap::SetInfo(const ObjMap& data, engine::SpriteRef picture) {
    constexpr int kHoldsReward = 1;
    objData = data;
    spriteR->sprite = std::move(picture);
    StandOnField(*GetObject(), data.pos);
    SetReward(data.type == kHoldsReward);
}

void ObjBgMap::TouchObj() {
    animator->SetTrigger("isTouch");
    SetReward(false);
}

void ObjBgMap::SetReward(bool hasReward) {
    tap->SetEnabled(hasReward);
    animator->SetBool("hasReward", hasReward);
}

void BaseObjMap::OnStart() { StandOnField(*GetObject(), GetObject()->Position()); }

void BaseObjMap::SetInfo(engine::SpriteRef picture, float x, float y, engine::Object* parent) {
    sprite->sprite = std::move(picture);
    GetObject()->SetParent(parent);
    GetObject()->SetLocalPosition({x, y, GetObject()->LocalPosition().z});
}

REGISTER_COMPONENT(ObjBgMap)
REGISTER_COMPONENT(BaseObjMap)
