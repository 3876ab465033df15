#include "engine/scene/Template.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/data/Resources.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/TemplateReader.h"

namespace engine {
namespace {

std::map<std::string, std::unique_ptr<Object>>& Templates() {
    static auto* templates = new std::map<std::string, std::unique_ptr<Object>>;
    return *templates;
}

constexpr std::string_view kObjectMembers[] = {
    "name", "from", "active", "layer", "tag", "position", "angle", "scale", "rect", "components", "children"};

}  // namespace

Object* Template::Get(const std::string& path) {
    auto& templates = Templates();
    if (auto found = templates.find(path); found != templates.end()) return found->second.get();
    // Noted before it is read: templates that hold each other end here instead of turning in a circle.
    templates[path] = nullptr;
    if (auto text = Resources::Text(path)) {
        JsonPlace place{path};
        if (Json json = ParseJson(*text, place); !json.is_null()) templates[path] = Read(json, place);
    } else {
        Log::Error("There is no template " + path);
    }
    return templates[path].get();
}

std::unique_ptr<Object> Template::Read(const Json& json, const JsonPlace& place) {
    TemplateReader reader(place);
    Object* built = reader.Build(json);
    std::unique_ptr<Object> all = reader.Finish();
    return built ? built->CopyTemplate(built->Name()) : nullptr;
}

Object* Template::Resolve(const std::string& reference, const JsonPlace& place) {
    if (reference.empty()) return nullptr;
    bool isTemplate = reference[0] == '@';
    auto* scope = dynamic_cast<const Object*>(place.scope);
    Object* found = isTemplate ? Get(reference.substr(1)) : scope ? scope->Find(reference) : nullptr;
    if (!found)
        Log::Error(place.Text() + (isTemplate ? ": no template \"" : ": no object \"") + reference + '"');
    return found;
}

void Template::Clear() { Templates().clear(); }

// ---- one file

Object* TemplateReader::Build(const Json& json) {
    size_t before = mRoot->Children().size();
    Build(json, mRoot.get(), mPlace, 0);
    return mRoot->Children().size() > before ? mRoot->Children().back().get() : nullptr;
}

void TemplateReader::Build(const Json& json, Object* parent, const JsonPlace& place, size_t inherited) {
    if (!json.is_object()) return place.Expected("an object");
    for (const auto& [member, value] : json.items())
        if (std::ranges::find(kObjectMembers, member) == std::end(kObjectMembers))
            Log::Error(place.Text() + ": an object has no member \"" + member + "\"");

    std::string name, from;
    if (json.contains("name")) ReadJson(json["name"], name, place.Member("name"));
    if (json.contains("from")) ReadJson(json["from"], from, place.Member("from"));

    Object* object = nullptr;
    for (const auto& child : parent->Children().first(inherited))
        if (child->Name() == name) object = child.get();
    if (!object) {
        const Object* original = from.empty() ? nullptr : Template::Get(from);
        if (!from.empty() && !original)
            return Log::Error(place.Member(name).Text() + ": no template \"" + from + '"');
        object =
            parent->AddTemplateChild(original ? original->CopyTemplate(name) : Object::CreateTemplate(name));
    }

    auto read = [&](const char* member, auto& value) {
        if (json.contains(member)) ReadJson(json[member], value, place.Member(member));
    };
    if (json.contains("rect")) {
        auto* rect = object->Rect() ? object->Rect() : object->AddComponent<RectTransform>();
        ReadFields(json["rect"], *rect, place.Member("rect"));
    }
    bool active = object->ActiveSelf();
    Vec3 position = object->LocalPosition();
    float angle = object->LocalAngle();
    Vec2 scale = object->LocalScale();
    read("active", active);
    int layer = object->layer;
    read("layer", layer);
    if (layer >= 0 && layer < 32)
        object->layer = layer;
    else
        place.Member("layer").Expected("a layer from 0 to 31");
    read("tag", object->tag);
    read("angle", angle);
    read("scale", scale);
    if (json.contains("position")) {
        read("position", position);
        // A widget's place counts from its anchors.
        if (object->Rect())
            object->Rect()->anchoredPosition = position;
        else
            object->SetLocalPosition(position);
    }
    object->SetActive(active);
    object->SetLocalAngle(angle);
    object->SetLocalScale(scale);

    if (json.contains("components"))
        BuildComponents(json["components"], object, place.Member(object->Name()));
    if (json.contains("children")) {
        JsonPlace inside = place.Member(object->Name());
        if (!json["children"].is_array()) return inside.Member("children").Expected("a list");
        size_t count = object->Children().size();
        for (const Json& child : json["children"]) Build(child, object, inside, count);
    }
}

void TemplateReader::BuildComponents(const Json& json, Object* object, const JsonPlace& place) {
    if (!json.is_array()) return place.Member("components").Expected("a list");
    size_t inherited = object->Components().size();
    for (const Json& fields : json) {
        std::string typeName;
        if (fields.is_object() && fields.contains("type")) ReadJson(fields["type"], typeName, place);
        const ComponentType* type = ComponentType::Find(typeName);
        if (!type) {
            Log::Error(place.Text() + ": there is no component \"" + typeName + "\"");
            continue;
        }
        for (const auto& [member, value] : fields.items())
            if (member != "type" && !type->hasField(member))
                Log::Error(place.Text() + ": " + typeName + " has no field \"" + member + "\"");
        Component* component = nullptr;
        for (const auto& present : object->Components().first(inherited))
            if (present->Type().name == typeName) component = present.get();
        if (!component) component = object->AddComponent(*type);
        mPending.push_back({component, &fields, place.Text() + ": " + typeName});
    }
}

std::unique_ptr<Object> TemplateReader::Finish() {
    for (const Pending& pending : mPending) {
        pending.component->Type().read(*pending.fields, *pending.component,
                                       JsonPlace{pending.place, -1, nullptr, mRoot.get()});
    }
    mPending.clear();
    return std::move(mRoot);
}

}  // namespace engine
