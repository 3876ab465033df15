#pragma once
#include <vector>

class BattleRun;
class InfoBtnSpawm;

// Plays as a good player would, with one finger and from what is on the screen: picks up what drops, taps
// skills when a foe is near, throws items into crowds, and buys the heroes that answer the devils on the
// field, behind a front line.
class KeenPlayer {
public:
    // With the battle ids of heroes, no other card is played; who stands there twice is wanted twice as much.
    explicit KeenPlayer(BattleRun& battle, std::vector<int> onlyCards = {})
        : mBattle(battle), mOnlyCards(std::move(onlyCards)) {}

    void Act();  // does the most urgent thing, if there is any, which takes some steps

private:
    bool LetGoOfHero();
    bool PickUpDrop();
    bool TapSkill();
    bool ThrowItem();
    bool BuyHero();
    float Wanted(const InfoBtnSpawm& card) const;  // 0: it is not played

    BattleRun& mBattle;
    std::vector<int> mOnlyCards;
};
