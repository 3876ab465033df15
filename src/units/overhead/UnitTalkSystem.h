#pragma once
#include <array>
#include <map>
#include <string>

// What a kind of unit may say when it appears and when it dies.
struct InfoUnitTalk {
    std::array<std::string, 3> talk_appear, talk_die;
};

// The lines of the units, from the texts "UNIT_TALK_APPEAR_{id}_1" to "UNIT_TALK_DIE_{id}_3". One in four
// speaks, and after a line nobody says one of that sort for 15 seconds.
class UnitTalkSystem {
public:
    void SetupInfoTalk(int idUnit);  // a unit without a first line has none
    bool CheckCanTalk(int idUnit) const { return MaySpeak(mAppear, idUnit); }
    bool CheckCanTalkDie(int idUnit) const { return MaySpeak(mDie, idUnit); }
    // One of the three lines, or an empty text. The pause begins either way.
    std::string GetTalkAppear(int idUnit) { return Speak(mAppear, &InfoUnitTalk::talk_appear, idUnit); }
    std::string GetTalkDie(int idUnit) { return Speak(mDie, &InfoUnitTalk::talk_die, idUnit); }
    void UpdateMe(float deltaTime);

    void CanTalk() { mAppear.isCanTalk = true; }
    void CanTalkDie() { mDie.isCanTalk = true; }
    void ActiveTalk() { mAppear = {false, 0}; }
    void ActiveTalkDie() { mDie = {false, 0}; }

private:
    struct Pause {
        bool isCanTalk = true;
        float countTime = 0;
    };
    bool MaySpeak(const Pause& pause, int idUnit) const;
    std::string Speak(Pause& pause, std::array<std::string, 3> InfoUnitTalk::*lines, int idUnit);

    std::map<int, InfoUnitTalk> dicTalk;
    Pause mAppear, mDie;
};
