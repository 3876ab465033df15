/*
 * Runs the frame around an editor: it finds the parts of the panel's object, fills the button bar,
 * shows notices for a set time and passes the keyboard on. Popups are made on demand under one
 * holder, and the last one shown there counts as the topmost; when one hides, the bar and the
 * popup below are built again. Panels on the stack go their own way: a show or a hide there moves
 * the back button to just under the top panel.
 */
#include "tools/editor/common/EditorPanel.h"

#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/time/Time.h"
#include "framework/debug/Debug.h"
#include "menus/start/LoadingPanel.h"
#include "model/GameData.h"
#include "tools/editor/common/EditorPopup.h"

using engine::Input;
using engine::Key;

void EditorPanel::OnCreate() {
    PanelController::OnCreate();
    mBtnGlobalBack = GetObject()->Find("mBtnGlobalBack")->GetComponent<engine::Button>();
    mBar = GetObject()->Find("bar")->GetComponent<FormView>();
    mPopups = GetObject()->Find("popups");
    mNotice = GetObject()->Find("notice");
    mBtnGlobalBack->click.Add({this, &EditorPanel::Back});
    // The content comes from the derived editor's BuildBar, which OnStart sets going, after all
    // the parts have been found here.
    mBar->build = [this] { BuildBar(Form(*mBar)); };
}

void EditorPanel::OnStart() { mBar->Rebuild(); }

void EditorPanel::Update() {
    // A panel on the stack takes Escape before a popup does, and the else keeps one press from
    // closing both.
    if (Input::IsKeyDown(Key::Escape) && TopPanel())
        Back();
    else if (EditorPopup* popup = TopPopup())
        popup->ReadKeys();
    // Unscaled time, so a notice goes away even while the game's time stands still. The count runs
    // on below zero, which also means hidden.
    mNoticeLeft -= engine::Time::UnscaledDelta();
    mNotice->SetActive(mNoticeLeft > 0);
}

void EditorPanel::LeaveForBattle() {
    // exchange sets the flag and returns the old value, so a second press finds true and makes no
    // second loading screen.
    if (std::exchange(mIsLeaving, true)) return;
    engine::Time::SetScale(1);
    // The battle would open the save too late to know whose pictures to draw ahead.
    if (!GameData::Instance()) engine::Object::Create("GameData")->AddComponent<GameData>();
    engine::Object* screen =
        engine::Template::Get("panels/LoadingPanel")->Copy(GetObject()->Parent(), "loading");
    screen->GetComponent<LoadingPanel>()->LoadScene("GamePlay");
}

void EditorPanel::SetHelp(const std::string& text) {
    GetObject()->Find("txtHelp")->GetComponent<engine::Text>()->text = text;
}

// ---- popups

engine::Object& EditorPanel::MakeFrame(const char* name) {
    // The copy bears the name of the popup's class but has no popup component yet; Popup<T> adds
    // it.
    return *engine::Template::Get("editor/Popup")->Copy(mPopups, name);
}

EditorPopup* EditorPanel::TopPopup() const {
    // Hidden popups are left out here, while Popup<T> passes true to find them too. Show moves a
    // popup to the end of its siblings, so the last one found lies on top.
    auto shown = mPopups->GetComponentsInChildren<EditorPopup>();
    return shown.empty() ? nullptr : shown.back();
}

void EditorPanel::OnPopupHidden() {
    mBar->RebuildSoon();
    if (EditorPopup* below = TopPopup()) below->Refresh();
}

// ---- notices

void EditorPanel::Tell(const std::string& notice) { ShowNotice(notice, Ink::kMain, 2.5f); }
void EditorPanel::Warn(const std::string& notice) { ShowNotice(notice, Ink::kDanger, 10); }

// There is a single notice: a new one replaces the text, the colour and the time left of the one
// before. It may be hidden by now, hence the true in the search for its text.
void EditorPanel::ShowNotice(const std::string& text, engine::Color color, float seconds) {
    mNotice->GetComponent<engine::Image>()->color = color;
    mNotice->GetComponentInChildren<engine::Text>(true)->text = text;
    mNotice->SetActive(true);
    mNoticeLeft = seconds;
}

// ---- files

void EditorPanel::WarnUnread(const std::filesystem::path& file) {
    std::string notice = file.string() + " is missing or broken.";
    Utilities::Common::Debug::LogWarning(notice);
    Warn(notice);
}

bool EditorPanel::TellOfSave(const std::filesystem::path& file, bool saved, const std::string& told) {
    if (saved)
        Tell(told + " " + file.string());
    else
        Warn("NOT SAVED: " + file.string() + " can't be written.");
    return saved;
}

void EditorPanel::DeleteFile(const ToolFolder& folder, int id) {
    if (folder.Delete(id))
        Tell("Deleted " + folder.File(id).string());
    else
        Warn(folder.File(id).string() + " can't be deleted.");
}

// ---- panels on its stack

void EditorPanel::Init() {
    for (auto* panel : GetObject()->GetComponentsInChildren<PanelController>(true)) {
        // The search starts at this panel's own object and so finds it too. Without the skip Init
        // would hide the editor and call itself without end.
        if (panel == this) continue;
        panel->GetObject()->SetActive(false);
        panel->Init();
    }
}

void EditorPanel::PlaceGlobalBack() {
    PanelController* top = TopPanel();
    mBtnGlobalBack->GetObject()->SetActive(top != nullptr);
    // With the top panel at sibling 5 the button goes to 4; max holds it at 0 when the panel is
    // the first.
    mBtnGlobalBack->GetObject()->SetSiblingIndex(top ? std::max(top->GetObject()->SiblingIndex() - 1, 0) : 0);
}

// The base class comes first, as PlaceGlobalBack asks for the top of the stack; listeners come
// last and find the button in place.
void EditorPanel::OnAnyChildHide(PanelController* panel) {
    PanelController::OnAnyChildHide(panel);
    PlaceGlobalBack();
    onAnyChildHide(panel);
}

void EditorPanel::OnAnyChildShow(PanelController* panel) {
    PanelController::OnAnyChildShow(panel);
    PlaceGlobalBack();
    onAnyChildShow(panel);
}
