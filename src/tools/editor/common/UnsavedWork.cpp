#include "tools/editor/common/UnsavedWork.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "framework/common/Text.h"

using Utilities::Common::Format;

REGISTER_COMPONENT(UnsavedWork)
REGISTER_COMPONENT(PopupUnsaved)

void UnsavedWork::Watch(EditorPanel& panel, const ToolFolder& folder, std::function<engine::Json()> read) {
    mPanel = &panel;
    mFolder = folder;
    mRead = std::move(read);
    std::string files;
    for (int id : folder.Unsaved().List())
        files += (files.empty() ? "" : ", ") + folder.File(id).filename().string();
    if (!files.empty())
        panel.Warn("Not saved yet: " + files + ". Open it to go on with that, or to discard it.");
}

void UnsavedWork::Open(int id, Show show) {
    const ToolFolder unsaved = mFolder->Unsaved();
    if (!unsaved.Has(id) || id == mId) return OpenFrom(*mFolder, id, show);
    std::error_code none;
    const bool isOlder = std::filesystem::last_write_time(unsaved.File(id), none) <
                         std::filesystem::last_write_time(mFolder->File(id), none);
    mPanel->Popup<PopupUnsaved>().Ask(
        Format("You changed {0} and did not save that.", mFolder->File(id).filename().string()) +
            (isOlder ? " The file itself has been changed since." : ""),
        [this, id, show](bool goesOn) { OpenFrom(goesOn ? mFolder->Unsaved() : *mFolder, id, show); });
}

void UnsavedWork::OpenFrom(const ToolFolder& from, int id, const Show& show) {
    Keep();
    if (!show(from)) return;
    if (!from.IsUnsaved()) return MarkStored(id);
    mId = id;
    mStored = nullptr;
}

bool UnsavedWork::Save() {
    if (!mPanel->SaveFile(*mFolder, mId, mRead())) return false;
    MarkStored(mId);
    return true;
}

void UnsavedWork::MarkStored(int id) {
    mId = id;
    mStored = mRead();
    Forget();
}

void UnsavedWork::Update() {
    constexpr float kSeconds = 20;
    if ((mSecondsSinceKept += engine::Time::UnscaledDelta()) < kSeconds) return;
    mSecondsSinceKept = 0;
    Keep();
}

void UnsavedWork::Keep() const {
    // Whoever deletes a file wants none of it.
    if (mId == 0 || !mFolder->Has(mId)) return;
    engine::Json now = mRead();
    if (now == mStored)
        Forget();
    else
        (void)mFolder->Unsaved().Save(mId, now);
}

void UnsavedWork::Forget() const {
    std::error_code none;
    std::filesystem::remove(mFolder->Unsaved().File(mId), none);
}

void PopupUnsaved::Ask(const std::string& question, std::function<void(bool)> answer) {
    mQuestion = question;
    mAnswer = std::move(answer);
    Show();
}

void PopupUnsaved::Build() {
    Form form = Begin("Changes that were not saved", 4);
    form.Hint(mQuestion);
    Footer().Button("btnDiscard", "Discard them", [this] { Answer(false); }).Tint(Ink::kDanger).Span(1.2f);
    Footer()
        .Button("btnGoOn", "Go on with them", [this] { Answer(true); })
        .Tint(Ink::kMain)
        .Span(1.2f)
        .AtRight();
}

void PopupUnsaved::Answer(bool goesOn) {
    Hide();
    mAnswer(goesOn);
}
