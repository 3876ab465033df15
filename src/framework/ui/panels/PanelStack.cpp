/*
 * Keeps panels in order and decides which of them is shown. A push makes the live panel from its
 * template if needed, hides the current top and puts the new panel above or in place of it; a pop
 * takes the top out, hides it and shows what lies below. Hiding goes on over several frames, so
 * later steps hang on the callback given to Hide. Locked panels are covered or put back instead of
 * being popped, and shows and hides are passed up through the parents.
 */
#include "framework/ui/panels/PanelStack.h"

#include <algorithm>

#include "engine/scene/RegisterComponent.h"
#include "framework/debug/Debug.h"
#include "framework/scene/ComponentExtension.h"
#include "framework/ui/panels/PanelController.h"

using engine::Object;
using engine::Ref;
using Utilities::Common::ComponentExtension;
using Utilities::Common::Debug;

namespace Utilities::Components {

void PanelStack::OnCreate() {
    if (mParentPanel) return;
    // Only a PanelController is looked for, so a panel below a plain PanelStack gets its parent
    // when it is pushed. The search may find this very component, which must not become its own
    // parent.
    PanelStack* parent = GetObject()->GetComponentInParent<PanelController>();
    if (parent != this) mParentPanel = parent;
}

// ---- what stands where

PanelController* PanelStack::TopPanel() const {
    for (size_t i = panelStack.size(); i-- > 0;)
        if (panelStack[i]) return panelStack[i];
    return nullptr;
}

int PanelStack::StackCount() const {
    return int(std::ranges::count_if(panelStack, [](const auto& panel) { return bool(panel); }));
}

// Destroyed entries are not counted. In a stack of A, B, C with C on top, C has index 0 and order
// 3, and A has index 2 and order 1.
int PanelStack::Index() const {
    if (!mParentPanel) return 0;
    int index = 0;
    for (auto panel = mParentPanel->panelStack.rbegin(); panel != mParentPanel->panelStack.rend(); ++panel) {
        if (panel->Get() == this) break;
        if (*panel) ++index;
    }
    return index;
}

int PanelStack::PanelOrder() const { return mParentPanel ? mParentPanel->StackCount() - Index() : 1; }

PanelStack* PanelStack::GetRootPanel() {
    PanelStack* root = this;
    while (root->mParentPanel) root = root->mParentPanel;
    return root;
}

PanelStack* PanelStack::GetHighestPanel() {
    PanelStack* highest = this;
    while (PanelStack* top = highest->TopPanel()) highest = top;
    return highest;
}

bool PanelStack::Contains(const PanelController* panel) const {
    return std::ranges::any_of(panelStack, [&](const auto& other) { return other.Get() == panel; });
}

// ---- panels from templates

PanelController* PanelStack::LiveOf(PanelController& panel) {
    Object* original = panel.GetObject();
    bool isTemplate = ComponentExtension::IsStoredTemplate(original);
    // A live panel that is used more than once serves as it is; everything else is copied.
    if (!panel.useOnce && !isTemplate) return &panel;
    if (!isTemplate) Debug::LogWarning("One time use panel should be a template: " + original->Name());

    Object* copy = original->Copy(GetObject(), original->Name());
    auto* live = copy->GetComponent<PanelController>();
    copy->SetActive(false);
    live->Init();
    // Only the newest copy is kept for each template.
    if (panel.useOnce) mCachedOnceUsePanels[original->Id()] = live;
    return live;
}

PanelController* PanelStack::CachedOf(const PanelController& original) const {
    auto cached = mCachedOnceUsePanels.find(original.GetObject()->Id());
    return cached == mCachedOnceUsePanels.end() ? nullptr : cached->second.Get();
}

// ---- push

// Its highest entry, and what was destroyed meanwhile.
void PanelStack::Take(const PanelController* panel) {
    auto place = std::find(panelStack.rbegin(), panelStack.rend(), panel);
    // The base of the next reverse iterator points at the entry that was found. Of A, B, A this
    // removes the last A and leaves A, B.
    if (place != panelStack.rend()) panelStack.erase(std::next(place).base());
    std::erase(panelStack, nullptr);
}

void PanelStack::Put(PanelController* panel) {
    panel->mParentPanel = this;
    panelStack.push_back(panel);
    panel->Show();
    OnAnyChildShow(panel);
}

void PanelStack::PushPanel(PanelController* panel, bool keepCurrentInStack, bool onlyInactivePanel,
                           bool sameTimePopAndPush) {
    PanelController* current = TopPanel();
    if (!panel || panel == current) return;
    if (onlyInactivePanel && panel->GetObject()->ActiveSelf() && Contains(panel)) return;
    if (!current) return Put(panel);
    if (!current->CanPop()) return PushPanelToTop(panel);

    // Put sets this too, but perhaps only frames later, when the old panel is gone.
    panel->mParentPanel = this;
    // With A on top, pushing B gives A, B if the current one is kept, else B alone. Either panel
    // may be destroyed before this runs, hence the references.
    auto replace = [this, keepCurrentInStack, panel = Ref(panel), current = Ref(current)] {
        if (!keepCurrentInStack) Take(current);
        if (panel) Put(panel);
    };
    // Hide drops its callback for an inactive panel, and the new one would then never come.
    if (!current->IsShowing()) return replace();
    current->Hide({this, [this, replace, sameTimePopAndPush, current = Ref(current)] {
                       if (!sameTimePopAndPush) replace();
                       OnAnyChildHide(current);
                   }});
    if (sameTimePopAndPush) replace();
}

void PanelStack::PushPanelToTop(PanelController* panel) {
    if (panel && panel != TopPanel()) Put(panel);
}

// ---- pop

void PanelStack::ShowTop() {
    PanelController* top = TopPanel();
    // A top that is leaving is called back; one that is coming or shown needs nothing.
    if (!top || (top->IsShowing() && !top->IsLeaving())) return;
    top->Show();
    OnAnyChildShow(top);
}

void PanelStack::PopPanel(bool actionSameTime) {
    PanelController* popped = TopPanel();
    if (!popped || !popped->CanPop()) return;
    // Taken out before it hides, so that ShowTop already finds the panel below.
    Take(popped);
    if (!popped->IsShowing()) return ShowTop();
    popped->Hide({this, [this, actionSameTime, popped = Ref(popped)] {
                      if (!actionSameTime) ShowTop();
                      OnAnyChildHide(popped);
                  }});
    if (actionSameTime) ShowTop();
}

// Takes panels off the top, and puts the locked ones back. Gives the last one taken off.
template <class Condition>
PanelController* PanelStack::TakeOffWhile(Condition condition) {
    // Collected from the top down, so they go back in reverse. A, locked B, C, locked D, all taken
    // off, leaves B, D in their old order.
    std::vector<Ref<PanelController>> locked;
    PanelController* last = nullptr;
    while (PanelController* top = TopPanel()) {
        if (!condition(top, last)) break;
        Take(top);
        if (top->CanPop())
            top->Hide();
        else
            locked.push_back(top);
        last = top;
    }
    panelStack.insert(panelStack.end(), locked.rbegin(), locked.rend());
    return last;
}

void PanelStack::PopTillOneLeft() {
    // Locked panels return after the count, so more than one may be left: A, locked B, C ends as
    // A, B.
    PanelController* last = TakeOffWhile([this](auto*, auto*) { return StackCount() > 1; });
    ShowTop();
    if (last) OnAnyChildHide(last);
}

void PanelStack::PopTillNoPanel(PanelController* panel) {
    // A panel that is not in the stack would never end the loop, and everything would be taken
    // off.
    if (!panel || !Contains(panel)) return;
    PanelController* last = TakeOffWhile([&](auto*, auto* taken) { return taken != panel; });
    ShowTop();
    OnAnyChildHide(last);
}

void PanelStack::PopTillPanel(PanelController* panel) {
    if (!panel || !Contains(panel)) return;
    TakeOffWhile([&](auto* top, auto*) { return top != panel; });
    ShowTop();
    OnAnyChildHide(panel);
}

void PanelStack::PopAllPanels() {
    if (PanelController* last = TakeOffWhile([](auto*, auto*) { return true; })) OnAnyChildHide(last);
}

void PanelStack::PopAllThenPush(PanelController* panel) {
    PopAllPanels();
    // If a locked panel is still on top, PushPanel covers it instead of replacing it.
    PushPanel(panel, false);
}

// Follows the top panels down to the last stack that holds one, and pops there. If that panel is
// locked, nothing closes.
void PanelStack::PopChildrenThenParent() {
    PanelController* top = TopPanel();
    if (!top) return;
    if (top->TopPanel())
        top->PopChildrenThenParent();
    else
        PopPanel();
}

// ---- reports

void PanelStack::OnAnyChildHide(PanelController* panel) {
    // An override has to call the base, or the stacks above hear nothing.
    if (mParentPanel) mParentPanel->OnAnyChildHide(panel);
}
void PanelStack::OnAnyChildShow(PanelController* panel) {
    if (mParentPanel) mParentPanel->OnAnyChildShow(panel);
}

void PanelStack::Log(const std::string& message) const {
    Debug::Log("[" + GetObject()->Name() + "]:", message);
}
void PanelStack::LogError(const std::string& message) const {
    Debug::LogError("<b><color=red>[" + GetObject()->Name() + "]:</color></b> " + message);
}

REGISTER_COMPONENT(PanelStack)

}  // namespace Utilities::Components
