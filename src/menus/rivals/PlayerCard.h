#pragma once
#include <map>
#include <string>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

// A player's face, name, medals and power, wherever one is shown. The default face stands in until the
// player's own has come. Who has no account has none to come, but may be known by name.
class PlayerCard : public engine::Component {
public:
    FIELDS(PlayerCard, m_Avatar, m_DefaultAvatar, m_KnownFaces, m_TextName, m_TextMedal, m_TextPower)
    engine::Ref<engine::Image> m_Avatar;
    engine::SpriteRef m_DefaultAvatar;
    std::map<std::string, engine::SpriteRef> m_KnownFaces;
    engine::Ref<engine::Text> m_TextName, m_TextMedal, m_TextPower;

    static std::string MyName();  // "You" without an account
    // As it was written, without marks, and cut short where the label ends.
    static void ShowName(engine::Text& label, const std::string& name);

    void Show(const std::string& accountId, const std::string& name, int medals, int power);

private:
    void DownloadAvatar(const std::string& accountId);

    std::string m_SavedFBID;  // whose face is shown or on its way
};
