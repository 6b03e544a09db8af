#include "social/profiles/open_profile.h"

#include "core/params/parameters.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void OpenProfile(int64_t account, const GamerInfo& gamer, ProfileContext context) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ProfileParameters::ACCOUNT, account);
  parameters->addParam(ProfileParameters::GAMER, gamer);
  parameters->addParam(ProfileParameters::CONTEXT, context);
  PopupManager::Instance().Show(SHORT_PROFILE_POPUP, parameters);
}

void OpenProfile(int64_t account, ProfileContext context) { OpenProfile(account, {}, context); }

}  // namespace Zal
