/*
 * Drives the wave part of the stage editor by its buttons and fields and compares the stage in
 * memory, or the stored one, with what was pressed. Rows are addressed by their place, so each
 * delete or move changes which entry the next name means. The last test calls SkillEdits directly,
 * without the editor.
 */
#include "tools/editor/StageEditorRun.h"
#include "tools/editor/skills/SkillEdits.h"

namespace {

class WaveEditor : public StageEditorRun {
protected:
    void OpenEntries(const std::string& entries) {
        OpenStage(R"({"waves": [{"listEnemys": [)" + entries + "]}]}");
        PressAll({"btnShowWave", "wave0/btnEdit", "btnEditUnit"});
    }
    // The reference points into a vector, so fetch it anew after entries were added, deleted or
    // moved.
    static InfoEnemyWave& Entry(size_t index) { return Stage().waves[0].listEnemys.at(index); }
};

TEST_F(WaveEditor, NormalWavesAreNumberedByPlaceAndTriggerWavesByTheAuthor) {
    OpenStage(
        R"({"waves": [{"id": 0, "typeWave": 1, "delayWave": 8}, {"id": 1, "typeWave": 2, "delayWave": 20,
        "listEnemys": [{"id": 1, "amount": 3}, {"id": 7, "amount": 0}, {"id": 1, "amount": 2}]}],
        "listTriggerWaves": [{"id": 4}, {"id": 9}]})");
    // Up on the first row and down on the last must change nothing. Only the last press moves a
    // wave, so the order is then: delay 20, delay 8, the new one.
    PressAll({"btnShowWave", "btnAdd", "wave0/btnUp", "wave2/btnDown", "wave1/btnUp"});
    Shot("waves");
    EXPECT_EQ(TextOf("wave0/unit1") + TextOf("wave0/unit7"), "x5x0");
    Press("wave1/btnEdit");
    EXPECT_EQ(TextOf("txtTitle"), "Normal - W2");
    // Emptied inside the wave, the field leaves the delay at 8; emptied in the list's row further
    // down, it sets 0.
    Fill("inputDelayWave", "");
    EXPECT_EQ(Stage().waves[1].delayWave, 8);
    Shot("wave");
    Press("btnDelete");
    ASSERT_EQ(Stage().waves.size(), 2u);
    EXPECT_EQ(Stage().waves[0].delayWave, 20);
    EXPECT_EQ(Stage().waves[1].id, 1);
    Fill("wave0/inputDelayWave", "");
    EXPECT_EQ(Stage().waves[0].delayWave, 0);

    PressAll({"toggleWaveTrigger", "btnAdd"});
    // Trigger wave 9 exists already, so the number is refused.
    probe.DoAll("type 9\nkey Enter");
    EXPECT_TRUE(Find("txtError"));
    PressAll({"btnCancel", "wave0/btnEdit", "btnDelete"});
    ASSERT_EQ(Stage().listTriggerWaves.size(), 1u);
    EXPECT_EQ(TextOf("wave0/txtTitle"), "Wave 9");
}

TEST_F(WaveEditor, KeysAreTheSmallestFreeOnes) {
    OpenEntries(R"({"id": 1, "amount": 3, "keyDicUse": [1, 2, 4]}, {"id": 1, "amount": 2})");
    PressAll({"entry1/btnMore", "toggleIsUseKey"});
    // Entry 0 holds 1, 2 and 4, which leaves 3 and 5 for the two units here; a third unit gets 6.
    EXPECT_EQ(TextOf("txtKey"), "3,5");
    Fill("entry1/inputAmount", "3");
    EXPECT_EQ(TextOf("txtKey"), "3,5,6");
    Press("entry0/btnDel");
    // The test leaves open how far such an amount is cut down, but there must be one key for each
    // unit that remains.
    Fill("entry0/inputAmount", "2000000000");
    EXPECT_EQ(Entry(0).keyDicUse.size(), size_t(Entry(0).amount));
    Fill("entry0/inputAmount", "2");
    PressAll({"btnDone", "btnDone", "btnSave"});
    // The keys 1, 2 and 4 went with the deleted entry, so the two remaining units start from 1
    // again.
    EXPECT_EQ(Stored().listKeyUnitStart, (std::vector{1, 2}));
}

TEST_F(WaveEditor, RowsEditWhatTheyShowAfterADeleteAndAMove) {
    OpenEntries(
        R"({"id": 1, "amount": 1, "typeTag": 2}, {"id": 7, "amount": 4, "typeTag": 2, "keyLinkIntoUnit": [1, 2, 3],
                    "arrInfoSkillAdd": [{"id": 1}, {"id": 2}, {"id": 3}]})");
    Shot("entries");
    // The move makes unit 7 entry 0. Deleting link 1 turns 1, 2, 3 into 1, 3, and deleting skill 0
    // leaves skills 2 and 3, so link1 and skill1 now mean the former third ones.
    PressAll({"entry1/btnUp", "entry0/btnMore", "link1/btnDel", "skill0/btnDel", "skill1/btnEdit"});
    Shot("skills");
    PressAll({"choice9", "btnAddDKTriggerWave", "btnAddDKTriggerHelp", "toggleIsChangeColor"});
    Fill("link1/inputKey", "8");
    Fill("skill1/inputLevel", "4");
    // Colours are typed on a scale of 255 and stored as a fraction that may exceed 1: 510 gives 2.
    // The 1e39 below is too large for a float and leaves the resistance at 0.
    Fill("inputColorNormalG", "510");
    Fill("inputFireRes", "1e39");
    Shot("entry-unfolded");
    EXPECT_TRUE(Entry(0).isTriggerWave && Entry(0).isTriggerHelp);
    Press("trigger0/btnDel");

    const InfoEnemyWave& entry = Entry(0);
    EXPECT_EQ(entry.keyLinkIntoUnit, (std::vector{1, 8}));
    EXPECT_EQ(engine::WriteJson(entry.arrInfoSkillAdd).dump(), R"([{"id":2,"level":0},{"id":9,"level":4}])");
    EXPECT_EQ(entry.colorNormalG, 2);
    EXPECT_EQ(entry.fireResistAdd, 0);
    EXPECT_TRUE(!entry.isTriggerWave && entry.isTriggerHelp);

    PressAll({"entry1/btnAvatarChosseUnit", "choice22", "btnAdd"});
    EXPECT_EQ(Entry(2).id, 22);
}

TEST_F(WaveEditor, AnEditedSkillHasLevelsAndTurnsOfItsOwn) {
    OpenEntries(R"({"id": 1, "arrEditSkillAddData": [{"id": 6, "infoLevelSkill": {"levelMax": 3},
                    "boPhatSkillData": {"id": 2, "amountItem": [5, 6, 7], "speedItem": [1]}}]})");
    PressAll(
        {"btnMore", "editedSkill0/btnEdit", "btnAddLevel", "btnAddLevel", "btnAddLevel", "level2/btnEdit"});
    Fill("inputValue0", "1.5");
    Shot("level");
    // Both deletes shift what follows. The 1.5 typed into level 2 ends up second, and the amounts
    // 5, 6, 7 become 5, 7, then 5, 7, 0 with the added turn. So turn1 edits the 7, and 2.7 is cut
    // to 2.
    PressAll({"btnBack", "level1/btnDel", "turn1/btnDel", "btnAddFireBoPhat", "turn1/btnEdit"});
    Fill("amountItemInput", "2.7");
    Fill("offsetFireYInput", "-1");
    Shot("turn");
    Press("btnBack");
    Shot("skill");

    const EditSkillAddData& skill = Entry(0).arrEditSkillAddData[0];
    ASSERT_EQ(skill.infoLevelSkill.infoAbilityLevelSkills.size(), 5u);
    EXPECT_EQ(skill.infoLevelSkill.infoAbilityLevelSkills[0].values, (std::vector{6.f, 1.5f}));
    EXPECT_EQ(skill.infoLevelSkill.infoAbilityLevelSkills[1].values[0], 1) << "a level keeps its damage";
    EXPECT_EQ(skill.infoLevelSkill.levelMax, 3);
    EXPECT_EQ(skill.boPhatSkillData.amountItem, (std::vector{5, 2, 0}));
    // The list came with one speed for three turns and is filled up with zeros.
    EXPECT_EQ(skill.boPhatSkillData.speedItem, (std::vector{1.f, 0.f, 0.f}));
    EXPECT_EQ(skill.boPhatSkillData.offsetFire.at(1).y, -1);

    Press("toggleHasBoPhat");
    EXPECT_FALSE(Find("turn0"));
    // Switching back on starts from new data, so the id is 1 and not the earlier 2.
    Press("toggleHasBoPhat");
    EXPECT_EQ(skill.boPhatSkillData.id, 1);
    Press("btnReloadBoPhatSkillEdit");
    EXPECT_EQ(engine::WriteJson(skill), engine::WriteJson(SkillEdits::FromDesign(6)));
}

TEST_F(WaveEditor, ANewLevelBringsTheNumbersThatTheTableLacks) {
    EditSkillAddData skill{6, {2, {{TypeManager::TYPE_ABILITY_LU_DMG_BASE, {1, 2}}}}, {}};
    SkillEdits::AddLevel(skill);
    // This refers to the list itself, not to a row, so it stays valid while AddLevel adds rows.
    const auto& table = skill.infoLevelSkill.infoAbilityLevelSkills;
    ASSERT_EQ(table.size(), 5u);
    // A row that exists repeats its last number for the new level; a missing row is filled for all
    // three levels.
    EXPECT_EQ(table[0].values, (std::vector{1.f, 2.f, 2.f}));
    EXPECT_EQ(table[1].typeAbilityLU, TypeManager::TYPE_ABILITY_LU_COUNTDOWN);
    EXPECT_EQ(table[1].values, (std::vector{6.f, 6.f, 6.f}));

    for (int i = 0; i < 3; ++i) SkillEdits::DeleteLevel(skill.infoLevelSkill, 0);
    SkillEdits::AddLevel(skill);
    EXPECT_EQ(table[0].values, std::vector{6.f}) << "as designed, where no level was left";
}

}  // namespace
