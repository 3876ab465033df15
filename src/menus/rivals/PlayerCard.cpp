#include "menus/rivals/PlayerCard.h"

#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/social/SocialNetwork.h"

REGISTER_COMPONENT(PlayerCard)

std::string PlayerCard::MyName() {
    const std::string& name = GameData::Instance()->GameConfigGroup()->UserName();
    return name == "Guess" ? "You" : name;
}

void PlayerCard::ShowName(engine::Text& label, const std::string& name) {
    // A label that shrinks holds a little more before it gets hard to read.
    const float room = label.GetRect()->Size().x * (label.shrinks ? 1.3f : 1);
    label.style.marks = false;
    label.text = name;
    for (size_t end = name.size(); end > 0 && label.PreferredSize().x > room;) {
        do --end;
        while (end > 0 && (name[end] & 0xc0) == 0x80);  // within a letter
        label.text = name.substr(0, end) + "…";
    }
}

void PlayerCard::Show(const std::string& accountId, const std::string& name, int medals, int power) {
    ShowName(*m_TextName, name);
    m_TextMedal->text = std::to_string(medals);
    m_TextPower->text = std::to_string(power);
    if (SocialNetwork::IsAccount(accountId)) {
        if (accountId != m_SavedFBID) DownloadAvatar(accountId);
        return;
    }
    m_SavedFBID.clear();
    const auto known = m_KnownFaces.find(name);
    m_Avatar->sprite = known == m_KnownFaces.end() ? m_DefaultAvatar : known->second;
}

void PlayerCard::DownloadAvatar(const std::string& accountId) {
    m_SavedFBID = accountId;
    m_Avatar->sprite = m_DefaultAvatar;
    auto show = [this, accountId](const SocialNetwork::Reply& reply) {
        if (reply.picture && accountId == m_SavedFBID) m_Avatar->sprite = reply.picture;
    };
    SocialNetwork::Instance()->GetPicture(accountId, {this, show});
}
