#pragma once
#include "tools/editor/common/EditorPopup.h"

// Keeps what is open in an editor and was not saved, whenever the author turns away from it: to another file,
// another window or another scene, or by closing this window; and every 20 seconds, for the power may fail.
// It lies beside its file until the next save, and whoever opens that file is asked about it.
class UnsavedWork : public engine::Component {
public:
    FIELDS(UnsavedWork)
    // Shows what the folder has of the id that was asked for; false when it can't be read.
    using Show = std::function<bool(const ToolFolder& from)>;

    // `read` gives what is open, as a save would write it.
    void Watch(EditorPanel& panel, const ToolFolder& folder, std::function<engine::Json()> read);
    void Open(int id, Show show);  // in place of what was open
    bool Save();                   // the author is told what came of it
    void MarkStored(int id);       // what is open is just what its file holds
    bool IsStored() const { return mRead() == mStored; }

    void OnFocus(bool focused) override {
        if (!focused) Keep();
    }
    void OnDestroy() override { Keep(); }
    void Update() override;

private:
    void Keep() const;
    void Forget() const;
    void OpenFrom(const ToolFolder& from, int id, const Show& show);

    engine::Ref<EditorPanel> mPanel;
    std::optional<ToolFolder> mFolder;
    std::function<engine::Json()> mRead;
    int mId = 0;           // 0 while nothing is open
    engine::Json mStored;  // what the file holds; null when that is something else
    float mSecondsSinceKept = 0;
};

// Lets the author choose between a file and what was left without a save.
class PopupUnsaved : public EditorPopup {
public:
    FIELDS(PopupUnsaved)
    void Ask(const std::string& question, std::function<void(bool goesOn)> answer);

private:
    void Build() override;
    // Nothing is lost that way.
    void Back() override { Answer(true); }
    void Confirm() override { Answer(true); }
    void Answer(bool goesOn);

    std::string mQuestion;
    std::function<void(bool)> mAnswer;
};
