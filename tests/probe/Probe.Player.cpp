// The steps that say who is playing.
#include <sstream>

#include "engine/scene/World.h"
#include "model/GameData.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "probe/Probe.h"

namespace {

void ForOwnedHeroes(GameData& game, const std::function<void(UnitData&)>& change) {
    for (UnitData* hero : game.UnitsGroup()->GetUnitsUnlocked()) change(*hero);
}

template <class Upgradable>
void SetLevel(Upgradable& thing, int level) {
    thing.SetLevel(level);
    thing.RefreshData();
}

const std::map<std::string, void (*)(GameData&, int)> kFactsOfAPlayer{
    {"wins",
     [](GameData& game, int wins) {
         game.MissionsGroup()->SetCurrentMission(wins + 1);
         game.MissionsGroup()->SetCountMissionWin(wins);
     }},
    {"gold", [](GameData& game,
                int gold) { game.CurrenciesGroup()->AddGold(gold - game.CurrenciesGroup()->GetGold()); }},
    {"gems", [](GameData& game,
                int gems) { game.CurrenciesGroup()->AddCash(gems - game.CurrenciesGroup()->GetCash()); }},
    {"medals", [](GameData& game, int medals) { game.CurrenciesGroup()->SetMedal(medals); }},
    {"hero", [](GameData& game, int id) { game.UnitsGroup()->UnlockUnit(false, id); }},
    {"heroes",
     [](GameData& game, int count) {
         for (UnitData* hero : game.UnitsGroup()->GetUnits(true, false))
             if (count-- > 0) game.UnitsGroup()->UnlockUnit(false, hero->Id());
     }},
    {"item", [](GameData& game, int id) { game.UnitsGroup()->UnlockUnit(true, id); }},
    {"level",
     [](GameData& game, int level) {
         ForOwnedHeroes(game, [=](UnitData& hero) { hero.LoadInfo(1, level, hero.Rank()); });
     }},
    {"rank",
     [](GameData& game, int rank) {
         ForOwnedHeroes(game, [=](UnitData& hero) { hero.LoadInfo(1, hero.Level(), rank); });
     }},
    {"cook", [](GameData& game, int level) { SetLevel(*game.FoodGuyData(), level); }},
    {"truck", [](GameData& game, int level) { SetLevel(*game.VehicleData(), level); }},
    {"boss", [](GameData& game, int boss) { game.GameConfigGroup()->SetPlayingBoss(boss); }},
    {"boxes",
     [](GameData& game, int count) {
         while (game.MissionsGroup()->CountRequestWinStreak() < count)
             game.MissionsGroup()->AddCountRequestWinStreak();
     }},
    {"rescue", [](GameData& game, int id) { game.UnitsGroup()->RemainShowClaimHero(id); }},
    {"lent", [](GameData& game, int id) { game.MissionsGroup()->SetPreUnitIdWinstreakBox(id); }},
    {"rescued", [](GameData& game, int count) { game.UnitsGroup()->SetClaimHero(count); }},
    {"met",
     [](GameData& game, int count) {
         for (CharacterData* devil : game.UnitsGroup()->GetZombieUnits())
             if (count-- > 0) devil->View();
     }},
    {"fullSafes",
     [](GameData& game, int count) {
         for (int safe = 0; safe < count; ++safe) {
             game.SafeData()->UnlockSafe(safe);
             game.SafeData()->GetData<SafeData::TimerTask>(safe)->PassSeconds(24 * 3600);
         }
     }},
    {"spins", [](GameData& game, int count) { game.WheelData()->AddSpinCountGetReward(count); }},
    {"freeVideos", [](GameData& game, int bought) { game.GameConfigGroup()->SetFreeVideoAds(bought); }},
    {"taught", [](GameData& game, int) { game.TutorialsGroup()->FinishALLTutorialGetFirebase(); }},
    {"untaught", [](GameData& game, int tutorial) { game.TutorialsGroup()->Reset(tutorial); }}};

}  // namespace

bool Probe::SetUpPlayer(const std::string& facts) {
    if (!GameData::Instance()) engine::Object::Create("GameData")->AddComponent<GameData>();
    std::istringstream words(facts);
    for (std::string word; words >> word;) {
        size_t sign = word.find('=');
        auto fact = kFactsOfAPlayer.find(word.substr(0, sign));
        if (fact == kFactsOfAPlayer.end()) {
            engine::Log::Error("A player has no " + word);
            return false;
        }
        fact->second(*GameData::Instance(), sign == word.npos ? 1 : std::atoi(word.c_str() + sign + 1));
    }
    return true;
}
