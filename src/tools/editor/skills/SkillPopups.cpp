/*
 * Builds three popups that edit a skill in place, through lenses onto the caller's data. The first
 * shows the skill with a card for each level and turn, and opens the other two with a lens and an
 * index. Those even out the parallel lists before they show, because their forms read one index
 * from each list. Changes to the structure go through SkillEdits, while single numbers are bound
 * straight to their fields.
 */
#include "tools/editor/skills/SkillPopups.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/design/TypeManager.h"
#include "tools/editor/common/CreateMapAssetsCollection.h"
#include "tools/editor/common/Offers.h"
#include "tools/editor/skills/SkillEdits.h"

using Utilities::Common::Format;

// ---- the skill

void PopupEditSkillAddIntoUnit::SetInfo(Lens<EditSkillAddData> skill) {
    mSkill = std::move(skill);
    Show();
}

void PopupEditSkillAddIntoUnit::Build() {
    Form form = Begin("Edited skill", 6);
    // Shared by the picker and the reset button. It replaces the whole skill, so edited levels and
    // turns are lost in both cases, even when the same skill is picked again.
    auto take = [this](int id) { *mSkill = SkillEdits::FromDesign(id); };
    Choice kind = CreateMapAssetsCollection::instance().GetIconSkillAdd(mSkill->id);
    form.Chip("btnAvatarChosse", kind, kind.WithId(),
              [this, take] { Popup<PopupChoise>().SetInfo(Offers::Skills(), take); })
        .Span(2);
    // Reads the id at the click, so it resets to the skill that is chosen by then.
    form.Button("btnReloadBoPhatSkillEdit", "Reset to its design", [this, take] { take(mSkill->id); })
        .Span(1.5f)
        .AtRight();
    BuildLevels(form);
    BuildEmitter(form);
    Done();
}

void PopupEditSkillAddIntoUnit::BuildLevels(Form form) {
    auto table = mSkill[&EditSkillAddData::infoLevelSkill];
    form.Heading("Levels");
    // The cell's name counts from 0 and its label from 1: index 0 is "level0" and reads "Level 1".
    // The callbacks keep the index, which is what SkillEdits expects.
    for (size_t i = 0; i < SkillEdits::CountLevels(*table); ++i) {
        Form row = form.Card(Format("level{0}", i), 1.5f, 1.33f);
        row.Button("btnEdit", Format("Level {0}", i + 1),
                   [this, table, i] { Popup<PopupEditLevelSkillAdd>().SetInfo(table, i); });
        row.Delete([table, i] { SkillEdits::DeleteLevel(*table, i); });
    }
    // For a skill without levels, this makes a first one from the numbers of its design.
    form.Button("btnAddLevel", "+ Level", [this] { SkillEdits::AddLevel(*mSkill); })
        .Tint(Ink::kMain)
        .OnNewLine();
}

void PopupEditSkillAddIntoUnit::BuildEmitter(Form form) {
    constexpr int kFirstEmitter = 1;
    auto emitter = mSkill[&EditSkillAddData::boPhatSkillData];
    form.Heading("Emitter");
    form.Switch("toggleHasBoPhat", "Throws its items in turns", emitter->id > 0,
                [this, emitter](bool on) {
                    // An id of 0 means that there is no emitter. Switching off clears only the id
                    // and leaves the other values; switching on loads the design of the first
                    // emitter over them. If that design is unknown, the id goes back to 0 and the
                    // switch stays off.
                    if (!on || !SkillEdits::TakeEmitter(*emitter, kFirstEmitter)) emitter->id = 0;
                    // The fields below depend on the id, so the form has to be built again.
                    Refresh();
                })
        .Span(0);
    // Without an emitter the form ends after the switch.
    if (emitter->id <= 0) return;

    Choice kind = CreateMapAssetsCollection::instance().GetIconBoPhatSkillAdd(emitter->id);
    form.Chip("btnBoPhatAvatar", kind, kind.WithId(),
              [this, emitter] {
                  // Picking a kind copies its whole design, so the turns below are replaced too.
                  // An unknown one leaves the emitter alone.
                  Popup<PopupChoise>().SetInfo(Offers::Emitters(),
                                               [emitter](int id) { SkillEdits::TakeEmitter(*emitter, id); });
              })
        .Span(2);
    form.Number("inputStandTimeActive", "Lasts (s)", emitter[&BoPhatSkillData::standTimeActive]);
    form.Switch("toggleIsForcusTarget", "Aims at the target", emitter[&BoPhatSkillData::isFocusTarget])
        .Span(0);
    // The amounts set the number of turns, as in SkillEdits, so a longer list of another value
    // adds no card.
    for (size_t i = 0; i < emitter->amountItem.size(); ++i) {
        Form row = form.Card(Format("turn{0}", i), 1.5f, 1.33f);
        row.Button("btnEdit", Format("Turn {0}", i + 1),
                   [this, emitter, i] { Popup<PopupEditBoPhatSkill>().SetInfo(emitter, i); });
        row.Delete([emitter, i] { SkillEdits::DeleteTurn(*emitter, i); });
    }
    form.Button("btnAddFireBoPhat", "+ Turn", [emitter] { SkillEdits::AddTurn(*emitter); })
        .Tint(Ink::kMain)
        .OnNewLine();
}

// ---- a level

void PopupEditLevelSkillAdd::SetInfo(Lens<InfoLevelSkill> table, size_t indexLV) {
    mTable = std::move(table);
    mLevel = indexLV;
    // Must run before the form is built, which reads this level from each ability. A shorter list
    // would have no value at that index.
    SkillEdits::PadLevels(*mTable);
    Show();
}

void PopupEditLevelSkillAdd::Build() {
    Form form = Begin(Format("Level {0}", mLevel + 1), 5);
    auto abilities = mTable[&InfoLevelSkill::infoAbilityLevelSkills];
    // The rows follow the table's own order, and an ability without a known name still gets its
    // field, labelled "unknow".
    for (size_t i = 0; i < abilities->size(); ++i)
        form.Number(Format("inputValue{0}", i), SkillEdits::NameOfAbility(abilities[i]->typeAbilityLU),
                    abilities[i][&InfoAbilityLevelSkill::values][mLevel]);
    form.Hint("Seconds between two uses, factor of the damage, charges, and how near a target must be.");
    Done();
}

// ---- a turn

void PopupEditBoPhatSkill::SetInfo(Lens<BoPhatSkillData> emitter, size_t turn) {
    mEmitter = std::move(emitter);
    mTurn = turn;
    // Gives each list a value for this turn before the form binds to it. It also cuts what lies
    // beyond the last amount.
    SkillEdits::PadTurns(*mEmitter);
    Show();
}

void PopupEditBoPhatSkill::Build() {
    using Emitter = BoPhatSkillData;
    // Turns a list member of the emitter into a lens on this turn's value in it, so the fields
    // below write straight into the parallel lists.
    auto slot = [this](auto list) { return mEmitter[list][mTurn]; };
    Form form = Begin(Format("Turn {0}", mTurn + 1), 6);

    form.Heading("Items");
    Lens<int> amount = slot(&Emitter::amountItem);
    // Parsed by hand because the amount is an int. Text that isn't a number stores 0 and is
    // reported as wrong.
    form.Input(
        "amountItemInput", "How many", [amount] { return std::to_string(*amount); },
        [amount](const std::string& text) {
            // Converting a float that an int can't hold is undefined, so the value is clamped
            // first: 5000000000 becomes 1000000000. A fraction is cut, so 2.7 gives 2.
            constexpr float kMost = 1e9f;  // of what an int holds
            auto number = ParseFinite(text);
            *amount = int(std::clamp(number.value_or(0), -kMost, kMost));
            return number.has_value();
        });
    form.Number("delayTimeFireInput", "Wait before (s)", slot(&Emitter::delayTimeFire));
    form.Number("delayFireItemInTurnInput", "Between two (s)", slot(&Emitter::delayFireItemInTurn));
    form.Number("speedItemInput", "Speed", slot(&Emitter::speedItem));
    form.Number("distanceItemInput", "Distance", slot(&Emitter::distanceItem));

    form.Heading("Directions, in degrees");
    form.Number("minMainAngleFireInput", "Main, from", slot(&Emitter::minMainAngleFire));
    form.Number("maxMainAngleFireInput", "Main, to", slot(&Emitter::maxMainAngleFire));
    // A turn that the padding had to add to this list starts as NONE, which is one of the choices.
    form.Select("typeAngleFire", "How the items spread", slot(&Emitter::typeAngleFire),
                {{"NONE", TypeManager::TYPE_ANGLE_BP_FIRE_NONE},
                 {"SYMMETRIC", TypeManager::TYPE_ANGLE_BP_FIRE_SYMMETRIC},
                 {"RANDOM_AREA", TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_AREA},
                 {"RANDOM_SYMMETRIC", TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_SYMMETRIC},
                 {"RANDOM_LEFT_RIGHT", TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_LEFT_RIGHT}})
        .Span(2);
    form.Number("minAngleInput", "Step, from", slot(&Emitter::minAngle));
    form.Number("maxAngleInput", "Step, to", slot(&Emitter::maxAngle));

    form.Heading("Where they start, from the unit");
    // The offsets are points, so a second lens picks one coordinate out of this turn's value.
    form.Number("offsetFireXInput", "x", slot(&Emitter::offsetFire)[&engine::Vec2::x]);
    form.Number("offsetFireYInput", "y", slot(&Emitter::offsetFire)[&engine::Vec2::y]);
    Done();
}

REGISTER_COMPONENT(PopupEditSkillAddIntoUnit)
REGISTER_COMPONENT(PopupEditLevelSkillAdd)
REGISTER_COMPONENT(PopupEditBoPhatSkill)
