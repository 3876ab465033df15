#include "menus/start/HomeScene.h"

#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "menus/heroes/UpgradeHeroPanel.h"
#include "menus/home/MainPanel.h"
#include "menus/start/GameInitializer.h"
#include "menus/tutorials/TutorialsManager.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/art/AssetsCollection.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"

using CoreGameBase::UI::MainPanel;
using engine::Object;
using engine::Preload;

REGISTER_COMPONENT(HomeScene)

// Camera and canvas are both 19.2 units wide.
static float PixelsOfAUnit() { return engine::Screen::Size().x / 19.2f; }

template <class Widget>
static Widget& AddUnseen(Object* shelf, float size) {
    Object* object = Object::Create("picture", shelf);
    object->AddComponent<engine::RectTransform>()->sizeDelta = {size, size};
    return *object->AddComponent<Widget>();
}

// What the panels learn only when they open, as large as the largest of them shows it. It is never shown
// here.
static void AddPicturesOfTheSave(MainPanel& main) {
    constexpr float kIcon = 120, kGift = 208;
    Object* shelf = Object::Create("picturesAhead", main.GetObject());
    shelf->SetActive(false);
    auto addIcon = [&](engine::SpriteRef sprite, float size) {
        auto& icon = AddUnseen<engine::Image>(shelf, size);
        icon.sprite = std::move(sprite);
        icon.keepsAspect = true;
    };
    for (UnitData* unit : GameData::Instance()->UnitsGroup()->GetUnitsUnlocked()) {
        auto& hero = static_cast<CharacterData&>(*unit);
        auto& figure = AddUnseen<engine::SkeletonGraphic>(shelf, 0);
        figure.skeleton = hero.GetSkeletonData();
        figure.skin = hero.GetSkillName();
        figure.heightScale = main.UpgradeHeroPanel()->model->heightScale;
        addIcon(hero.GetIcon(), kIcon);
    }
    const AssetsCollection& art = AssetsCollection::instance();
    for (const auto* icons : {&art.unitPerkSprites, &art.rankSprites})
        for (const auto& icon : *icons) addIcon(icon, kIcon);
    for (const auto* icons : {&art.commonSprites, &art.powerUpItemSprites})
        for (const auto& icon : *icons) addIcon(icon, kGift);
}

Object* HomeScene::Land() const {
    auto area = size_t(GameData::Instance()->MissionsGroup()->GetCurrentMission().area - 1);
    return engine::Template::Get(lands.at(area % lands.size()));
}

void HomeScene::OnLoading() {
    if (!GameData::Instance()) return;  // the game begins with this scene
    Preload::MakeRoom();
    Preload::Pictures(Land(), PixelsOfAUnit());
}

void HomeScene::OnStart() {
    Config::gpTestStage = Config::gpTestWorld = false;  // battles from here on are the game's own
    GameInitializer::Instance()->Init();                // does nothing unless the game began with this scene
    Land()->Copy(nullptr, "land");
    MainPanel& main = *MainPanel::instance();
    main.Init();
    TutorialsManager::Instance()->Init();
    TutorialsManager::Instance()->Ready();

    if (!Preload::IsWanted()) return;
    constexpr float kSwell = 1.03f;  // of a popup that springs up
    AddPicturesOfTheSave(main);
    Preload::Pictures(main.GetObject(), PixelsOfAUnit() * kSwell);
}
