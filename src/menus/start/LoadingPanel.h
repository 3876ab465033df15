#pragma once
#include <vector>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "menus/common/GameBasePanel.h"

// Carries the player from scene to scene behind a bar ("panels/LoadingPanel"). Any scene can hold one, as the
// last child of its canvas: it shows itself if nobody has pushed it. Only the first load counts.
class LoadingPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(LoadingPanel, GameBasePanel, mImgProcessBg, mImgProcess, mTxtVersion, listObjHint,
                     wMaxProcess)
    engine::Ref<engine::Image> mImgProcessBg, mImgProcess;
    engine::Ref<engine::Text> mTxtVersion;
    std::vector<engine::Ref<engine::Object>> listObjHint;  // one for each battle, in turn
    float wMaxProcess = 0;                                 // the width of the full bar

    void LoadScene(const std::string& scene);  // as fast as it comes
    void LoadHomeScene() { LoadScene("Home"); }
    // A battle of the mode in Config::typeMenuInGameMode. Takes two seconds at least, of a time that must not
    // stand still.
    void LoadGamePlayScreen();
    bool IsLoading() const { return mLoading; }

    void OnStart() override;

private:
    bool BeginLoad();
    void ShowNextHint();
    void ShowProgress(float progress);

    bool mLoading = false;
    float mProgress = 0;
};
