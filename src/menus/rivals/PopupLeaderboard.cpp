#include "menus/rivals/PopupLeaderboard.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"
#include "services/cloud/CloudInfo.h"

REGISTER_COMPONENT(PopupLeaderboard)
REGISTER_COMPONENT(LeaderboardSlot)

void PopupLeaderboard::SetInfo() { ShowBoard(CloudInfo::Instance()->GetLeaderboard(), true); }

void PopupLeaderboard::ShowBoard(bool isComing, bool fromTheTop) {
    const int rows = int(CloudInfo::Instance()->Leaderboard().infos.size());
    m_LoadingIcon->SetActive(rows == 0 && isComing);
    m_InternetNotice->SetActive(rows == 0 && !isComing);
    m_ScrollView->Init(rows, fromTheTop);
    m_ScrollView->RefreshCurrents();
}

void LeaderboardSlot::UpdateContent(int index) {
    OptimizedScrollItem::UpdateContent(index);
    const CloudInfo& cloud = *CloudInfo::Instance();
    const size_t row = size_t(index);
    if (row >= cloud.Leaderboard().infos.size()) return;
    const LeaderboardInfo& info = cloud.Leaderboard().infos[row];
    m_Card->Show(info.facebookId, info.userName, info.medal, info.power);
    m_TextRank->text = "#" + std::to_string(index + 1);
    m_Mine->SetActive(index + 1 == cloud.MyRank());
    Widgets::SetShown(m_Podium, row < podiumColors.size());
    if (row < podiumColors.size()) m_Podium->color = podiumColors[row];
}
