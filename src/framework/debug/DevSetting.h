#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "engine/data/Fields.h"

// What a build is told about its surroundings: addresses, and the switches for developers. Read from
// assets/DevSetting.json at the first use. A changed switch holds until the game ends.
class DevSetting {
public:
    struct Directive {
        Directive() = default;
        Directive(std::string pName, bool pEnable) : name(std::move(pName)), enabled(pEnable) {}

        std::string name;
        engine::Color color;
        bool enabled = true;
        FIELDS(Directive, name, color, enabled)
    };
    struct Profile {
        std::string name;
        std::string serverUrl;  // without a closing "/"; empty when there is no server
        std::string crashEmail;
        std::string storePage, policyUrl;  // https addresses; nothing on the screen leads to an empty one
        bool enableLog = false;
        bool enableDraw = false;
        bool showFPS = false;
        bool enableCheat = false;
        bool enableCheatTime = false;
        std::vector<Directive> defines;
        std::string testUserId;
        std::string testUserName;
        std::string testEmail;
        FIELDS(Profile, name, serverUrl, crashEmail, storePage, policyUrl, enableLog, enableDraw, showFPS,
               enableCheat, enableCheatTime, defines, testUserId, testUserName, testEmail)
    };

    static DevSetting& Instance();

    const std::string& serverUrl() const { return profile.serverUrl; }
    const std::string& crashEmail() const { return profile.crashEmail; }
    bool enableLog() const { return profile.enableLog; }
    bool enableDraw() const { return profile.enableDraw; }
    bool showFPS() const { return profile.showFPS; }
    bool enableCheat() const { return profile.enableCheat; }
    bool enableCheatTime() const { return profile.enableCheatTime; }

    // Each tells the listeners, also when the switch stood like that already.
    void enableLog(bool on) { Set(profile.enableLog, on); }
    void enableDraw(bool on) { Set(profile.enableDraw, on); }
    void showFPS(bool on) { Set(profile.showFPS, on); }
    void enableCheat(bool on) { Set(profile.enableCheat, on); }
    void enableCheatTime(bool on) { Set(profile.enableCheatTime, on); }

    engine::Event<> onSettingsChanged;
    Profile profile;
    FIELDS(DevSetting, profile)

private:
    void Set(bool& value, bool on) {
        value = on;
        onSettingsChanged();
    }
};
