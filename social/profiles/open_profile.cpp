#include "social/profiles/open_profile.h"

#include "core/params/parameters.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void OpenProfile(int64_t account, const GamerInfo& gamer, ProfileContext context) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ProfileParameters::ACCOUNT, account);
  parameters->addParam(ProfileParameters::GAMER, gamer);
  parameters->addParam(ProfileParameters::CONTEXT, context);
  PopupManager::Instance().Show(SHORT_PROFILE_POPUP, parameters);
}

namespace {

Engine::Task<> FindAndOpen(int64_t account, ProfileContext context) {
  const Engine::Task<GamerInfos> asked =
      GamerIdProvider::Instance().GetGamerIds(std::vector<int64_t>(1, account));
  GamerInfos infos = co_await asked;
  if (PopupManager::IsValid()) OpenProfile(account, infos[account], context);
}

}  // namespace

void OpenProfile(int64_t account, ProfileContext context) { FindAndOpen(account, context).Forget(); }

}  // namespace Zal
