#pragma once
#include <map>
#include <string>

class BaseUnit;
struct DamageIntoUnit;

// Tells the player that a hit was in vain: sparks, and now and then a 0. The first of each kind of devil also
// says in a line of his own which hero he would rather not meet.
class HarmlessHits {
public:
    // Whether next to nothing was left of it.
    static bool IsOne(const DamageIntoUnit& hit);
    void Show(const BaseUnit& victim, const DamageIntoUnit& hit);

private:
    struct Kind {
        explicit Kind(const BaseUnit& victim);

        double quietUntil = 0;  // of the battle's time
        std::string line;       // until it is said
        int idFeared = 0;       // the battle's id of the hero in it
    };

    std::map<int, Kind> mKinds;  // by the battle's unit id
};
