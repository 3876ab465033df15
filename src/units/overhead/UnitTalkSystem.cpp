#include "units/overhead/UnitTalkSystem.h"

#include "engine/base/Random.h"
#include "model/texts/Localization.h"

namespace {

constexpr float kTimeWaitTalk = 15;

// Most units have no lines, which is no fault.
std::string TalkLine(const char* sort, int idUnit, size_t number) {
    std::string key =
        std::string("UNIT_TALK_") + sort + '_' + std::to_string(idUnit) + '_' + std::to_string(number);
    return Localization::Has(key) ? Localization::Get(key) : std::string();
}

}  // namespace

void UnitTalkSystem::SetupInfoTalk(int idUnit) {
    if (dicTalk.contains(idUnit) || TalkLine("APPEAR", idUnit, 1).empty()) return;
    InfoUnitTalk& talk = dicTalk[idUnit];
    for (size_t i = 0; i < talk.talk_appear.size(); ++i) {
        talk.talk_appear[i] = TalkLine("APPEAR", idUnit, i + 1);
        talk.talk_die[i] = TalkLine("DIE", idUnit, i + 1);
    }
}

bool UnitTalkSystem::MaySpeak(const Pause& pause, int idUnit) const {
    return dicTalk.contains(idUnit) && pause.isCanTalk && engine::LooksRandom::Range(0, 4) == 2;
}

std::string UnitTalkSystem::Speak(Pause& pause, std::array<std::string, 3> InfoUnitTalk::*lines, int idUnit) {
    pause = {false, 0};
    auto talk = dicTalk.find(idUnit);
    return talk == dicTalk.end() ? std::string()
                                 : (talk->second.*lines)[size_t(engine::LooksRandom::Range(0, 3))];
}

void UnitTalkSystem::UpdateMe(float deltaTime) {
    for (Pause* pause : {&mAppear, &mDie}) {
        if (pause->isCanTalk) continue;
        pause->countTime += deltaTime;
        pause->isCanTalk = pause->countTime >= kTimeWaitTalk;
    }
}
