// A tap on any player leads to what can be known of him, and done about him (features/players):
//
//   OpenProfile(account, {name, icon});
//   OpenProfile(account);                   // for who doesn't know the name: the server does
#pragma once
#include "commands/social/gamer_info.h"

namespace Zal {

inline constexpr const char* SHORT_PROFILE_POPUP = "PopupShortProfile";

void OpenProfile(int64_t account, const GamerInfo& gamer);
void OpenProfile(int64_t account);

}  // namespace Zal
