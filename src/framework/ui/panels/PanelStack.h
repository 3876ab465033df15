#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Object.h"

namespace Utilities::Components {

class PanelController;

// An ordered stack of panels below its object, the newest on top. Every panel is a stack as well, so that
// panels nest; what happens in a stack is reported up to the root.
//
// Whoever shows a panel keeps a reference to it, a template at first, and pushes that reference: the live
// panel is made from the template at the first push and stays in the reference. A panel that is used once is
// made anew at every push, and the reference stays with the template; GetCachedPanel gives the live one.
class PanelStack : public engine::Component {
public:
    FIELDS(PanelStack)

    PanelController* TopPanel() const;
    int StackCount() const;
    int Index() const;       // place in the parent's stack from the top; the parent's count when not there
    int PanelOrder() const;  // the same from the bottom, which is 1
    PanelStack* GetRootPanel();
    PanelStack* GetHighestPanel();
    template <class T>
    T* GetCachedPanel(engine::Ref<T> pPanel) const;

    // Shows the panel in place of the top one, which stays in the stack, hidden, if it is kept. A locked top
    // stays where it is, and the panel covers it. With sameTimePopAndPush the new one comes while the old one
    // goes, else afterwards.
    template <class T>
    T* PushPanel(engine::Ref<T>& pPanel, bool keepCurrentInStack, bool onlyInactivePanel = true,
                 bool sameTimePopAndPush = true);
    virtual void PushPanel(PanelController* panel, bool keepCurrentInStack, bool onlyInactivePanel = true,
                           bool sameTimePopAndPush = true);
    // Shows the panel above the top one.
    template <class T>
    T* PushPanelToTop(engine::Ref<T>& pPanel);
    virtual void PushPanelToTop(PanelController* panel);

    // A locked top stays. What lies below comes back, with actionSameTime while the top goes.
    virtual void PopPanel(bool actionSameTime = true);
    // These leave locked panels in the stack.
    virtual void PopAllThenPush(PanelController* panel);
    virtual void PopTillOneLeft();
    virtual void PopTillNoPanel(PanelController* panel);  // the panel itself included
    virtual void PopTillPanel(PanelController* panel);    // the panel stays
    virtual void PopAllPanels();
    // One step back: closes the deepest open panel.
    virtual void PopChildrenThenParent();

    // Reports about this stack and all below it.
    virtual void OnAnyChildHide(PanelController* panel);
    virtual void OnAnyChildShow(PanelController* panel);

    void Log(const std::string& message) const;
    void LogError(const std::string& message) const;

    void OnCreate() override;

protected:
    template <class T>
    T* CreatePanel(engine::Ref<T>& pPanel);

    void Take(const PanelController* panel);  // out of the stack

    std::vector<engine::Ref<PanelController>> panelStack;  // the top one last; a panel may stand in it twice
    engine::Ref<PanelStack> mParentPanel;

private:
    PanelController* LiveOf(PanelController& panel);
    PanelController* CachedOf(const PanelController& original) const;
    bool Contains(const PanelController* panel) const;
    void Put(PanelController* panel);
    void ShowTop();
    template <class Condition>
    PanelController* TakeOffWhile(Condition condition);

    std::map<int, engine::Ref<PanelController>> mCachedOnceUsePanels;  // by the template's id
};

template <class T>
T* PanelStack::GetCachedPanel(engine::Ref<T> pPanel) const {
    return pPanel && pPanel->useOnce ? dynamic_cast<T*>(CachedOf(*pPanel)) : pPanel.Get();
}

template <class T>
T* PanelStack::CreatePanel(engine::Ref<T>& pPanel) {
    if (!pPanel) return nullptr;
    T* live = dynamic_cast<T*>(LiveOf(*pPanel));
    if (!pPanel->useOnce) pPanel = live;
    return live;
}

template <class T>
T* PanelStack::PushPanel(engine::Ref<T>& pPanel, bool keepCurrentInStack, bool onlyInactivePanel,
                         bool sameTimePopAndPush) {
    T* panel = CreatePanel(pPanel);
    PushPanel(static_cast<PanelController*>(panel), keepCurrentInStack, onlyInactivePanel,
              sameTimePopAndPush);
    return panel;
}

template <class T>
T* PanelStack::PushPanelToTop(engine::Ref<T>& pPanel) {
    T* panel = CreatePanel(pPanel);
    PushPanelToTop(static_cast<PanelController*>(panel));
    return panel;
}

}  // namespace Utilities::Components
