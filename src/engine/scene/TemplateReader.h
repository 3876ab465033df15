#pragma once
#include <vector>

#include "engine/scene/Template.h"

namespace engine {

// Reads the objects of one file: first all objects with their components, then their fields, since a
// reference may name what stands further down.
class TemplateReader {
public:
    explicit TemplateReader(JsonPlace place) : mPlace(place), mRoot(Object::CreateTemplate("")) {}

    Object* Build(const Json& json);
    // All that was built, as children of a nameless object.
    std::unique_ptr<Object> Finish();

private:
    struct Pending {
        Component* component;
        const Json* fields;
        std::string place;
    };
    // The first `inherited` children of the parent came with a template, and may be changed.
    void Build(const Json& json, Object* parent, const JsonPlace& place, size_t inherited);
    void BuildComponents(const Json& json, Object* object, const JsonPlace& place);

    JsonPlace mPlace;
    std::unique_ptr<Object> mRoot;
    std::vector<Pending> mPending;
};

}  // namespace engine
