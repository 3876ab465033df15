#pragma once
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Layout.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"

struct MissionDefinition;

// The last screen before a mission: the way through the area with the bosses and bonuses ahead, and a box
// with help for the battle. The first box is free and must be opened; later ones cost a video. Nothing of
// this changes while the player is at home, so it is filled once.
class MissionDetailPanel : public GameBasePanel {
public:
    using Pool = std::vector<engine::Ref<engine::Object>>;

    FIELDS_WITH_BASE(MissionDetailPanel, GameBasePanel, txtArea1, listMission, listBoss, listBossElite,
                     listBrain, progressTransform, imgAreas, areaSprites, imgWayside, waysideSprites, btnGet,
                     btnPlay, btnPlayDisable, txtMission, bgTxtInfo, txtInfo, iconVd, modelChest,
                     imgChestDisable, handFight)
    engine::Ref<engine::Text> txtMission, txtArea1;
    std::vector<engine::Ref<engine::LayoutElement>> listMission;  // a piece of the bar for each mission won
    Pool listBoss, listBossElite, listBrain;                      // markers of bosses, big bosses and bonuses
    engine::Ref<engine::Object> progressTransform;                // the bar, in a row with the areas
    std::vector<engine::Ref<engine::Image>> imgAreas;             // three areas that follow each other
    engine::Ref<engine::Image> imgWayside;                        // behind the box
    std::vector<std::string> waysideSprites;                      // of all areas; only one is ever needed
    std::vector<engine::SpriteRef> areaSprites;                   // of all areas
    engine::Ref<Utilities::Components::JustButton> btnGet, btnPlay, btnPlayDisable;
    engine::Ref<engine::Text> txtInfo;
    engine::Ref<engine::Object> bgTxtInfo, iconVd, imgChestDisable, handFight;
    engine::Ref<engine::SkeletonGraphic> modelChest;

    bool initialized = false;

    void Init() override;
    void InitProcessStage();
    void OnStart() override;
    void OnEnable() override { ShowVideoIcon(); }  // the player may have bought free videos meanwhile

private:
    void ShowAreas(int area);
    Pool* MarkersFor(const MissionDefinition& mission);
    void ShowBox(bool closed, const std::string& caption);
    void ShowVideoIcon();
    void ShowPlayButton(bool usable);

    void BtnGet_Pressed();
    void OpenBoxActive();
    void BtnPlay_Pressed();
};
