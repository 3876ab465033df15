#include "model/missions/MissionsGroup.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/design/Rows.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"

static RewardInfo Gold(int amount) { return {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_GOLD, amount}; }
static RewardInfo Gems(int amount) { return {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, amount}; }
static RewardInfo Medals(int amount) { return {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_MEDAL, amount}; }

MissionsGroup::MissionsGroup(int id)
    : DataGroup(id),
      mMissions(GameData::GetTable<MissionDefinition>("Data/Missions", nullptr, /*mayBeEmpty=*/false)),
      mBossMissions(GameData::GetTable<MissionDefinition>("Data/BossMissions", &MissionDefinition::id)),
      mWinStreakRewards(GameData::GetTable<WinStreakRewardDefinition>(
          "Data/WinStreak", &WinStreakRewardDefinition::id, /*mayBeEmpty=*/false)) {
    for (auto& area : GameData::GetTable<AreaDefinition>("Data/Areas")) mAreas.emplace(area.id, area);
    // A table that does not read has said so. The home screen still needs somewhere to be.
    const bool hasAreas = !mAreas.empty();
    if (!hasAreas) mAreas[0];
    if (mMissions.empty()) mMissions.push_back({.id = 1, .area = mAreas.begin()->first});
    for (size_t row = 0; row < mMissions.size(); ++row) {
        int& area = mMissions[row].area;
        if (mAreas.contains(area)) continue;
        if (hasAreas)
            engine::Log::Error("Data/Missions: row " + std::to_string(row) +
                               ": area: " + IsNoneOf(area, std::views::keys(mAreas)));
        area = row > 0 ? mMissions[row - 1].area : mAreas.begin()->first;
    }
    std::ranges::stable_sort(mMissions, {}, &MissionDefinition::id);
}

void MissionsGroup::Mend() {
    DataGroup::Mend();
    if (CurrentMissionId() == 0 && CountMissionWin() == 0) mCurrentMissionId->SetValue(mMissions.at(0).id);
    if (!GetMissionById(CurrentMissionId())) mCurrentMissionId->MendTo(MissionAt(CountMissionWin() + 1));
    for (IntegerData* lent : {mPreUnitId, mPreUnitIdWinstreakBox})
        if (!GameData::Instance()->UnitsGroup()->IsHero(lent->Value())) lent->MendTo(-1);
    std::vector<int> bosses = CurrentBossMissions();
    std::erase_if(bosses,
                  [&](int id) { return !std::ranges::count(mBossMissions, id, &MissionDefinition::id); });
    mCurrentBossMissions->MendTo(bosses);
}

// Of a shorter campaign the last mission is played again and again.
int MissionsGroup::StartOfLoop() const {
    return std::min(int(Constants::START_STAGE_LOOP), int(mMissions.size()));
}

int MissionsGroup::MissionAt(int number) const {
    int count = int(mMissions.size()), loop = StartOfLoop();
    return number <= count ? number : loop + (number - count - 1) % (count - loop + 1);
}

void MissionsGroup::SetCurrentMission(int id) {
    mCurrentMissionId->SetValue(MissionAt(id));
    if (CountMissionWin() + 1 < id) SetCountMissionWin(id - 1);
}

// ---- look-ups

size_t MissionsGroup::PlaceOfCurrentMission() const {
    auto found = std::ranges::find(mMissions, CurrentMissionId(), &MissionDefinition::id);
    return found == mMissions.end() ? 0 : size_t(found - mMissions.begin());
}

const MissionDefinition& MissionsGroup::GetCurrentMission() const {
    return mMissions.at(PlaceOfCurrentMission());
}

const MissionDefinition* MissionsGroup::GetMissionById(int id) const {
    auto found = std::ranges::find(mMissions, id, &MissionDefinition::id);
    return found == mMissions.end() ? nullptr : &*found;
}

bool MissionsGroup::IsFirstMission() const {
    return CurrentMissionId() == 0 || CurrentMissionId() == mMissions.at(0).id;
}

const AreaDefinition* MissionsGroup::FindArea(int id) const {
    auto found = mAreas.find(id);
    return found == mAreas.end() ? nullptr : &found->second;
}

std::vector<const MissionDefinition*> MissionsGroup::GetListMissionInCurrentArea() const {
    std::vector<const MissionDefinition*> missions;
    for (const MissionDefinition& mission : mMissions)
        if (mission.area == GetCurrentMission().area) missions.push_back(&mission);
    return missions;
}

const MissionDefinition* MissionsGroup::GetCurrentBossMission() const {
    if (CurrentBossMissions().empty()) return nullptr;
    auto found = std::ranges::find(mBossMissions, CurrentBossMissions()[0], &MissionDefinition::id);
    return found == mBossMissions.end() ? nullptr : &*found;
}

int MissionsGroup::GetNextMissionHasBoss() const {
    if (CountMissionWin() < int(mMissions.size()) - 1)
        for (const MissionDefinition& mission : mMissions)
            if (mission.id > CurrentMissionId() && mission.bossMissionId != 0) return mission.id;
    return CountMissionWin() / 10 * 10 + 11;
}

std::vector<int> MissionsGroup::ItemsWon(int wins) const {
    std::vector<int> items;
    for (const MissionDefinition& mission : mMissions)
        for (size_t i = 0; mission.id <= wins && i < mission.rewardIds.size(); ++i)
            if (mission.rewardTypes.at(i) == IDs::REWARD_TYPE_UNLOCK_SKILL && mission.rewardIds[i] >= 0)
                items.push_back(mission.rewardIds[i]);
    return items;
}

// ---- battles

std::vector<RewardInfo> MissionsGroup::WinMission() {
    RemovePreUnit();
    size_t place = PlaceOfCurrentMission();
    const MissionDefinition& mission = mMissions.at(place);
    std::vector<RewardInfo> rewards;
    for (size_t i = 0; i < mission.rewardIds.size(); ++i)
        rewards.push_back({mission.rewardTypes.at(i), mission.rewardIds[i], mission.rewardValues.at(i)});
    rewards.push_back(Gold(LogicAPI::GetRewardGoldByMission(1, 1)));
    rewards.push_back(Gems(!mission.hasBoss ? 5 : mission.bigBoss ? 30 : 15));

    mCountWinStreak->SetValue(CountWinStreak() + 1);
    bool isLast = place + 1 == mMissions.size();
    const MissionDefinition& next = mMissions.at(isLast ? size_t(StartOfLoop() - 1) : place + 1);
    mCurrentMissionId->SetValue(next.id);
    if (!isLast && next.bossMissionId != 0) mCurrentBossMissions->Add(next.bossMissionId);
    SetCountMissionWin(CountMissionWin() + 1);
    return rewards;
}

// A devil that has fallen is one that the player has met, however the battle ends.
static void MeetDevils(const std::map<int, int>& kills) {
    for (auto [unitId, count] : kills)
        if (CharacterData* unit = GameData::Instance()->UnitsGroup()->GetCharacterData(unitId);
            unit && !unit->baseData().recruitable && !unit->Viewed())
            unit->View();
}

std::vector<RewardInfo> MissionsGroup::Cleared(int mode, const std::map<int, int>& kills) {
    GameData& game = *GameData::Instance();
    MeetDevils(kills);
    for (auto [unitId, count] : kills)
        if (auto* unit = game.UnitsGroup()->GetCharacterData(unitId)) unit->AddKillsCount(count);
    switch (mode) {
        case Config::TYPE_MODE_DESTROY_BARRIER:
        case Config::TYPE_MODE_DESTROY_BARRIER_BONUS:
            return WinMission();
        case Config::TYPE_MODE_BOSS: {
            std::vector<RewardInfo> rewards{Gold(LogicAPI::GetRewardGoldBoss()),
                                            Gems(LogicAPI::GetRewardGemBoss())};
            game.GameConfigGroup()->PlayingBossAdd();
            return rewards;
        }
        case Config::TYPE_MODE_DESTROY_BARRIER_PVP:
            return {Gold(LogicAPI::GetRewardGoldWinByPVP(1, 1, 0)), Gems(2), Medals(3)};
        default:
            return {Gold(3 * LogicAPI::GetRewardGoldByMission(1, 1))};
    }
}

std::vector<RewardInfo> MissionsGroup::Lose(int mode, const std::map<int, int>& kills) {
    MeetDevils(kills);
    if (mode == Config::TYPE_MODE_BOSS) return {};
    if (mode == Config::TYPE_MODE_DESTROY_BARRIER_PVP)
        return {Gold(LogicAPI::GetRewardGoldLoseByPVP(1, 1, 0)), Medals(1)};
    if (Config::IsMissionMode(mode)) {
        RemovePreUnit();
        mCountWinStreak->SetValue(0);
    }
    int total = 0;
    for (auto [unitId, count] : kills) total += count;
    return {Gold(LogicAPI::GetRewardGoldLoseByMission(1, 1, total))};
}

// ---- the box before a battle

// The first boxes teach what a box can hold: after some wins a hero to borrow, after others a power-up.
static RewardInfo PickFirstBoxes(int wins) {
    static constexpr int powerUps[] = {IDs::PW_POWER, IDs::PW_PROTECT, IDs::PW_REGEN};
    bool coin = engine::Random::Range(0, 2) == 0;
    int hero = GameData::Instance()->UnitsGroup()->GetIdUnitBasicLockRd();
    int powerUp = powerUps[engine::Random::Range(0, 3)];
    bool lendsHero = wins < 3 ? coin : wins != 4 && wins != 6;
    if (lendsHero && hero >= 0) return {IDs::REWARD_TYPE_PRE_UNIT, hero, 1};
    return {IDs::REWARD_TYPE_POWER_UP, powerUp, 1};
}

int MissionsGroup::LentHeroToRescue() const {
    return GameData::Instance()->TutorialsGroup()->IsFinished(TutorialsGroup::PRE_UNIT)
               ? PreUnitIdWinstreakBox()
               : -1;
}

RewardInfo MissionsGroup::ClaimRandomWinStreak() {
    RewardInfo granted = CountMissionWin() >= 9
                             ? mWinStreakRewards.at(size_t(DrawByRatio(mWinStreakRewards))).ClaimReward()
                             : LogicAPI::ClaimReward(PickFirstBoxes(CountMissionWin()));
    if (GameData::Instance()->TutorialsGroup()->IsFinished(TutorialsGroup::PRE_UNIT))
        AddCountRequestWinStreak();
    return granted;
}
