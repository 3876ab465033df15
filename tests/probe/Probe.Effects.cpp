#include "probe/Probe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/effects/items/AnimUnitSkillBasic.h"
#include "units/ground/BaseArea.h"

namespace {

constexpr int kFramesOfStrip = 7;
constexpr engine::Vec2 kCellOfStrip{3.5f, 3.2f};
constexpr float kPixelsOfUnit = 1080.f / 14;  // as in a battle

void AddBystander(const char* name, engine::Vec2 place, float facing) {
    engine::Object* object = engine::Object::Create(name);
    object->SetLocalPosition({place, 5});
    object->SetLocalScale({facing, 1});
    auto* figure = object->AddComponent<engine::SkeletonRenderer>();
    figure->skeleton = engine::SkeletonData::Load(std::string("characters/") + name);
    figure->heightScale = 1.43f / 360;
    figure->Initialize();
}

// No battle steps the effect here, so its figures move by themselves.
void StartEffect(const engine::Object& original, engine::Vec2 place) {
    engine::Object* effect = original.Copy(nullptr, original.Name());
    effect->SetLocalPosition(place);
    effect->SetActive(true);
    if (auto* area = effect->GetComponent<BaseArea>()) area->countTimeHide = 10;
    auto* item = effect->GetComponent<AnimUnitSkillBasic>();
    std::string animation = item ? item->animActive : "play";
    for (auto* figure : effect->GetComponentsInChildren<engine::SkeletonRenderer>()) {
        figure->advancesItself = true;
        if (auto* shown = figure->skeleton->FindAnimation(animation))
            figure->Player().Set(0, animation, shown->loops).mix = 0;
    }
}

}  // namespace

bool Probe::ShowEffects(float seconds, const std::vector<std::string>& paths) {
    using namespace engine;
    for (const std::string& path : paths)
        if (!Template::Get("effects/" + path)) return false;
    World::UnloadScene("Effects");
    Wait(0);
    World::CreateScene("Effects");
    Vec2 size = kCellOfStrip * Vec2{kFramesOfStrip, float(paths.size())};
    Screen::Resize({std::round(size.x * kPixelsOfUnit), std::round(size.y * kPixelsOfUnit)});
    auto* camera = Object::Create("Camera")->AddComponent<Camera>();
    camera->size = size.y / 2;
    camera->background = {0.86f, 0.78f, 0.6f, 1};
    // The last frame is the oldest copy.
    for (int frame = kFramesOfStrip; frame-- > 0;) {
        for (size_t row = 0; row < paths.size(); ++row) {
            Vec2 place =
                Vec2{-size.x, size.y} / 2 + kCellOfStrip * Vec2{float(frame) + 0.5f, -0.7f - float(row)};
            AddBystander("guard", place - Vec2{1.1f, 0}, 1);
            AddBystander("devil", place + Vec2{0.6f, 0}, -1);
            StartEffect(*Template::Get("effects/" + paths[row]), place);
        }
        Wait(seconds / kFramesOfStrip);
    }
    return !paths.empty();
}
