/*
 * Finds the account service and checks ids before asking for pictures.
 */
#include "services/cloud/social/SocialNetwork.h"

#include <algorithm>

#include "services/Services.h"

SocialNetwork* SocialNetwork::Instance() { return Services::Get<SocialNetwork>(); }

void SocialNetwork::GetPicture(const std::string& id, OnReply onReply) {
    auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; };
    // For a refused id, onReply is never called.
    if (IsAccount(id) && std::ranges::all_of(id, isPlain)) Get(id + kPicturePath, std::move(onReply));
}
