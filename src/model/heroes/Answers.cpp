#include "model/heroes/Answers.h"

#include <algorithm>

#include "model/GameData.h"
#include "model/IDs.h"
#include "model/design/unit/Harm.h"
#include "model/heroes/UnitsGroup.h"

namespace {

bool FightsHandToHand(const CharacterData& hero) { return hero.baseData().mainAttackType == IDs::MELEE; }

// What he does in a second for each bit of food that he costs, or of rage, which comes more slowly.
float WorthOf(const CharacterData& hero, bool isTrained = true) {
    constexpr int kFoodForRage = 3;
    const int rage = hero.baseData().rageRequired;
    const int price = std::max(rage > 0 ? rage * kFoodForRage : hero.GetDeloyCost(), 1);
    const bool isMelee = FightsHandToHand(hero);
    return hero.GetAtk(isMelee, isTrained) / std::max(hero.GetAtkSpeed(isMelee, isTrained), 0.1f) /
           float(price);
}

}  // namespace

float Answers::ShareOf(const CharacterData& hero, const CharacterData& devil) {
    auto designOf = [](const CharacterData& unit) -> const InfoUnit& {
        return SetInfoUnitScriptable::Of(unit.baseData().oldId).infoUnit;
    };
    return Harm::Share(designOf(hero), int(hero.GetAtk(FightsHandToHand(hero), true)), designOf(devil));
}

float Answers::TalentOf(const CharacterData& hero, const CharacterData& devil) {
    return ShareOf(hero, devil) * WorthOf(hero, false);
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
    // A trained hero with a small share does more than a beginner with the whole of his.
    std::ranges::stable_sort(owned, std::greater(),
                             [](const Answer& answer) { return answer.share * WorthOf(*answer.hero); });
    float best = 0;
    for (const Answer& answer : owned) {
        heroes.push_back(answer.hero);
        best = std::max(best, answer.share);
    }
    std::erase_if(others, [&](const Answer& answer) { return answer.share <= best; });
    auto first = std::ranges::min_element(
        others, {}, [](const Answer& answer) { return answer.hero->baseData().conditionValue; });
    if (first != others.end()) next = first->hero;
}
