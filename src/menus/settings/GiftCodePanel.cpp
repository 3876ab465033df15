#include "menus/settings/GiftCodePanel.h"

#include "engine/app/Device.h"
#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"
#include "services/cloud/CloudInfo.h"
#include "services/device/LastingId.h"
#include "services/server/ServerManager.h"

REGISTER_COMPONENT(GiftCodePanel)

static const char* SentenceFor(const std::string& errorWord) {
    constexpr std::pair<const char*, const char*> kSentences[]{{"used", "This code has been used already"},
                                                               {"not_found", "There is no such code"},
                                                               {"expired", "This code has expired"}};
    for (auto [word, sentence] : kSentences)
        if (errorWord == word) return sentence;
    return "The server can't be reached";
}

// Whatever the server says, a code takes nothing away, and gives nothing that the game doesn't have.
static bool CanBeGiven(const RewardInfo& reward) {
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    const CharacterData* hero = units.GetCharacterData(reward.Id());
    const VehicleSkillData* item = units.GetSkillData(reward.Id());
    switch (reward.Type()) {
        case IDs::REWARD_TYPE_CURRENCY:
        case IDs::REWARD_TYPE_POWER_UP:
            return reward.Value() > 0 && !reward.GetName().empty();
        case IDs::REWARD_TYPE_GOLD_FACTOR:
            return reward.Value() > 0 && reward.Id() > 0;
        case IDs::REWARD_TYPE_UNLOCK_CHARACTER:
        case IDs::REWARD_TYPE_PRE_UNIT:
            return !hero || hero->baseData().recruitable;  // gems stand for one who can't be found
        case IDs::REWARD_TYPE_UNLOCK_SKILL:
            return item && item->baseData().visible;  // a hidden one would only take a place in the team
    }
    return false;
}

void GiftCodePanel::OnStart() {
    mInputFieldCode->changed.Add({this, [this](const std::string&) { Say(""); }});
    mBtnPaste->click.Add({this, [this] {
                              if (std::string text = engine::Device::Clipboard(); !text.empty())
                                  mInputFieldCode->SetText(text);
                          }});
    mBtnSubmit->click.Add({this, &GiftCodePanel::OnBtnSubmit_Pressed});
}

// The platform has no account for the player, so the server knows the game by an id of its own.
void GiftCodePanel::OnEnable() {
    if (!ServerManager::Authorized())
        ServerManager::Login(LastingId("game_service_id"), "", "", {this, &GiftCodePanel::OnLogin});
    Refresh();
}

void GiftCodePanel::OnLogin(bool done) {
    if (done) Refresh();
}

void GiftCodePanel::Refresh() {
    bool online = ServerManager::Authorized();
    ClearAndSay(online ? "" : "No Connection");
    mInputFieldCode->SetEnabled(online);
    mBtnSubmit->SetEnable(online);
    mBtnPaste->SetEnable(online);
}

// The message takes the place of the placeholder.
void GiftCodePanel::Say(std::string message) {
    mInputFieldCode->placeholder->SetEnabled(message.empty());
    mTxtMessage->text = std::move(message);
}

void GiftCodePanel::ClearAndSay(std::string message) {
    mInputFieldCode->SetTextSilently("");
    Say(std::move(message));
}

void GiftCodePanel::OnBtnSubmit_Pressed() {
    const std::string& code = mInputFieldCode->GetText();
    if (code.find_first_not_of(" \t\r\n") == code.npos) return ClearAndSay("You must fill out gift code!");
    ServerManager::ClaimGiftCode(code, {this, &GiftCodePanel::OnAnswer});
}

void GiftCodePanel::OnAnswer(std::optional<RewardInfo> reward, const std::string& errorWord) {
    if (!reward) return ClearAndSay(SentenceFor(errorWord));
    if (!CanBeGiven(*reward)) return ClearAndSay("Code is invalid");
    LogicAPI::ClaimReward(*reward, /*fromGiftCode=*/true);  // which shows it
    CloudInfo::Instance()->SaveUserDataToCloud();           // the server gives it only once
    GameData::Instance()->SaveGame();
}
