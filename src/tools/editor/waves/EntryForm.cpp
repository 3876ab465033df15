#include "tools/editor/waves/EntryForm.h"

#include "engine/data/Resources.h"
#include "framework/common/Text.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/InfoUnit.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "tools/editor/common/CreateMapAssetsCollection.h"
#include "tools/editor/common/Offers.h"
#include "tools/editor/skills/SkillEdits.h"
#include "tools/editor/skills/SkillPopups.h"
#include "tools/editor/stage/ToolCreateStageMapPanel.h"
#include "tools/editor/waves/UnitKeys.h"

using Utilities::Common::Format;

namespace {

using Entry = InfoEnemyWave;
constexpr int kFirstSkill = 1;
constexpr float kHalf = EntryForm::kColumns / 2;

template <class T>
struct EntryField {
    const char *name, *caption;
    T Entry::*member;
};
constexpr EntryField<int> kWholeAdditions[] = {{"inputAddAtk", "Attack", &Entry::atkAdd},
                                               {"inputAddHP", "Health", &Entry::hpAdd},
                                               {"inputAddLuck", "Luck", &Entry::luckAdd},
                                               {"inputAddKnockback", "Knock-back", &Entry::knockbackAdd}};
constexpr EntryField<float> kAdditions[] = {{"inputAddSpeed", "Speed", &Entry::speedAdd},
                                            {"inputAddAtkSpeed", "Attack speed", &Entry::atkSpeedAdd},
                                            {"inputAddSize", "Size", &Entry::sizeAdd},
                                            {"inputAddHpSize", "Health by size", &Entry::hpSizeAdd},
                                            {"inputAddAtkSize", "Attack by size", &Entry::atkSizeAdd}};
constexpr EntryField<float> kResistances[] = {{"inputColdRes", "Cold", &Entry::coldResistAdd},
                                              {"inputFreezeRes", "Freezing", &Entry::freezeResistAdd},
                                              {"inputFireRes", "Fire", &Entry::fireResistAdd},
                                              {"inputPoisionRes", "Poison", &Entry::poisonResistAdd},
                                              {"inputThunderRes", "Thunder", &Entry::thunderResistAdd},
                                              {"inputMeleeRes", "Blows", &Entry::meleeResistAdd},
                                              {"inputRangeRes", "Shots", &Entry::rangeResistAdd}};
constexpr EntryField<float> kChannels[] = {{"inputColorNormalR", "Light: red, 0-255", &Entry::colorNormalR},
                                           {"inputColorNormalG", "Light: green", &Entry::colorNormalG},
                                           {"inputColorNormalB", "Light: blue", &Entry::colorNormalB},
                                           {"inputColorBlackR", "Dark: red", &Entry::colorBlackR},
                                           {"inputColorBlackG", "Dark: green", &Entry::colorBlackG},
                                           {"inputColorBlackB", "Dark: blue", &Entry::colorBlackB}};

template <class Fields>
void AddNumbers(Form form, const Lens<Entry>& entry, const Fields& fields) {
    for (const auto& field : fields) form.Number(field.name, field.caption, entry[field.member]);
}

template <class Fields>
bool HasAny(const Entry& entry, const Fields& fields) {
    return std::ranges::any_of(fields, [&](const auto& field) { return entry.*field.member != 0; });
}

void AddCondition(Form row, const Lens<DKTriggerWave>& condition) {
    row.Select("typeDKGroup", "When", condition[&DKTriggerWave::type],
               {{"DIE", TypeManager::TYPE_TRIGGERWAVE_DIE},
                {"RATE_HP", TypeManager::TYPE_TRIGGERWAVE_RATE_HP},
                {"START", TypeManager::TYPE_TRIGGERWAVE_START}})
        .Span(1.2f);
    row.Number("inputValue", "RATE_HP: left, 0-1", condition[&DKTriggerWave::value]).Span(1.2f);
}

DKTriggerWave ConditionOfType(int type) {
    DKTriggerWave condition;
    condition.type = type;
    return condition;
}

FormCell& SkillChip(Form row, int idSkill, Form::Action action) {
    Choice kind = CreateMapAssetsCollection::instance().GetIconSkillAdd(idSkill);
    return row.Chip("btnEdit", kind, kind.WithId(), std::move(action)).Span(2.4f);
}

const InfoUnit* DesignOfUnit(int id) {
    std::string path = ManagerInfoUnit::strSrc + std::to_string(id);
    if (!engine::Resources::Find(path, {".json"})) return nullptr;
    auto* file = engine::Resources::Load<SetInfoUnitScriptable>(path);
    return file ? &file->infoUnit : nullptr;
}

}  // namespace

EntryForm::EntryForm(ToolCreateStageMapPanel& panel, Lens<Entry> entry)
    : mPanel(&panel),
      mEntry(std::move(entry)),
      mUsesKeys(std::make_shared<bool>(!mEntry->keyDicUse.empty())) {}

std::string EntryForm::Summary(const Entry& entry) {
    const std::pair<bool, const char*> traits[] = {
        {HasAny(entry, kWholeAdditions) || HasAny(entry, kAdditions), "added numbers"},
        {HasAny(entry, kResistances), "resistances"},
        {entry.isChangeColor, "a tint"},
        {!entry.keyDicUse.empty(), "fixed keys"},
        {!entry.keyLinkIntoUnit.empty(), "links"},
        {!entry.dkTriggerWave.empty(), "triggers"},
        {!entry.dkTriggerHelp.empty(), "calls for help"},
        {!entry.arrInfoSkillAdd.empty() || !entry.arrEditSkillAddData.empty(), "added skills"}};
    std::string summary;
    for (const auto& [has, words] : traits)
        if (has) summary += (summary.empty() ? "With " : ", ") + std::string(words);
    return summary;
}

// ---- the first line

void EntryForm::AddWho(Form form) const {
    const auto& kinds = CreateMapAssetsCollection::instance();
    bool isBase = mEntry->id == Config::ID_CB_BASE_ZOMBIE;
    Choice kind = isBase ? kinds.GetIconBarrier1002(mEntry->idSkin) : kinds.GetIconUnit(mEntry->id);
    form.Chip("btnAvatarChosseUnit", kind, kind.name,
              [panel = mPanel, entry = mEntry, isBase] {
                  panel->Popup<PopupChoise>().SetInfo(
                      isBase ? Offers::Barriers() : Offers::Units(), [=](int id) {
                          if (isBase)
                              entry->idSkin = id;
                          else
                              entry->id = panel->ID_UNIT_LAST_CHOISE_IN_TOOL = id;
                      });
              })
        .Span(1.7f);
    form.Number("inputAmount", "How many", mEntry[&Entry::amount]).Span(0.7f).Then([self = *this] {
        if (*self.mUsesKeys) self.RenewKeys();
    });
    form.Select("typeGroup", "Side", mEntry[&Entry::typeTag],
                {{"ALLY", TypeManager::TAG_INDEX_ALLY},
                 {"ENEMY", TypeManager::TAG_INDEX_ENEMY},
                 {"ZOMBIE", TypeManager::TAG_INDEX_ZOMBIE},
                 {"WILD", TypeManager::TAG_INDEX_WILD},
                 {"SOUL", TypeManager::TAG_INDEX_SOUL}});
    form.Number("inputRank", "Rank", mEntry[&Entry::rank]).Span(0.6f);
    form.Number("inputLevel", "Level", mEntry[&Entry::level]).Span(0.6f);
    form.Switch("toggleIsBoss", "Boss", mEntry[&Entry::isBoss]).Span(0.7f);
}

void EntryForm::AddMainOfStart(Form form) const {
    AddWho(form);
    auto place = mEntry[&Entry::infoPosSpawnCustom];
    form.Select("typePos", "Where they stand", place[&InfoPosSpawn::type], Offers::PositionTypes())
        .Span(1.4f);
    form.Number("inputSizeRdX", "Random: width", place[&InfoPosSpawn::sizeRd][&engine::Vec2::x]);
    form.Number("inputSizeRdY", "Random: height", place[&InfoPosSpawn::sizeRd][&engine::Vec2::y]);
}

void EntryForm::AddMainOfWave(Form form) const {
    AddWho(form);
    form.Number("idPosSpawn", "At spawn point", mEntry[&Entry::indexPosition]);
    form.Number("inputDelaySpawn", "Wait before each (s)", mEntry[&Entry::delaySpawm]).Span(1.2f);
}

// ---- all else

void EntryForm::AddDetails(Form form) const {
    AddStrength(form);
    AddTint(form);
    AddKeys(form.Group("keys"));
    AddTriggers(form.Group("triggers", kHalf));
    AddHelpCalls(form.Group("helpCalls", kHalf));
    AddSkills(form.Group("skills", kHalf));
    AddEditedSkills(form.Group("editedSkills", kHalf));
}

void EntryForm::AddStrength(Form form) const {
    form.Heading("Added to the design's numbers");
    AddNumbers(form, mEntry, kWholeAdditions);
    AddNumbers(form, mEntry, kAdditions);
    form.Heading("Added resistance to");
    AddNumbers(form, mEntry, kResistances);
}

void EntryForm::AddTint(Form form) const {
    constexpr float kFull = 255;
    form.Switch("toggleIsChangeColor", "Tinted", mEntry[&Entry::isChangeColor]).OnNewLine();
    for (const auto& field : kChannels) {
        Lens<float> channel = mEntry[field.member];
        form.Input(
                field.name, field.caption, [channel] { return Utilities::Common::ToText(*channel * kFull); },
                [channel](const std::string& text) {
                    auto number = ParseFinite(text);
                    *channel = number.value_or(0) / kFull;
                    return number.has_value();
                })
            .ShownIf([entry = mEntry] { return entry->isChangeColor; });
    }
}

void EntryForm::RenewKeys() const { UnitKeys::Renew(*mPanel->Stage(), *mEntry); }

void EntryForm::AddKeys(Form form) const {
    form.Switch("toggleIsUseKey", "Fixed keys, by which others link to these units", *mUsesKeys,
                [self = *this](bool on) {
                    *self.mUsesKeys = on;
                    self.mEntry->keyDicUse.clear();
                    if (on) self.RenewKeys();
                })
        .Span(3.2f)
        .OnNewLine();
    form.Label("txtKey").Span(0).Tint(Ink::kChosen).Says([entry = mEntry] {
        return Joined(entry->keyDicUse, ",");
    });

    auto links = mEntry[&Entry::keyLinkIntoUnit];
    form.Heading("Linked to the units with these keys");
    form.Rows(
        "link", links,
        [&](Form row, Lens<int> key, size_t i) {
            row.Number("inputKey", "", key).Span(0.84f);
            row.Delete(links, i);
        },
        1.25f);
    form.Add("btnAddKeyUnitLink", "+ Link", links, 0).OnNewLine();
}

void EntryForm::AddTriggers(Form form) const {
    auto list = mEntry[&Entry::dkTriggerWave];
    auto flag = [entry = mEntry] { entry->isTriggerWave = !entry->dkTriggerWave.empty(); };
    form.Heading("Starts a trigger wave");
    form.Rows("trigger", list, [&](Form row, Lens<DKTriggerWave> condition, size_t i) {
        AddCondition(row, condition);
        row.Number("inputWaveTrigger", "Id of the wave", condition[&DKTriggerWave::indexWaveTrigger]);
        row.Number("inputDelayWaveTrigger", "After (s)", condition[&DKTriggerWave::delayWave]);
        row.Delete(list, i).Then(flag);
    });
    form.Add("btnAddDKTriggerWave", "+ Trigger", list, ConditionOfType(TypeManager::TYPE_TRIGGERWAVE_DIE))
        .Then(flag);
}

void EntryForm::AddHelpCalls(Form form) const {
    auto list = mEntry[&Entry::dkTriggerHelp];
    auto flag = [entry = mEntry] { entry->isTriggerHelp = !entry->dkTriggerHelp.empty(); };
    form.Heading("Calls for help");
    form.Rows("help", list, [&](Form row, Lens<DKTriggerWave> condition, size_t i) {
        AddCondition(row, condition);
        row.Delete(list, i).Then(flag);
    });
    form.Add("btnAddDKTriggerHelp", "+ Call", list, ConditionOfType(TypeManager::TYPE_TRIGGERWAVE_START))
        .Then(flag);
}

void EntryForm::AddSkills(Form form) const {
    form.Heading("Added skills");
    if (const InfoUnit* design = DesignOfUnit(mEntry->id)) {
        for (const InfoSkillAddIntoUnitData& skill : design->arrInfoSkillAdd) {
            Form row = form.Card("designSkill");
            row.Cell().Tint(Ink::kNone.WithAlpha(0.4f));
            SkillChip(row, skill.id, {});
            row.Label("txtLvView", Format("LV:{0}", skill.level));
        }
    }
    auto list = mEntry[&Entry::arrInfoSkillAdd];
    form.Rows("skill", list, [&](Form row, Lens<InfoSkillAddIntoUnitData> skill, size_t i) {
        row.Cell().Tint(Ink::kMain.WithAlpha(0.4f));
        SkillChip(row, skill->id, [panel = mPanel, skill] {
            panel->Popup<PopupChoise>().SetInfo(Offers::Skills(), [skill](int id) { skill->id = id; });
        });
        row.Number("inputLevel", "Level", skill[&InfoSkillAddIntoUnitData::level]);
        row.Delete(list, i);
    });
    form.Add("btnAddSkillAdd", "+ Added skill", list, InfoSkillAddIntoUnitData{kFirstSkill, 1}).Span(1.2f);
}

void EntryForm::AddEditedSkills(Form form) const {
    auto list = mEntry[&Entry::arrEditSkillAddData];
    form.Heading("Edited levels and emitters of the added skills");
    form.Rows("editedSkill", list, [&](Form row, Lens<EditSkillAddData> skill, size_t i) {
        SkillChip(row, skill->id,
                  [panel = mPanel, skill] { panel->Popup<PopupEditSkillAddIntoUnit>().SetInfo(skill); });
        row.Delete(list, i);
    });
    form.Add("btnAddEditSkillAdd", "+ Edit an added skill", list, SkillEdits::FromDesign(kFirstSkill))
        .Span(1.7f);
}
