#pragma once
#include <optional>
#include <vector>

#include "battle/player/BattleRun.h"
#include "units/records/InfoSkillUnitData.h"

// One hero or devil of the real cast shows one of its skills on a row of five dummies, in a real battle, and
// the trial writes down what happens. Its other skills are taken away and its plain attack only scratches, so
// that every wound is that skill's. With PICTURES=folder in the environment it leaves a picture of each
// moment there.
class Trial {
public:
    static constexpr int kPlainAttack = 0;  // in place of a skill's id
    static constexpr int kDummies = 5;
    enum class Target { Dummies, Base };  // the other side's base is then the only dummy

    // A hero comes from the player's team, with its perks.
    Trial(int idUnit, int idSkill, int rank, Target target = Target::Dummies);

    // Until the skill is used, with a tap if it wants one, and so long after that. False if it never is.
    bool Watch(float secondsAfter);

    // ---- What was seen. Strengths are percent of the unit's attack.
    struct Wound {
        int dummy = 0;
        float percent = 0, second = 0;
    };
    std::vector<Wound> wounds;
    int element = 0;  // of the strongest wound
    float stunSeconds = 0, chillSeconds = 0, pace = 1;
    float pushed = 0;    // the furthest that a dummy has gone
    float coolDown = 0;  // that the use began
    int attacksUntilUse = 0;
    bool hasWarned = false;

    float Strongest() const;
    int Victims() const;
    std::vector<Wound> OnFirstVictim() const;
    float Percent(int health) const { return 100 * float(health) / float(mAttack); }

    // ---- For what only shows when something is done to it
    BaseUnit& Friend();  // beside it, and badly hurt
    // What a hit of 100 takes from the unit, which gets it back.
    int Suffers(int typeAttack, int raceAttack = TypeManager::ATTACK_RACE_NORMAL);

    InfoSkillUnitData* Skill() const;
    static int Lost(const BaseUnit& of) { return of.unitHpData.maxHp - of.unitHpData.hp; }

    BattleRun battle;
    BaseUnit* unit = nullptr;
    std::vector<BaseUnit*> dummies;

private:
    // A dummy as it was a step ago.
    struct Watched {
        int health = 0;
        float x = 0;                         // until the skill's use
        int typeAttack = 0, raceAttack = 0;  // of the last hit
    };

    void PlaceDummies(int idDummy, int side);
    void WatchDummy(BaseUnit& dummy);
    void KeepOnlyTheSkill();
    bool IsUsed();
    void Look();
    void LookAtDummy(size_t index);
    void TakePicture();

    int mIdSkill, mKey = 0, mAttack = 1;
    float mNow = 0;
    std::optional<float> mUsedAt;
    std::vector<Watched> mWatched;
};
