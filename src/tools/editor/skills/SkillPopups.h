#pragma once
#include "model/design/unit/InfoSkillUnit.h"
#include "tools/editor/common/EditorPopup.h"

// A skill that is edited for one entry: which one it is, its levels and its emitter.
class PopupEditSkillAddIntoUnit : public EditorPopup {
public:
    FIELDS(PopupEditSkillAddIntoUnit)
    void SetInfo(Lens<EditSkillAddData> skill);

private:
    void Build() override;
    void BuildLevels(Form form);
    void BuildEmitter(Form form);

    Lens<EditSkillAddData> mSkill;
};

// The numbers of one level.
class PopupEditLevelSkillAdd : public EditorPopup {
public:
    FIELDS(PopupEditLevelSkillAdd)
    void SetInfo(Lens<InfoLevelSkill> table, size_t indexLV);

private:
    void Build() override;

    Lens<InfoLevelSkill> mTable;
    size_t mLevel = 0;
};

// One turn of an emitter (bo phat).
class PopupEditBoPhatSkill : public EditorPopup {
public:
    FIELDS(PopupEditBoPhatSkill)
    void SetInfo(Lens<BoPhatSkillData> emitter, size_t turn);

private:
    void Build() override;

    Lens<BoPhatSkillData> mEmitter;
    size_t mTurn = 0;
};
