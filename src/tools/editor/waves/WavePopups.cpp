/*
 * Shows and edits the three wave lists of a stage. PopupAllWave holds a lens to the stage and a
 * WaveList for the chosen tab, and passes that list with an index to PopupEditWave, or a wave's
 * entries to PopupEditUnitInWave. The popups work on the stage's own lists through lenses, so a
 * change in one is there for the others. Normal and event waves use their place as id, which has
 * to be renewed when places shift, while trigger waves keep the id they were given.
 */
#include "tools/editor/waves/WavePopups.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/design/TypeManager.h"
#include "tools/editor/common/CreateMapAssetsCollection.h"
#include "tools/editor/waves/EntryPopups.h"

using Utilities::Common::Format;

namespace {

using WaveKind = WaveList::Kind;

// In the order of the kinds.
struct WaveTab {
    WaveKind kind;
    const char *toggle, *name, *delayCaption, *spawnCaption, *hint;
    std::vector<InfoWave> InfoStage::*waves;
};
// TabOf uses the kind as an index into this table, so the rows must keep the order of
// WaveList::Kind. A new kind needs its row at the matching place.
constexpr WaveTab kWaveTabs[] = {
    {WaveKind::Normal, "toggleWaveNormal", "Normal", "Wait before it (s)", "Wait before each unit (s)",
     "One after the other, each once. A CLEAR wave also waits until no enemy is left: never in a mission, "
     "where the barrier stands.",
     &InfoStage::waves},
    {WaveKind::Event, "toggleWaveEvent", "Event", "Starts at second", "Wait before the first (s)",
     "Each comes at its own time of the battle, and is announced. CLEAR makes no difference here.",
     &InfoStage::listEventWaves},
    {WaveKind::Trigger, "toggleWaveTrigger", "Trigger", "Wait (the trigger's counts)",
     "Wait before the first (s)",
     "Each comes when the trigger of a unit names its id. CLEAR makes no difference here.",
     &InfoStage::listTriggerWaves},
};
const WaveTab& TabOf(WaveKind kind) { return kWaveTabs[size_t(kind)]; }

Options WaveTypes(const std::string& prefix) {
    return {{prefix + "DELAY", TypeManager::TYPE_SPAWN_WAVE_DELAY},
            {prefix + "CLEAR", TypeManager::TYPE_SPAWN_WAVE_CLEAR}};
}

InfoWave NewWave(int id, int type) {
    InfoWave wave;
    wave.id = id;
    wave.typeWave = type;
    return wave;
}

}  // namespace

// Place ids start at 0 and are shown from 1, so id 0 reads as wave 1; a trigger wave shows its id
// unchanged. The id is widened before the addition, so the largest int can't overflow.
int64_t WaveList::NumberOf(size_t index) const { return int64_t(waves[index]->id) + (kind != Kind::Trigger); }

std::string WaveList::TitleOf(size_t index) const {
    return Format("{0} - W{1}", TabOf(kind).name, NumberOf(index));
}

void WaveList::CheckSetId() const {
    // Renumbering trigger waves would break the link from the triggers that name them.
    if (kind == Kind::Trigger) return;
    int id = 0;
    for (InfoWave& wave : *waves) wave.id = id++;
}

// ---- all waves

void PopupAllWave::SetInfo(Lens<InfoStage> stage) {
    mStage = std::move(stage);
    mList = ListOf(WaveKind::Normal);
    Show();
}

// The member pointer in the tab picks the list, so the result leads into the stage that SetInfo
// was given.
WaveList PopupAllWave::ListOf(WaveKind kind) const { return {kind, mStage[TabOf(kind).waves]}; }

void PopupAllWave::Build() {
    Form form = Begin("Waves", 8);
    for (const WaveTab& tab : kWaveTabs) {
        WaveList list = ListOf(tab.kind);
        form.Button(tab.toggle, Format("{0} ({1})", tab.name, list.waves->size()),
                    [this, list] { mList = list; })
            .Tint(tab.kind == mList.kind ? Ink::kChosen : Ink::kPlain)
            .Span(1.3f);
    }
    form.Hint(TabOf(mList.kind).hint);
    form.Rows("wave", mList.waves,
              [this](Form row, Lens<InfoWave> wave, size_t i) { BuildWave(row, wave, i); });
    Footer().Button("btnAdd", "+ Wave", [this] { Add(); }).Tint(Ink::kMain);
    Done();
}

void PopupAllWave::BuildWave(Form row, const Lens<InfoWave>& wave, size_t index) {
    const WaveTab& tab = TabOf(mList.kind);
    row.Label("txtTitle", Format("Wave {0}", mList.NumberOf(index)));
    row.Select("typeWave", "Starts after", wave[&InfoWave::typeWave], WaveTypes(""));
    // A trigger wave has no delay field here, because its trigger's wait is the one that counts;
    // the switch for repeats takes its place.
    if (mList.kind == WaveKind::Trigger)
        row.Switch("toggleIsLoop", "Repeats", wave[&InfoWave::isLoop]).Span(1.2f);
    else
        row.Number("inputDelayWave", tab.delayCaption, wave[&InfoWave::delayWave]).Span(1.2f);
    row.Number("inputDelaySpawn", tab.spawnCaption, wave[&InfoWave::delaySpawm]).Span(1.4f);
    row.Number("inputAmountActive", "Most runs (0: any)", wave[&InfoWave::amountActive]).Span(1.2f);
    // Only normal waves run in list order, so only they can be moved. The ids are then set to the
    // new places.
    if (mList.kind == WaveKind::Normal) row.Move(mList.waves, index, [this] { mList.CheckSetId(); });
    row.Button("btnEdit", "Edit", [this, index] { Popup<PopupEditWave>().SetInfo(mList, index); }).AtRight();
    BuildChips(row.Group("units"), *wave, index);
}

void PopupAllWave::BuildChips(Form row, const InfoWave& wave, size_t index) {
    using Total = std::pair<int, int64_t>;
    // Entries of unit 5 with amount 2, unit 7 with 1 and unit 5 with 3 give two chips: x5 for unit
    // 5, then x1 for unit 7. A linear search keeps that order, and the 64-bit sum has room for
    // large amounts.
    std::vector<Total> totals;  // by unit, in the order in which they first come
    for (const InfoEnemyWave& entry : wave.listEnemys) {
        auto total = std::ranges::find(totals, entry.id, &Total::first);
        // The insertion may move the vector's storage, so the iterator it returns replaces the old
        // one before the amount is added.
        if (total == totals.end()) total = totals.insert(total, {entry.id, 0});
        total->second += entry.amount;
    }
    auto editUnits = [this, index] {
        Popup<PopupEditUnitInWave>().SetInfo(mList.TitleOf(index), mList.waves[index][&InfoWave::listEnemys]);
    };
    for (const Total& total : totals)
        row.Chip(Format("unit{0}", total.first),
                 CreateMapAssetsCollection::instance().GetIconUnit(total.first), Format("x{0}", total.second),
                 editUnits);
    // Without units there is no chip to click, so this button is the way to the same popup.
    if (totals.empty()) row.Button("btnNoUnits", "No units yet", editUnits);
}

void PopupAllWave::Add() {
    // A trigger wave needs an id chosen by the author, so another popup asks for it and adds the
    // wave.
    if (mList.kind == WaveKind::Trigger) return Popup<PopupCreateTypeWave>().SetInfo(mList.waves);
    // The old size is the place of the new wave: after waves 0 and 1 it gets id 2, and no
    // renumbering is needed.
    mList.waves->push_back(NewWave(int(mList.waves->size()), TypeManager::TYPE_SPAWN_WAVE_DELAY));
    ScrollToEnd();
}

// ---- one wave

void PopupEditWave::SetInfo(WaveList list, size_t index) {
    mList = std::move(list);
    mIndex = index;
    Show();
}

void PopupEditWave::Build() {
    constexpr auto kKeeps = Form::Nonsense::IsIgnored;
    const WaveTab& tab = TabOf(mList.kind);
    Lens<InfoWave> wave = mList.waves[mIndex];
    Form form = Begin(mList.TitleOf(mIndex), 4.5f);
    form.Select("typeWave", "Starts after", wave[&InfoWave::typeWave], WaveTypes("WAVE_")).Span(1.5f);
    form.Number("inputDelayWave", tab.delayCaption, wave[&InfoWave::delayWave], kKeeps).Span(1.5f);
    form.Number("inputDelaySpawn", tab.spawnCaption, wave[&InfoWave::delaySpawm], kKeeps).Span(1.5f);
    if (mList.kind == WaveKind::Trigger)
        form.Number("inputId", "Id, which triggers name", wave[&InfoWave::id], kKeeps).Span(1.5f);

    Footer()
        .Button("btnDelete", "Delete",
                [this] {
                    // Hidden before the erasure, because mIndex then names the next wave or none
                    // at all, and Build reads the wave at that index.
                    Hide();
                    EraseAt(*mList.waves, mIndex);
                    // Closes the gap in the ids: when place 1 of 0, 1, 2 is deleted, the wave with
                    // id 2 gets id 1.
                    mList.CheckSetId();
                })
        .Tint(Ink::kDanger);
    Footer()
        .Button("btnEditUnit", "Edit its units",
                [this, wave] {
                    Hide();
                    Popup<PopupEditUnitInWave>().SetInfo(mList.TitleOf(mIndex), wave[&InfoWave::listEnemys]);
                })
        .Tint(Ink::kMain)
        .Span(1.5f)
        .AtRight();
    Done();
}

void PopupCreateTypeWave::SetInfo(ListLens<InfoWave> listCheck) {
    // The first callback tells whether an id is already in the list, the second appends the new
    // wave. Both hold the lens rather than this popup's state, and count in the list as it is when
    // they run.
    Ask({"New trigger wave", "Starts after", WaveTypes("WAVE_"),
         [listCheck](int id) { return std::ranges::count(*listCheck, id, &InfoWave::id) > 0; },
         [listCheck](int id, int type) { listCheck->push_back(NewWave(id, type)); }});
}

REGISTER_COMPONENT(PopupAllWave)
REGISTER_COMPONENT(PopupEditWave)
REGISTER_COMPONENT(PopupCreateTypeWave)
