#include "menus/home/MainPanel.h"

#include "engine/app/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "framework/debug/DevSetting.h"
#include "menus/common/messages/SystemPanel.h"
#include "menus/home/AllPanels.h"
#include "menus/start/GameInitializer.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/Services.h"

namespace CoreGameBase::UI {

REGISTER_COMPONENT(MainPanel)

MainPanel* MainPanel::instance() {
    static engine::Ref<MainPanel> instance;
    if (!instance) instance = engine::World::FindComponent<MainPanel>();
    return instance;
}

void MainPanel::OnStart() {
    if (GameInitializer* start = GameInitializer::Instance()) start->SendLoadingTime();
    mBtnBackLayer->click.Add({this, &MainPanel::BtnBackLayer_Pressed});
}

void MainPanel::OnEnable() { StartRoutine(BackUpWhenDue()); }

void MainPanel::Init() {
    GameData::Instance()->UnitsGroup()->CheckAddUnlockMapUnitBasic();
    Utilities::Common::EventDispatcher::AddListener<RewardClaimedEvent>({this, &MainPanel::OnRewardClaimed});
    InitPanels();
    mInitialized = true;
}

void MainPanel::InitPanels() {
    std::vector<GameBasePanel*> panels;
    for (const auto& child : GetObject()->Children())
        if (auto* panel = child->GetComponent<GameBasePanel>()) panels.push_back(panel);
    for (GameBasePanel* panel : panels) {
        panel->GetObject()->SetActive(false);
        panel->Init();
    }
    ShowMainMenuPanel();
}

bool MainPanel::IsBusy() const {
    return std::ranges::any_of(panelStack, [](const auto& panel) { return panel && !panel->CanPop(); });
}

void MainPanel::OnRewardClaimed(const RewardClaimedEvent& event) {
    ShowRewardsPopup(event.reward);
    MainMenuPanel()->CheckEditTeamBuzz();
}

// ---- going back

void MainPanel::Update() {
    // A panel that is leaving is no longer on top, though it tells so only when it has left.
    if (std::exchange(mVeiled, TopPanel()) != TopPanel()) PlaceBackLayer();
    constexpr float kSecondsToFade = 0.15f;
    FadeVeil(engine::Time::UnscaledDelta() / kSecondsToFade);
    if (!engine::Input::WasKeyPressed(engine::Key::Escape) || Services::IsShowingDialog()) return;
    // What the program itself says lies above all panels.
    PanelController* top = TopPanel();
    if (SystemPanel* system = SystemPanel::Instance(); system && system->TopPanel())
        system->TopPanel()->Back();
    else if (top && top == OpenChestPanel() && top->btnBack->IsRunning())
        top->btnBack->click();  // a tap beside the box must not lose it, but the key is meant
    else
        BtnBackLayer_Pressed();
}

// These want an answer, or are in the middle of something.
bool MainPanel::IgnoresBack(const PanelController* top) const {
    if (top == SpinningWheelPanel()) return !top->btnBack->GetObject()->ActiveInHierarchy();
    return top == LoadingPanel() || top == OpenChestPanel() || top == RescueHeroPanel() ||
           top == UICloudOrLocal();
}

void MainPanel::BtnBackLayer_Pressed() {
    PanelController* top = TopPanel();
    if (!top || top == MainMenuPanel())
        ShowQuitPopup();
    else if (top == UpgradeHeroPanel())
        top->btnBack->click();  // a tutorial listens there
    else if (!IgnoresBack(top))
        top->Back();
}

void MainPanel::PlaceBackLayer() {
    PanelController* top = TopPanel();
    engine::Object* layer = mBtnBackLayer->GetObject();
    layer->SetActive(top && top != MainMenuPanel());
    if (!layer->ActiveSelf()) return;
    for (engine::Object* below : {mVeil->GetObject(), layer}) {
        below->SetSiblingIndex(0);
        below->SetSiblingIndex(top->GetObject()->SiblingIndex() - 1);
    }
}

// Panels come and go from one frame to the next; without this the whole screen would flash.
void MainPanel::FadeVeil(float way) {
    const bool isNeeded = mBtnBackLayer->GetObject()->ActiveSelf();
    mVeil->opacity = std::clamp(mVeil->opacity + (isNeeded ? way : -way), 0.f, 1.f);
    mVeil->GetObject()->SetActive(mVeil->opacity > 0);
}

void MainPanel::OnAnyChildShow(PanelController* panel) {
    GameBasePanel::OnAnyChildShow(panel);
    PlaceBackLayer();
    onAnyChildShow(dynamic_cast<GameBasePanel*>(TopPanel()));
}

void MainPanel::OnAnyChildHide(PanelController* panel) {
    GameBasePanel::OnAnyChildHide(panel);
    PlaceBackLayer();
    mUIWidgets->HideMessage();  // its button may have gone with the panel
    onAnyChildHide(dynamic_cast<GameBasePanel*>(panel));
}

// ---- rating

bool MainPanel::CanBeRated() const { return reviewFlow || !DevSetting::Instance().profile.storePage.empty(); }

void MainPanel::ShowRatePanelIfAvailable() {
    GameConfigGroup* settings = GameData::Instance()->GameConfigGroup();
    if (settings->Rated() || RatePanel::isShowed) return;
    PushPanelToTop(mRatePanel)->SetInfo();
    settings->AddCountShowRate();
}

void MainPanel::ShowRateGoogle() {
    if (std::exchange(isShowRate, true)) return;
    if (!reviewFlow) return ShowRateLink();
    reviewFlow({this, [this](bool shown) { shown ? EndRating() : ShowRateLink(); }});
}

void MainPanel::ShowRateLink() {
    const std::string& page = DevSetting::Instance().profile.storePage;
    if (!page.empty()) engine::Device::OpenUrl(page);
    EndRating();
}

void MainPanel::EndRating() {
    GameData::Instance()->GameConfigGroup()->Rate();
    isShowRate = false;
    if (RatePanel* panel = GetCachedPanel(mRatePanel); panel && panel == TopPanel()) panel->Back();
}

// ---- backup

engine::Routine MainPanel::BackUpWhenDue() {
    while (true) {
        co_await engine::Seconds(5);
        GameInitializer* start = GameInitializer::Instance();
        if (!start || mBackingUp || !GameData::Instance()->WaitingForAutoBackup()) continue;
        mBackingUp = true;
        start->BackupGameData({this, [this](bool) {
                                   mBackingUp = false;
                                   GameData::Instance()->WaitForAutoBackup(false);
                               }});
    }
}

}  // namespace CoreGameBase::UI
