#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "framework/ui/panels/PanelController.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/form/Form.h"

class EditorPopup;

// The root panel of an editor, on a copy of "editor/Panel": a bar of buttons at the top, a line of help at
// the bottom, notices, and the popups.
class EditorPanel : public Utilities::Components::PanelController {
public:
    FIELDS_WITH_BASE(EditorPanel, PanelController)
    engine::Event<PanelController*> onAnyChildHide, onAnyChildShow;

    // The one popup of that class, made when it is first asked for.
    template <class T>
    T& Popup() {
        T* popup = mPopups->GetComponentInChildren<T>(true);
        return popup ? *popup : *MakeFrame(T::kTypeName).template AddComponent<T>();
    }
    EditorPopup* TopPopup() const;
    // Makes what is seen follow the records, which the popup may have changed.
    virtual void OnPopupHidden();

    void Tell(const std::string& notice);  // for a moment
    void Warn(const std::string& notice);  // in red, and for longer

    // As the folder does, but the author is told what came of it.
    template <class T>
    std::optional<T> LoadFile(const ToolFolder& folder, int id) {
        std::optional<T> record = folder.Load<T>(id);
        if (!record) WarnUnread(folder.File(id));
        return record;
    }
    template <class T>
    bool SaveFile(const ToolFolder& folder, int id, const T& record, const std::string& told = "Saved as") {
        return TellOfSave(folder.File(id), folder.Save(id, record), told);
    }
    void DeleteFile(const ToolFolder& folder, int id);
    void WarnUnread(const std::filesystem::path& file);

    void Init() override;
    void OnAnyChildHide(PanelController* panel) override;
    void OnAnyChildShow(PanelController* panel) override;

    void OnCreate() override;
    void OnStart() override;
    void Update() override;

protected:
    // Twelve columns. Asked again after each press in the bar and whenever a popup has closed.
    virtual void BuildBar(Form bar) = 0;
    void SetHelp(const std::string& text);
    // Behind the loading screen, while its pictures are drawn. Only the first call counts.
    void LeaveForBattle();

private:
    engine::Object& MakeFrame(const char* name);
    bool TellOfSave(const std::filesystem::path& file, bool saved, const std::string& told);
    void ShowNotice(const std::string& text, engine::Color color, float seconds);
    void PlaceGlobalBack();

    engine::Ref<engine::Button> mBtnGlobalBack;
    engine::Ref<engine::Object> mPopups, mNotice;
    engine::Ref<FormView> mBar;
    bool mIsLeaving = false;
    float mNoticeLeft = 0;  // seconds
};
