#pragma once
#include <span>

#include "engine/scene/Object.h"
#include "tools/editor/form/Choice.h"

// The names and pictures of all that the editors place: "editor/CreateMapAssetsCollection". A file may hold
// any id, so one that is not listed gives a kind without a picture.
class CreateMapAssetsCollection {
public:
    static const CreateMapAssetsCollection& instance();

    Choice GetIconUnit(int id) const { return Find(id > 999 ? iconMount : iconUnit, id); }
    Choice GetIconDoor(int id) const { return Find(iconDoor, id); }
    Choice GetIconSurface(int id) const { return Find(iconSurface, id); }
    Choice GetIconWeather(int id) const { return Find(iconWeather, id); }
    Choice GetIconSkillAdd(int id) const { return Find(iconSkillAdd, id); }
    Choice GetIconBoPhatSkillAdd(int id) const { return Find(iconBoPhatSkillAdd, id); }
    Choice GetIconBarrier1002(int look) const { return Find(iconBarrier1002, look); }
    engine::Object* GetObj1002(int look) const;  // none for an unknown one
    static std::vector<Choice> Some(const std::vector<Choice>& kinds, std::span<const int> ids);

    std::vector<Choice> iconUnit;  // the heroes and devils of "Data/Units", by their battle ids
    std::vector<Choice> iconMount, iconDoor, iconSurface, iconWeather, iconSkillAdd;
    std::vector<Choice> iconBoPhatSkillAdd;  // bo phat: emitter
    std::vector<Choice> iconBarrier1002;
    std::vector<engine::Ref<engine::Object>> objBarrier1002;  // by look, from 1
    FIELDS(CreateMapAssetsCollection, iconMount, iconDoor, iconSurface, iconWeather, iconSkillAdd,
           iconBoPhatSkillAdd, iconBarrier1002, objBarrier1002)

private:
    void AddUnits();
    static Choice Find(const std::vector<Choice>& kinds, int id);
};
