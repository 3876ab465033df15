#pragma once

#include "../dsp/Signal.h"
#include "../dsp/Take.h"

#include <string>
#include <vector>

// An effect of the game. Its place in the list only names its files; its row in assets/sound/sounds.json
// gives the number by which the game asks for it.
struct Effect {
    std::string name;
    int takes;    // recordings that the game plays in turn
    double trim;  // decibels against the common loudness, for what is heard all the time
    Signal (*record)(Take& take);
};

const std::vector<Effect>& Effects();

// Menus, and what happens to the battle as a whole.
Signal PopupOpen(Take& take);
Signal PopupClose(Take& take);
Signal Click(Take& take);
Signal BuyUnit(Take& take);
Signal PowerUp(Take& take);
Signal Reward(Take& take);
Signal BattleStart(Take& take);
Signal FinalWave(Take& take);
Signal Victory(Take& take);
Signal GameOver(Take& take);

// Weapons and what they strike.
Signal Explosion(Take& take);
Signal PoisonExplosion(Take& take);
Signal Rifle(Take& take);
Signal Slash(Take& take);
Signal Swing(Take& take);
Signal LightWhoosh(Take& take);
Signal HeavyWhoosh(Take& take);
Signal Punch(Take& take);
Signal RockHit(Take& take);
Signal SmithHit(Take& take);
Signal ShieldHit(Take& take);
Signal TruckHit(Take& take);
Signal DevilBaseHit(Take& take);

// Bodies: steps and falls.
Signal BodyFall(Take& take);
Signal SoftStep(Take& take);
Signal BigStep(Take& take);
Signal DogStep(Take& take);
Signal LightArmourStep(Take& take);
Signal HeavyArmourStep(Take& take);
Signal HeavyArmourStepOnStone(Take& take);

// Voices.
Signal ManHit(Take& take);
Signal WomanHit(Take& take);
Signal DevilHit(Take& take);
Signal DevilAttack(Take& take);
Signal BigDevilAttack(Take& take);
Signal DogBite(Take& take);
Signal DogHit(Take& take);
Signal DogDie(Take& take);

// Skills and magic.
Signal EarthSkill(Take& take);
Signal GuardSkill(Take& take);
Signal EvilSkill(Take& take);
Signal Wind(Take& take);
Signal WitchBolt(Take& take);
Signal WitchSpell(Take& take);
