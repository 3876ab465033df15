#include "menus/missions/MissionDetailPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "services/cloud/CloudInfo.h"

using Utilities::Common::ComponentExtension;
using Widgets::SetShown;

REGISTER_COMPONENT(MissionDetailPanel)

static constexpr const char* kBoxLocked = "Available at LEVEL 4";

static MissionsGroup& Missions() { return *GameData::Instance()->MissionsGroup(); }
static bool IsBoxFree() { return Missions().CountRequestWinStreak() == 0; }

void MissionDetailPanel::Init() {
    txtMission->text = "LEVEL " + std::to_string(Missions().CountMissionWin() + 1);
    bool unlocked = LogicAPI::CanShowPreUnit();
    bool closed = unlocked && !GameData::Instance()->GameConfigGroup()->OpenedStartBattleBox();
    ShowBox(closed, !unlocked ? kBoxLocked : closed && !IsBoxFree() ? "Tap to open" : "");
    ShowPlayButton(!(closed && IsBoxFree()));
    InitProcessStage();
    initialized = true;
}

void MissionDetailPanel::OnStart() {
    btnGet->click.Add({this, &MissionDetailPanel::BtnGet_Pressed});
    btnPlay->click.Add({this, &MissionDetailPanel::BtnPlay_Pressed});
    btnGet->SetInactiveStateAction({this, [this] {
                                        Widgets::Refuse(btnGet, LogicAPI::CanShowPreUnit()
                                                                    ? "A new box comes after this battle"
                                                                    : kBoxLocked);
                                    }});
    btnPlayDisable->click.Add({this, [this] { Widgets::Refuse(btnPlayDisable, "Open the free box first"); }});
    int wins = Missions().CountMissionWin();
    SetShown(handFight, wins == 1 || wins == 2);
}

// ---- the way through the area

void MissionDetailPanel::InitProcessStage() {
    constexpr float kWidth = 600, kGap = 3;
    const AreaDefinition& area = *Missions().GetCurrentArea();
    txtArea1->text = area.name;
    imgWayside->sprite = engine::Sprite::Load(waysideSprites[size_t(area.id - 1) % waysideSprites.size()]);
    ShowAreas(area.id);
    ComponentExtension::Free(listMission);
    for (const Pool* markers : {&listBoss, &listBossElite, &listBrain}) ComponentExtension::Free(*markers);

    std::vector<const MissionDefinition*> missions = Missions().GetListMissionInCurrentArea();
    auto steps = float(missions.size() - 1);
    for (size_t i = 0; i < missions.size(); ++i) {
        if (missions[i]->id < Missions().CurrentMissionId()) {
            auto* piece = ComponentExtension::Obtain(listMission, listMission[0]->GetObject()->Parent());
            piece->preferred.x = (kWidth - kGap * steps) / (steps + 1);
            SetShown(piece, true);
        } else if (Pool* markers = MarkersFor(*missions[i])) {
            engine::Object* marker = ComponentExtension::Obtain(*markers, markers->front()->Parent());
            float share = steps > 0 ? (float(i) - 0.2f) / steps : 0.5f;
            marker->SetLocalPosition({(share - 0.5f) * kWidth, -8});
            marker->SetActive(true);
        }
    }
}

// Areas come in threes. The bar leads from the present one to the next; in the third it leads to that itself.
void MissionDetailPanel::ShowAreas(int area) {
    int third = (area - 1) % 3, first = area - 1 - third;
    for (int i = 0; i < 3; ++i) {
        engine::Image* picture = imgAreas.at(size_t(i));
        picture->sprite = areaSprites[size_t(first + i) % areaSprites.size()];
        SetShown(picture, i == third || i == third + 1);
    }
    progressTransform->SetSiblingIndex(third == 1 ? 2 : 1);
}

MissionDetailPanel::Pool* MissionDetailPanel::MarkersFor(const MissionDefinition& mission) {
    if (mission.hasBoss) return mission.bigBoss ? &listBossElite : &listBoss;
    return mission.hasBonus ? &listBrain : nullptr;
}

// ---- the box

void MissionDetailPanel::ShowBox(bool closed, const std::string& caption) {
    btnGet->SetEnable(closed);
    SetShown(modelChest, closed);
    SetShown(imgChestDisable, !closed);
    txtInfo->text = caption;
    SetShown(txtInfo, !caption.empty());
    SetShown(bgTxtInfo, closed && !caption.empty());
    ShowVideoIcon();
}

void MissionDetailPanel::ShowVideoIcon() {
    SetShown(iconVd, modelChest->GetObject()->ActiveSelf() && !IsBoxFree() &&
                         !GameData::Instance()->GameConfigGroup()->FreeVideoAds());
}

void MissionDetailPanel::ShowPlayButton(bool usable) {
    SetShown(btnPlay, usable);
    SetShown(btnPlayDisable, !usable);
}

void MissionDetailPanel::BtnGet_Pressed() {
    if (IsBoxFree()) return OpenBoxActive();
    VideoOffer{"preboost", Constants::EVENT_PREBOOST_REWARDED}.Watch(
        btnGet, {this, &MissionDetailPanel::OpenBoxActive});
}

// Until the battle has finished the box's tutorial, the next visit brings another one.
void MissionDetailPanel::OpenBoxActive() {
    GameData& game = *GameData::Instance();
    if (game.TutorialsGroup()->IsFinished(TutorialsGroup::PRE_UNIT))
        game.GameConfigGroup()->SetOpenedStartBattleBox(true);
    Missions().ClaimRandomWinStreak();
    CloudInfo::Instance()->SaveUserDataToCloud();
    game.SaveGame();
    ShowBox(false, "");
    ShowPlayButton(true);
}

void MissionDetailPanel::BtnPlay_Pressed() {
    Config::typeMenuInGameMode = Config::TYPE_MODE_DESTROY_BARRIER;
    CoreGameBase::UI::MainPanel::instance()->LoadGamePlayScreen();
}
