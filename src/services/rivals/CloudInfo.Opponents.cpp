/*
 * Keeps the opponents a player can choose from. A search reads profiles from the database, or from
 * local resources for a player without medals, and puts the new ones in m_PVPUserDataOpponents,
 * whose front is what the screens show. A refresh moves that front to mDismissedOpponents, from
 * where profiles return when a search leaves too few. Searches run as routines and end by telling
 * the screens; m_IsGettingOpponent and mLocalSearch keep two of the same kind from running at
 * once.
 */
#include "services/cloud/CloudInfo.h"
#include "engine/base/Random.h"
#include "engine/data/Resources.h"
#include "engine/storage/Files.h"
#include "framework/common/math/Randomize.h"
#include "framework/debug/Debug.h"
#include "framework/net/ForeignJson.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/database/RFirebaseDatabase.h"
#include "services/rivals/ExchangeSort.h"

using Utilities::Common::Debug;
using Utilities::Common::Format;
using Utilities::Common::IListExtensions;

// The record is shared, so an opponent handed out here outlives his removal from the list. An
// index out of range gives null.
CloudInfo::Opponent CloudInfo::GetOpponentData(int index) const {
    return index >= 0 && index < OpponentCount() ? m_PVPUserDataOpponents[size_t(index)].record : nullptr;
}

void CloudInfo::BattleWith(int index) { m_BattleWithId = GetOpponentData(index); }

// Compares the record itself, not the key. Nothing matches while no battle is set, since every
// held opponent has a record. Afterwards neither list knows the key, so a later search may bring
// him again.
void CloudInfo::RemoveCurrentOpponent() {
    std::erase_if(m_PVPUserDataOpponents,
                  [&](const HeldOpponent& held) { return held.record == m_BattleWithId; });
    m_BattleWithId = nullptr;
}

// With 0 medals both arguments are ignored and the local profiles are used.
void CloudInfo::GetWorthyOpponent(int medal, int limit) {
    if (MyMedals() == 0) {
        if (!mLocalSearch.IsRunning()) mLocalSearch = StartRoutine(CoGetLocalOpponents());
    } else if (!std::exchange(m_IsGettingOpponent, true)) {
        // The flag goes up before the routine starts and comes down in OnGetOpponents, which
        // failures reach too.
        StartRoutine(CoGetOpponents(&RFirebaseDatabase::GetWorthyOpponent, medal, limit));
    }
}

void CloudInfo::GetLowerOpponent(int medal, int limit) {
    if (!std::exchange(m_IsGettingOpponent, true))
        StartRoutine(CoGetOpponents(&RFirebaseDatabase::GetsLowerOpponent, medal, limit));
}

void CloudInfo::OnRefreshOpponent() {
    auto& held = m_PVPUserDataOpponents;
    // Fewer may be held than are shown: with 2 held and room for 3, both go.
    auto left = held.begin() + std::min(OpponentCount(), kOpponentsShown);
    // They go to the end, so the front of the list stays the one dismissed longest ago.
    mDismissedOpponents.insert(mDismissedOpponents.end(), held.begin(), left);
    held.erase(held.begin(), left);
    SortOpponents();
    // The same question would always get the same answer, so once all of that are seen it goes on below them.
    int medals = MyMedals();
    // For example, with 40 medals and dismissed opponents of 35 and 28, it asks with 28. Those
    // dismissed just above count too.
    if (NeedsOpponents())
        for (const HeldOpponent& dismissed : mDismissedOpponents)
            medals = std::min(medals, dismissed.record->m_PVPMedal);
    GetLowerOpponent(medals);
    // The routine waits a frame before it asks, so the answer can't come before this is set.
    m_SortMinNextTime = true;
    screens->OnOpponentsChanged();
}

engine::Routine CloudInfo::CoGetOpponents(Search search, int medal, int limit) {
    // On a device without the cloud services the database never starts.
    const double deadline = engine::Time::SinceStart() + 10;
    // Waits one frame even when the database is ready, then until it is or ten seconds are over.
    do co_await engine::NextFrame();
    while (!Cloud().Initialized() && engine::Time::SinceStart() < deadline);
    RequestCallBack reply = Reply(
        RequestID::RQ_WHORTHY_OPPONENT, [this](const std::string& text) { OnGetOpponents(text); },
        [this](bool) { OnGetOpponents(""); });
    // Without the database the error callback is called by hand, or the search would never end and
    // m_IsGettingOpponent would block the next.
    if (Cloud().Initialized())
        (Cloud().*search)(reply, medal, limit);
    else
        reply.OnException(false);
}

void CloudInfo::OnGetOpponents(const std::string& text) {
    const engine::Json profiles = Utilities::Common::ParseForeignJson(text);
    Debug::Log(Format("CoGetWorthyOpponentCallback success:{0}", profiles.is_object()));
    // Comes down before the screens are told, so that one of them can start the next search from
    // its handler.
    m_IsGettingOpponent = false;
    if (!profiles.is_object()) {
        TakeDismissedBack();  // a video must not leave the lobby empty
        screens->OnOpponentsChanged();
        return screens->OnOpponentSearchFailed();
    }
    for (const auto& [id, profile] : profiles.items()) {
        // Dismissed opponents count as held, or a refresh would bring them straight back as new.
        // The player's own profile is looked for under both ids.
        if (HoldsOpponent(id)) {
            Debug::Log("Skip Contain:" + ShortId(id));
        } else if (id == GetUniqueID() || id == GetUniqueIdNotFacebook()) {
            Debug::Log("It's me :( - Skip Contain:" + ShortId(id));
        } else if (std::optional<UserData> record = UserData::From(profile)) {
            if (record->m_UserName == "Guess")
                record->m_UserName = Format("User#{0}", engine::Random::Range(101, 99999));
            HoldOpponent(id, std::move(*record));
        }
    }
    // Comes after the new ones, so that old opponents fill only the places still empty.
    TakeDismissedBack();
    // A failed search returns earlier and leaves the flag for the next answer that can be read.
    if (std::exchange(m_SortMinNextTime, false))
        SortOpponents();
    else
        IListExtensions::Shuffle(m_PVPUserDataOpponents);
    screens->OnOpponentsChanged();
    Debug::Log(Format("GetWorthyOpponent Success:{0}", profiles.size()));
}

// These profiles come without an id, so the user name is the key. As the list is sorted by power
// at the end, the shuffle decides only among equals.
engine::Routine CloudInfo::CoGetLocalOpponents() {
    IListExtensions::Shuffle(m_LocalOpponent);
    co_await engine::Seconds(1);
    for (const std::string& path : m_LocalOpponent) {
        const engine::Json* profile = engine::Resources::Load<engine::Json>(path);
        std::optional<UserData> record = profile ? UserData::From(*profile) : std::nullopt;
        if (record && !HoldsOpponent(record->m_UserName)) HoldOpponent(record->m_UserName, *record);
    }
    TakeDismissedBack();
    SortOpponents();
    // Cleared before the screens hear of it, so that a new search asked for from there can start.
    mLocalSearch = {};
    screens->OnOpponentsChanged();
}

bool CloudInfo::HoldsOpponent(const std::string& key) const {
    return std::ranges::count(m_PVPUserDataOpponents, key, &HeldOpponent::key) > 0 ||
           std::ranges::count(mDismissedOpponents, key, &HeldOpponent::key) > 0;
}

// When nobody else is left, those whom the player has not seen for the longest time.
void CloudInfo::TakeDismissedBack() {
    auto back = mDismissedOpponents.begin();
    // The need is asked again before each one, and the erase below drops exactly those taken.
    for (; NeedsOpponents() && back != mDismissedOpponents.end(); ++back)
        m_PVPUserDataOpponents.push_back(*back);
    mDismissedOpponents.erase(mDismissedOpponents.begin(), back);
}

void CloudInfo::HoldOpponent(const std::string& key, UserData record) {
    if (record.m_CharacterInfos.empty()) return;  // there would be nobody to fight
    record.FillFormation();
    m_PVPUserDataOpponents.push_back({key, std::make_shared<UserData>(std::move(record))});
}

// Weakest first, so these are also the first that a refresh dismisses.
void CloudInfo::SortOpponents() {
    ExchangeSort(m_PVPUserDataOpponents, [](const HeldOpponent& a, const HeldOpponent& b) {
        return a.record->Power() < b.record->Power();
    });
}

void CloudInfo::GenerateFakeUser() {
    if (!Cloud().Initialized()) return;
    if (fakeCount >= m_PlayerNames.size()) return Debug::Log("End Fake");
    UserData record{.m_CharacterInfos = MyHeroes(),
                    .m_PlayingLevel = engine::Random::Range(15, 20),
                    .m_WinStreak = 1,
                    .m_PVPMedal = engine::Random::Range(1, 21),
                    .m_SaveCount = 1,
                    .m_UserName = m_PlayerNames[fakeCount++],
                    .m_PVPSlotChoosing = Account().PVPSlotChoosing()};
    // The count moved on while the record was built, so the key is read from the record:
    // m_PlayerNames[fakeCount] is already the next name.
    Cloud().SaveUserDataToCloud(record, record.m_UserName);
}

// Keeps only characters that can't change the path: "../Ann Lee" becomes AnnLee.json. Names that
// differ only in what is dropped share a file, and a name with nothing left isn't written.
bool CloudInfo::SaveToJson(const UserData& record) {
    std::string name = record.m_UserName;
    // Takes unsigned char because std::isalnum is undefined for negative values, which the bytes
    // of non-ASCII letters can be.
    std::erase_if(name, [](unsigned char c) { return !std::isalnum(c) && c != '-' && c != '_'; });
    auto file = name.empty() ? std::nullopt : engine::Files::InDataFolder(name + ".json");
    return file && engine::Files::Write(*file, record.ToJsonString());
}
