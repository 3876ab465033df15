#pragma once
#include "model/design/stage/InfoStage.h"
#include "tools/editor/common/PopupCreateWithId.h"

// One of a stage's three lists of waves.
struct WaveList {
    enum class Kind { Normal, Event, Trigger };
    Kind kind = Kind::Normal;
    ListLens<InfoWave> waves;

    int64_t NumberOf(size_t index) const;     // as authors count
    std::string TitleOf(size_t index) const;  // "Event - W2"
    void CheckSetId() const;  // after a move: ids are places, except that triggers name their waves by id
};

// The waves of the open stage, a tab for each kind.
class PopupAllWave : public EditorPopup {
public:
    FIELDS(PopupAllWave)
    void SetInfo(Lens<InfoStage> stage);

private:
    void Build() override;
    void BuildWave(Form row, const Lens<InfoWave>& wave, size_t index);
    void BuildChips(Form row, const InfoWave& wave, size_t index);
    void Add();
    WaveList ListOf(WaveList::Kind kind) const;

    Lens<InfoStage> mStage;
    WaveList mList;
};

// One wave: its timing, its id if it is a trigger wave, and the ways to its units and to its end.
class PopupEditWave : public EditorPopup {
public:
    FIELDS(PopupEditWave)
    void SetInfo(WaveList list, size_t index);

private:
    void Build() override;

    WaveList mList;
    size_t mIndex = 0;
};

// Asks for the id of a new trigger wave.
class PopupCreateTypeWave : public PopupCreateWithId {
public:
    FIELDS(PopupCreateTypeWave)
    void SetInfo(ListLens<InfoWave> listCheck);
};
