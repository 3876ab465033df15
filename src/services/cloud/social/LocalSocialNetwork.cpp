/*
 * Plays the part of an online account with a name and a login flag in the preferences. LogIn keeps
 * the callback and opens a dialog; the dialog calls Accept or Cancel, and both finish in EndLogin,
 * which closes it and posts the result to the main thread. Get makes up its replies on the spot.
 */
#include "services/cloud/social/LocalSocialNetwork.h"

#include "engine/jobs/MainThread.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/storage/Preferences.h"
#include "framework/debug/DevSetting.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "services/device/LastingId.h"

using engine::Preferences;

REGISTER_COMPONENT(LocalSocialNetwork)

namespace {

constexpr const char* kAccountKey = "local_account";
constexpr const char* kNameKey = "local_account_name";
constexpr const char* kLoggedInKey = "local_account_logged_in";

engine::SpriteRef FaceOf(std::string_view id) {
    std::vector<UnitData*> heroes = GameData::Instance()->UnitsGroup()->GetUnits(true, false);
    size_t sum = 0;
    // A hash of the bytes, so an id keeps its face while the list of heroes is unchanged. "ab"
    // gives 97 * 31 + 98 = 3105, which among 10 heroes picks index 5.
    for (unsigned char letter : id) sum = sum * 31 + letter;
    return heroes.empty() ? nullptr : heroes[sum % heroes.size()]->GetIcon();
}

}  // namespace

bool LocalSocialNetwork::IsLoggedIn() const { return Preferences::GetInt(kLoggedInKey) != 0; }

std::string LocalSocialNetwork::UserId() const {
    const std::string& shared = DevSetting::Instance().profile.testUserId;
    return shared.empty() ? "local-" + LastingId(kAccountKey) : shared;
}

std::string LocalSocialNetwork::Name() const { return Preferences::GetText(kNameKey); }

void LocalSocialNetwork::LogIn(const std::vector<std::string>&,
                               engine::Delegate<void(const std::string&)> onFinished) {
    // Stored before the check for an open dialog: a repeated call takes over the result of that
    // dialog.
    mOnLogin = std::move(onFinished);
    if (mDialog) return;
    if (engine::Object* asking = engine::Template::Get(dialog))
        mDialog = asking->Copy(GetObject(), asking->Name());
    else
        EndLogin("There is no dialog");
}

void LocalSocialNetwork::Accept(const std::string& name) {
    // With no login waiting, a late or second Accept changes nothing.
    if (!mOnLogin) return;
    Preferences::SetText(kNameKey, name);
    Preferences::SetInt(kLoggedInKey, 1);
    EndLogin("");
}

void LocalSocialNetwork::EndLogin(const std::string& error) {
    // The member is emptied along with the dialog, so that the next LogIn opens a new one.
    if (engine::Object* asking = std::exchange(mDialog, nullptr)) asking->Destroy();
    engine::MainThread::Post([onLogin = std::exchange(mOnLogin, {}), error] { onLogin(error); });
}

// Name and id stay, so the next login returns to the same account.
void LocalSocialNetwork::LogOut() { Preferences::SetInt(kLoggedInKey, 0); }

void LocalSocialNetwork::Get(const std::string& path, OnReply onReply) {
    Reply reply;
    if (path == kOwnNamePath && IsLoggedIn())
        reply.text = engine::WriteJsonText({{"id", UserId()}, {"name", Name()}});
    else if (path.ends_with(kPicturePath))
        reply.picture = FaceOf(path.substr(0, path.find('/')));
    // A path that matches neither case still gets a reply, with no text and no picture.
    engine::MainThread::Post([onReply, reply] { onReply(reply); });
}
