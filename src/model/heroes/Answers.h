#pragma once
#include <vector>

#include "model/heroes/CharacterData.h"

// Who can hurt a devil, of the heroes whom the player has and of those still to come.
struct Answers {
    explicit Answers(const CharacterData& devil);

    std::vector<CharacterData*> heroes;  // the player's own, the best first
    CharacterData* next = nullptr;       // the first to come who does better than all of them, if any
    bool isEverybody = true;             // no hero fights this devil in vain

    CharacterData* Best() const { return heroes.empty() ? next : heroes.front(); }

    // What his attacks bring home of their strength; 1 where the devil resists nothing.
    static float ShareOf(const CharacterData& hero, const CharacterData& devil);
    // What he does to it for his price, his training left aside but for what it takes to pierce armour. So
    // this tells who is worth training against it.
    static float TalentOf(const CharacterData& hero, const CharacterData& devil);
};
