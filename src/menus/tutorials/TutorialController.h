#pragma once
#include <functional>

#include "engine/time/Routine.h"
#include "engine/ui/controls/Button.h"
#include "menus/common/GameBasePanel.h"

namespace CoreGameBase::UI {
class MainPanel;
}
class TutorialsManager;

// One lesson of the menus: a routine that points at one button after another.
//
// The mask is laid anew in every frame, and only while the button's panel is on top. Whatever comes between,
// a gift, a message or the question whether to quit, can therefore be answered, and the lesson goes on after
// it.
class TutorialController : public engine::Referable {
public:
    TutorialController(TutorialsManager& manager, int id, bool isToolTips = false)
        : id(id), isToolTips(isToolTips), mManager(manager) {}

    const int id;           // as in TutorialsGroup
    const bool isToolTips;  // runs beside others instead of waiting for its turn
    bool ended = false;

    virtual void Start();
    virtual void End(bool finished);  // an unfinished one comes again at the next visit
    virtual engine::Routine IEProcess() = 0;
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void OnAnyChildHide(GameBasePanel*) {}
    virtual void OnAnyChildShow(GameBasePanel*) {}

protected:
    using Panel = engine::Ref<GameBasePanel>;
    using Button = engine::Ref<engine::Button>;

    static CoreGameBase::UI::MainPanel& MainPanel();
    // Whether there is dusk round the button; the hand points at it all the same.
    virtual bool IsDusky() const { return true; }
    void Lock(GameBasePanel* panel);  // until Release or the end
    void Release();                   // takes the mask off too
    engine::Routine PointAt(Panel panel, Button button, std::function<bool()> isDone,
                            bool handFlipped = false);
    // Also ends when the button is gone or switched off, since nobody could press it then.
    engine::Routine AskForPress(Panel panel, Button button, bool handFlipped = false);
    engine::Routine WaitForPress(std::vector<Button> buttons);  // of any of them, without the mask

private:
    void OnBtn_Pressed() { mPressedBtn = true; }

    TutorialsManager& mManager;
    Panel mLockedPanel;
    bool mPressedBtn = false;
};

// Take the hero who waits at the rescue panel.
class TutorialClaimUnit : public TutorialController {
public:
    explicit TutorialClaimUnit(TutorialsManager& manager);
    engine::Routine IEProcess() override;

protected:
    bool IsDusky() const override { return false; }  // it would lie over the new hero
};

// Open the box before a mission, and play. The battle finishes this one.
class TutorialPreUnit : public TutorialController {
public:
    explicit TutorialPreUnit(TutorialsManager& manager);
    engine::Routine IEProcess() override;
};

// Upgrade the first hero twice, and go on to fight.
class TutorialUpgradeUnit : public TutorialController {
public:
    explicit TutorialUpgradeUnit(TutorialsManager& manager);
    engine::Routine IEProcess() override;

private:
    engine::Routine UpgradeFirstHero();
};

// Spin the wheel.
class TutorialWheel : public TutorialController {
public:
    explicit TutorialWheel(TutorialsManager& manager);
    engine::Routine IEProcess() override;
};
