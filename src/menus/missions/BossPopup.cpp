#include "menus/missions/BossPopup.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/UserData.h"

using Utilities::Common::Format;

REGISTER_COMPONENT(BossPopup)

static int NextBoss() { return GameData::Instance()->GameConfigGroup()->PlayingBoss(); }

void BossPopup::SetInfo() {
    int boss = NextBoss(), winsNeeded = LogicAPI::LevelUnlocedkBoss(boss) - 1;
    bool allBeaten = boss > GlobalConfig::MAX_BOSS;
    bool open = !allBeaten && GameData::Instance()->MissionsGroup()->CountMissionWin() >= winsNeeded;
    Widgets::SetShown(mBtnPlay, open);
    Widgets::SetShown(m_TextUnlock, !open);
    m_TextUnlock->text = allBeaten
                             ? "More BIG BOSSES are coming soon!"
                             : Format("Complete <color=\"green\">LEVEL {0}</color> to unlock!", winsNeeded);
    for (size_t i = 0; i < m_AimBosses.size(); ++i)
        m_AimBosses[i]->SetActive(int(i) + 1 == std::min(boss, GlobalConfig::MAX_BOSS));
}

void BossPopup::OnBtnPlay_Pressed() {
    Config::typeMenuInGameMode = Config::TYPE_MODE_BOSS;
    CoreGameBase::UI::MainPanel::instance()->LoadGamePlayScreen();
    Config::LogEvent(Format("play_boss_{0}", NextBoss()));
}
