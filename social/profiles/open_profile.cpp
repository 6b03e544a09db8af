#include "social/profiles/open_profile.h"

#include "core/params/parameters.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

void Open(int64_t account, const GamerInfo& gamer, ProfileContext context, int64_t score) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ProfileParameters::ACCOUNT, account);
  parameters->addParam(ProfileParameters::GAMER, gamer);
  parameters->addParam(ProfileParameters::CONTEXT, context);
  parameters->addParam(ProfileParameters::SCORE, score);
  PopupManager::Instance().Show(SHORT_PROFILE_POPUP, parameters);
}

}  // namespace

void OpenProfile(int64_t account, const GamerInfo& gamer, ProfileContext context) {
  Open(account, gamer, context, 0);
}
void OpenProfile(int64_t account, ProfileContext context) { OpenProfile(account, {}, context); }
void OpenProfileInRanking(int64_t account, int64_t score) {
  Open(account, {}, ProfileContext::Ranking, score);
}

}  // namespace Zal
