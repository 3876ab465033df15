#include "menus/start/LoadingPanel.h"

#include "engine/app/Device.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/scene/SceneLoader.h"
#include "menus/common/Widgets.h"
#include "model/ConfigGP.h"
#include "model/GameEvents.h"

using Utilities::Common::SceneLoader;

REGISTER_COMPONENT(LoadingPanel)

void LoadingPanel::OnStart() { mTxtVersion->text = "Ver: " + engine::Device::VersionName(); }

bool LoadingPanel::BeginLoad() {
    if (std::exchange(mLoading, true)) return false;
    Show();
    Widgets::SetShown(mImgProcessBg, true);
    return true;
}

void LoadingPanel::LoadScene(const std::string& scene) {
    if (BeginLoad()) SceneLoader::LoadScene(scene, false, true, {this, &LoadingPanel::ShowProgress});
}

void LoadingPanel::LoadGamePlayScreen() {
    constexpr float kSecondsToRead = 2;
    if (!BeginLoad()) return;
    ShowNextHint();
    SceneLoader::LoadScene(
        "GamePlay", false, true, {this, &LoadingPanel::ShowProgress},
        [] { Utilities::Common::EventDispatcher::Raise(BattleLoadEvent()); }, kSecondsToRead);
}

void LoadingPanel::ShowNextHint() {
    int count = int(listObjHint.size());
    if (count == 0) return;
    for (int i = 0; i < count; ++i) listObjHint[size_t(i)]->SetActive(i == ConfigGP::countHint);
    if (++ConfigGP::countHint >= count) ConfigGP::countHint = 0;
}

void LoadingPanel::ShowProgress(float progress) {
    mProgress = std::max(mProgress, progress);
    if (mImgProcess) Widgets::SetWidth(mImgProcess, wMaxProcess * mProgress);
}
