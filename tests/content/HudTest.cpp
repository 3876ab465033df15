#include <filesystem>

#include "content/Content.h"
#include "engine/data/Resources.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/Template.h"
#include "model/IDs.h"
#include "model/design/unit/ManagerInfoUnit.h"

// Also those that no battle shows yet. Whatever one of them names wrongly is logged.
TEST_F(Content, HudTemplates) {
    for (const char* folder : {"hud", "hud/field", "hud/parts", "hud/popups", "TutorialGP"})
        for (const auto& file : std::filesystem::directory_iterator(engine::Resources::Root() / folder)) {
            std::filesystem::path name = file.path().stem();
            if (!file.is_regular_file() || name.has_extension()) continue;
            const engine::Object* original = engine::Template::Get(folder + ("/" + name.string()));
            if (!original) continue;
            auto copy = original->CopyTemplate("copy");
            for (auto* animator : copy->GetComponentsInChildren<engine::FrameAnimator>(true))
                animator->OnCreate();
        }
}

// Its lip goes on along the box's lower edge. At a side that would be cut off: tooltip-tip-side is for there.
TEST_F(Content, TipsWithALipPointDown) {
    for (const char* folder : {"TutorialGP", "hud", "panels", "ui"})
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(engine::Resources::Root() / folder)) {
            if (file.path().extension() != ".json") continue;
            auto name = file.path().lexically_relative(engine::Resources::Root()).replace_extension();
            for (const Row& part : File(name.string()).Object().RowsAnywhere("children"))
                for (const Row& component : part.Rows("components"))
                    if (component.Text("sprite") == "screens/tooltip-tip") part.Is("angle", 0);
        }
}

// The menus read an item's table, and the battle its design.
TEST_F(Content, ItemsCostAndHitAsTheMenusSay) {
    auto* designs = engine::Object::Create("designs")->AddComponent<ManagerInfoUnit>();
    for (const Row& item : File("Data/VehicleSkills").Rows()) {
        if (!item.json->value("visible", false)) continue;
        InfoUnit design = designs->GetInfoUnit(item["oldId"], true).basedata;
        item.Is("oldId", design.id);
        item.Is("rageRequired", design.rageCost);
        for (const Row& attribute : item.Rows("Attributes"))
            if (attribute["id"] == IDs::ATT_DMG_AOE) attribute.Is("value", design.atkRangeBase);
    }
}
