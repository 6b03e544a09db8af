// A tap on any player leads to what can be known of him, and done about him (features/players):
//
//   OpenProfile(account, {name, icon});
//   OpenProfile(account);                   // for who doesn't know the name: the server does
//   OpenProfileInRanking(account, score);   // which he reads with its medal, as in the ranking
#pragma once
#include "commands/social/gamer_info.h"
#include "core/params/parameter_key.h"

namespace Zal {

inline constexpr const char* SHORT_PROFILE_POPUP = "PopupShortProfile";

// Where the player has seen him. Those of a ranking have nothing to do with one another: analysts needn't know who reports whom.
enum class ProfileContext : int32_t { Friends, Guild, Ranking };

// What the popup is told.
struct ProfileParameters {
  static constexpr Key<int64_t> ACCOUNT = "AccountId";
  static constexpr Key<GamerInfo> GAMER = "GamerInfo";
  static constexpr Key<ProfileContext> CONTEXT = "Context";
  static constexpr Key<std::string> SCORE = "Score";  // in the ranking
};

void OpenProfile(int64_t account, const GamerInfo& gamer, ProfileContext context = ProfileContext::Friends);
void OpenProfile(int64_t account, ProfileContext context = ProfileContext::Friends);
void OpenProfileInRanking(int64_t account, const std::string& score);

}  // namespace Zal
