#pragma once
#include <memory>

#include "model/design/stage/InfoStage.h"
#include "tools/editor/form/Form.h"

class ToolCreateStageMapPanel;

// The controls of one entry, for a form of ten columns: the same for units that stand on the map from the
// start and for those of a wave.
class EntryForm {
public:
    static constexpr float kColumns = 10;

    EntryForm(ToolCreateStageMapPanel& panel, Lens<InfoEnemyWave> entry);
    // The first line, which leaves two columns free in a wave.
    void AddMainOfStart(Form form) const;
    void AddMainOfWave(Form form) const;
    void AddDetails(Form form) const;
    // What sets it apart beyond its first line, in a few words; empty when nothing does.
    static std::string Summary(const InfoEnemyWave& entry);

private:
    void AddWho(Form form) const;
    void AddStrength(Form form) const;
    void AddTint(Form form) const;
    void AddKeys(Form form) const;
    void AddTriggers(Form form) const;
    void AddHelpCalls(Form form) const;
    void AddSkills(Form form) const;
    void AddEditedSkills(Form form) const;
    void RenewKeys() const;

    ToolCreateStageMapPanel* mPanel;  // outlives the widgets, which stand below it
    Lens<InfoEnemyWave> mEntry;
    // Shared by the copies in the listeners. It stays on while the amount is retyped and there are no keys.
    std::shared_ptr<bool> mUsesKeys;
};
