#include "units/damage/HarmlessHits.h"

#include <algorithm>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "framework/common/Text.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/heroes/Answers.h"
#include "model/heroes/UnitsGroup.h"
#include "model/sound/SoundManager.h"
#include "model/texts/Localization.h"
#include "units/overhead/SpeechUnit.h"
#include "units/records/DamageIntoUnit.h"
#include "units/unit/BaseUnit.h"

bool HarmlessHits::IsOne(const DamageIntoUnit& hit) {
    constexpr float kLeastStrength = 3, kNextToNothing = 0.05f;
    const InfoBlow& blow = hit.infoAttack.baseData;
    if (blow.raceAttack == TypeManager::ATTACK_RACE_REGEN_HEAL) return false;
    const float strength = blow.damRateAttack * float(std::max(hit.baseDmgAtkMelee, hit.baseDmgAtkRange));
    return strength >= kLeastStrength && float(hit.damageNhan) <= std::max(kNextToNothing * strength, 1.f);
}

HarmlessHits::Kind::Kind(const BaseUnit& victim) {
    // Elsewhere the player has no choice of heroes.
    if (!victim.IsFoe() || !MainGamePlay::IsMission() || !GameData::Instance()) return;
    const auto* devil = static_cast<const CharacterData*>(
        GameData::Instance()->UnitsGroup()->GetUnitDataByOldId(false, victim.idUnit));
    if (!devil || devil->baseData().recruitable) return;
    CharacterData* feared = Answers(*devil).Best();
    if (!feared) return;
    std::string key = "UNIT_TALK_UNHURT_" + std::to_string(devil->Id());
    if (!Localization::Has(key)) key = "UNIT_TALK_UNHURT";
    line = Utilities::Common::Format(Localization::Get(key), feared->GetName());
    idFeared = feared->baseData().oldId;
}

void HarmlessHits::Show(const BaseUnit& victim, const DamageIntoUnit& hit) {
    constexpr double kQuietSeconds = 0.7;
    constexpr float kSecondsOfLine = 4, kAsLargeAsNumbers = 1.8f;
    constexpr engine::Color kGrey{0.72f, 0.75f, 0.82f};
    MainGamePlay& battle = *MainGamePlay::Instance;
    ControlPoolsGP& pools = *battle.controlPoolsGP;
    pools.ShowBulletHItArmor(victim.trMySelf->SeenPosition(), false);

    // Its guns are not the player's choice, and must not use up the line that is meant for a hero.
    if (hit.idUnit == Config::ID_CB_BASE_ALLY) return;
    Kind& kind = mKinds.try_emplace(victim.idUnit, victim).first->second;
    // Some do with a skill what their usual attack can't, and would be confused to hear their own name. The
    // line comes only once, so it waits until it can be read.
    if (!kind.line.empty() && kind.idFeared != hit.idUnit &&
        std::ranges::none_of(battle.listSpeechUnit, &SpeechUnit::IsShown)) {
        pools.ShowSpeedBubble(kind.line, victim.trMySelf, true, kSecondsOfLine);
        kind.line.clear();
    }
    if (battle.timePlayBattle < kind.quietUntil) return;
    kind.quietUntil = battle.timePlayBattle + kQuietSeconds;
    SoundManager::PlayInBattle(IDs::SOUND_CB_GUARD_ATK);
    victim.ShowWord("0", kGrey, kAsLargeAsNumbers);
}
