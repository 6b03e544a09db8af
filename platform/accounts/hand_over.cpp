#include "platform/accounts/hand_over.h"

#include "base/values/text.h"
#include "data/framework/running_game.h"
#include "net/auth/credential_manager.h"
#include "net/auth/visitor.h"
#include "platform/consent/legislation_util.h"
#include "platform/support/ask_guardian.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/login_manager.h"
#include "session/login/login_method_name.h"
#include "session/states/current_state.h"
#include "ui/popups/generic/store_popups.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

bool MayLink() { return !RunningGame::Current().IsChild() && !LegislationUtil::AgeGate::IsAtOthersAccount(); }

std::string NamesOfLinks() {
  std::vector<std::string> names;
  for (const std::string& way : OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetAllMethods())
    if (way != OrvexNet::Visitor::IDENTIFIER) names.push_back(NameOfLoginMethod(way));
  return Orvex::Join(names, ", ");
}

void LetOthersPlay(const Callback<>& stay) {
  if (!MayLink() || !NamesOfLinks().empty()) return GoOnWithGuardian(&ChangePlayer);
  PopupConfirmation::Ask({.Title = "loc:IDS_ACCOUNT_OTHER_PLAYER",
                          .Message = "loc:IDS_ACCOUNT_HAND_OVER_DESC",
                          .Confirm = &ChangePlayer,
                          .Deny = stay,
                          .ConfirmText = "loc:IDS_ACCOUNT_HAND_OVER",
                          .DenyText = "loc:IDS_GUARDIAN_BACK",
                          .IsAlwaysUsable = true,
                          .MustBeRead = true});
}

Callback<> OfferToLetOthersPlay() {
  if (!LoginManager::IsValid()) return {};
  const LoginManager& login = LoginManager::Instance();
  const bool isLoggedIn = login.IsOnline() && !login.IsLoginInProgress;
  const bool isOnHisWay =
      IsAt(GameState::Bootstrap) || LoadingScreenManager::Instance().IsLoadingScreenActive();
  // It would become the next player's.
  const bool isBuying = PopupManager::Instance().IsPopupOpen(PopupIapLoading::POPUP_ID);
  if (!isLoggedIn || isOnHisWay || isBuying) return {};
  if (!OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetWayBack()) return {};
  return [] { LetOthersPlay({}); };
}

}  // namespace Zal
