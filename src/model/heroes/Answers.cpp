#include "model/heroes/Answers.h"

#include <algorithm>

#include "model/GameData.h"
#include "model/IDs.h"
#include "model/design/unit/Harm.h"
#include "model/heroes/UnitsGroup.h"

namespace {

float ShareOf(const CharacterData& hero, const CharacterData& devil) {
    auto designOf = [](const CharacterData& unit) -> const InfoUnit& {
        return SetInfoUnitScriptable::Of(unit.baseData().oldId).infoUnit;
    };
    const float attack = std::max(hero.GetAtk(true, true), hero.GetAtk(false, true));
    return Harm::Share(designOf(hero), int(attack), designOf(devil));
}

}  // namespace

bool Answers::CanHurt(const CharacterData& hero, const CharacterData& devil) {
    return ShareOf(hero, devil) > Harm::kHardly;
}

Answers::Answers(const CharacterData& devil) {
    struct Answer {
        CharacterData* hero;
        float share;
    };
    std::vector<Answer> owned, others;
    for (UnitData* unit : GameData::Instance()->UnitsGroup()->GetUnits(true, false)) {
        auto* hero = static_cast<CharacterData*>(unit);
        const float share = ShareOf(*hero, devil);
        if (share <= Harm::kHardly)
            isEverybody = false;
        else if (hero->Unlocked())
            owned.push_back({hero, share});
        else if (hero->baseData().unlockCondition == IDs::UNLOCK_BY_MISSION)
            others.push_back({hero, share});
    }
    std::ranges::stable_sort(owned, std::greater(), &Answer::share);
    for (const Answer& answer : owned) heroes.push_back(answer.hero);

    const float best = owned.empty() ? 0 : owned.front().share;
    std::erase_if(others, [&](const Answer& answer) { return answer.share <= best; });
    auto first = std::ranges::min_element(
        others, {}, [](const Answer& answer) { return answer.hero->baseData().conditionValue; });
    if (first != others.end()) next = first->hero;
}
