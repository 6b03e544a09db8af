#include "social/profiles/open_profile.h"

#include "core/params/parameters.h"
#include "data/framework/running_game.h"
#include "social/alliance/guild_tracking.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

void Track(int64_t account, ProfileContext context) {
  const bool isOwn = account == RunningGame::Current().AccountId();
  if (context == ProfileContext::Guild && !isOwn) TrackGuildAction("view_profile", {.Account = account});
}

void Open(int64_t account, const GamerInfo& gamer, ProfileContext context, const std::string& score) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ProfileParameters::ACCOUNT, account);
  parameters->addParam(ProfileParameters::GAMER, gamer);
  parameters->addParam(ProfileParameters::CONTEXT, context);
  parameters->addParam(ProfileParameters::SCORE, score);
  Track(account, context);
  PopupManager::Instance().Show(SHORT_PROFILE_POPUP, parameters);
}

}  // namespace

void OpenProfile(int64_t account, const GamerInfo& gamer, ProfileContext context) {
  Open(account, gamer, context, "");
}
void OpenProfile(int64_t account, ProfileContext context) { OpenProfile(account, {}, context); }
void OpenProfileInRanking(int64_t account, const std::string& score) {
  Open(account, {}, ProfileContext::Ranking, score);
}

}  // namespace Zal
