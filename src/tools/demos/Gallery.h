#pragma once
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/TextButtons.h"
#include "framework/ui/layout/HorizontalAlignment.h"
#include "framework/ui/layout/OptimizedVerticalScrollView.h"
#include "framework/ui/messages/MessagesManager.h"
#include "framework/ui/panels/PanelController.h"
#include "framework/ui/screen/HoledLayerMask.h"

// The gallery of widgets (scene Gallery): all that screens are made of, to be looked at and tried with a
// finger.
namespace Utilities::Demo {

// A popup that pops up. What it holds is filled before it is seen.
class GalleryPanel : public Components::PanelController {
public:
    FIELDS_WITH_BASE(GalleryPanel, PanelController, frame, btnDone, btnInner, inner, btnAnswer, list, rewards)
    engine::Ref<engine::Object> frame;
    engine::Ref<engine::Button> btnDone;   // another way back
    engine::Ref<engine::Button> btnInner;  // opens a panel on this one
    engine::Ref<GalleryPanel> inner;
    engine::Ref<engine::Button> btnAnswer;  // the panel waits for this button, and for no other way out
    engine::Ref<Components::OptimizedVerticalScrollView> list;
    engine::Ref<Components::HorizontalAlignmentUI> rewards;

    void Init() override;

protected:
    void BeforeShowing() override;
    void AfterShowing() override;
    engine::Routine IE_ShowFX() override;
    engine::Routine IE_HideFX() override;

private:
    void ShowInner() { PushPanelToTop(inner); }
    void Answer();
};

// The root of its panels.
class Gallery : public Components::PanelController {
public:
    FIELDS_WITH_BASE(Gallery, PanelController, btnSettings, settings, btnList, list, btnRewards, rewards,
                     btnTeach, btnTell, btnLocked, mask, messages)
    engine::Ref<engine::Button> btnSettings, btnList, btnRewards;
    engine::Ref<GalleryPanel> settings, list, rewards;
    engine::Ref<engine::Button> btnTeach, btnTell;
    engine::Ref<Components::JustButton> btnLocked;
    engine::Ref<Components::HoledLayerMask> mask;
    engine::Ref<Components::MessagesManager> messages;

    void OnStart() override;
    void Update() override;

private:
    void ShowSettings();
    void ShowList() { PushPanelToTop(list); }
    void ShowRewards() { PushPanelToTop(rewards); }
    void Teach();
    void Tell();
    void TellWhyLocked();
};

// A row that tells its number.
class OptimizedScrollItemTest : public Components::OptimizedScrollItem {
public:
    FIELDS_WITH_BASE(OptimizedScrollItemTest, OptimizedScrollItem, mTxtIndex)
    void UpdateContent(int pIndex) override;

private:
    engine::Ref<engine::Text> mTxtIndex;
};

}  // namespace Utilities::Demo
