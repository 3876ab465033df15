#pragma once
#include <optional>

#include "model/design/stage/InfoStage.h"
#include "tools/editor/common/ElementPopup.h"

// An entry that stands on the map from the start.
class PopupEditEnemyStart : public ElementPopup<InfoEnemyWave> {
public:
    FIELDS(PopupEditEnemyStart)

private:
    void Build() override;
};

// The entries of a wave, a line each. One of them at a time shows all that it has.
class PopupEditUnitInWave : public EditorPopup {
public:
    FIELDS(PopupEditUnitInWave)
    void SetInfo(std::string title, ListLens<InfoEnemyWave> entries);

private:
    void Build() override;
    void BuildEntry(Form row, const Lens<InfoEnemyWave>& entry, size_t index);
    void Add();

    std::string mTitle;
    ListLens<InfoEnemyWave> mEntries;
    std::optional<size_t> mUnfolded;
};
