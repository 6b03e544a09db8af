#include "platform/consent/bootstrap_listener.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/start_up_events.h"
#include "net/auth/visitor.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/popup_age_gate.h"
#include "platform/consent/terms_gate.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/login/popup_internet_disconnected.h"
#include "session/login/popup_network_error.h"
#include "session/states/current_state.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using AgeGate = LegislationUtil::AgeGate;

namespace {

constexpr int32_t AGE_IN_TEST_LAB = 88;

bool IsPlayerThere() { return Engine::World::Current().Get<Engine::Device>().IsPlayerThere(); }

// What told him that the last attempt failed would wait for this one, beside what he is asked.
void CloseFailures() {
  for (const std::string_view told :
       {PopupInternetDisconnected::POPUP_ID, PopupNetworkError::POPUP_ID, PopupBasic::POPUP_ID})
    PopupManager::Instance().Close(told);
}

void PassGate(const Engine::Ptr<OrvexNet::Legislation>& law) {
  CloseFailures();
  const auto settle = [law] { AgeGate::Settle(*law); };
  if (!IsPlayerThere() && AgeGate::ShowAgeGate()) AgeGate::SetAgeFromAgeGate(AGE_IN_TEST_LAB);
  if (AgeGate::ShowAgeGate()) {
    PopupAgeGate::OpenPopup(Always(settle));
  } else {
    TermsGate::Pass(settle);
  }
}

void PlayAsGuest() {
  LoginManager::Instance().SetLoginMethod(OrvexNetWrapper::GetService<OrvexNet::Visitor>().Get());
}

void ShowLogins() { EventDelegate::FireShowFallbackLoginScreen(); }

// He may have come to a game that somebody else has begun. Whichever he goes to, his age comes with him.
void LetChildChoose(int64_t account) {
  const std::string name = GamerIdProvider::LastPseudoOnDevice(account);
  PopupConfirmation::Ask(
      {.Title = name.empty() ? Localize("IDS_GUEST_GAME_TITLE") : Localize("IDS_GUEST_GAME_OF", {name}),
       .Message = "loc:IDS_GUEST_GAME_DESC",
       .Confirm = Always(&PlayAsGuest),
       .Deny = Always(&ShowLogins),
       .ConfirmText = "loc:IDS_GUEST_GAME_PLAY",
       .DenyText = "loc:IDS_GUEST_GAME_SIGN_IN",
       .MustBeRead = true});
}

// Nobody plays here as a guest, but he may have a game to which he signs in.
void LetChildBegin() {
  PopupConfirmation::Ask({.Title = "loc:IDS_NEW_GAME_TITLE",
                          .Message = "loc:IDS_NEW_GAME_CHILD_DESC",
                          .Confirm = Always(&PlayAsGuest),
                          .Deny = Always(&ShowLogins),
                          .ConfirmText = "loc:IDS_NEW_GAME_BEGIN",
                          .DenyText = "loc:IDS_GUEST_GAME_SIGN_IN",
                          .MustBeRead = true});
}

// The visitor account of the device needs no sign-in. The player is asked only where there is something to choose, and
// children only with a grown-up: the others ask for more than they may tell.
void LetChoose() {
  const size_t services = LoginManager::Instance().LoginMethodRequiredArgs.AvailableServices.size();
  if (!IsPlayerThere()) return PlayAsGuest();
  if (!AgeGate::IsChild() && services > 1) return ShowLogins();
  PopupManager::Instance().Close(PopupConfirmation::POPUP_ID);  // of an attempt that has failed meanwhile
  const std::optional<int64_t> guest = OrvexNetWrapper::GetService<OrvexNet::Visitor>()->KnownAccount();
  if (guest) return LetChildChoose(*guest);
  AgeGate::IsChild() ? LetChildBegin() : PlayAsGuest();
}

// The server has forgotten the player's age, or never heard of it, but the device knows it.
void TellAgain(OrvexNet::Legislation& law) {
  if (!AgeGate::ShowAgeGate()) AgeGate::Settle(law);
}

}  // namespace

void BootstrapListener::OnLoginMethodRequired(const OrvexNet::LoginMethodRequiredArgs& args) {
  LoginManager::Instance().LoginMethodRequiredArgs = args;
  CloseFailures();
  // Before he has told his age, he may be a child.
  if (IsPlayerThere() && AgeGate::ShowAgeGate()) return AgeGate::PostLoginAgeGateCheck(&LetChoose);
  LetChoose();
}

void BootstrapListener::OnNewGame(std::function<void(bool begins)> answer) {
  if (!IsPlayerThere() || !IsAt(GameState::Bootstrap)) return answer(true);
  PopupConfirmation::Ask({.Title = "loc:IDS_NEW_GAME_TITLE",
                          .Message = "loc:IDS_NEW_GAME_DESC",
                          .Confirm = Always([answer] { answer(true); }),
                          .Deny = Always([answer] { answer(false); }),
                          .ConfirmText = "loc:IDS_NEW_GAME_BEGIN",
                          .DenyText = "loc:IDS_NEW_GAME_BACK",
                          .MustBeRead = true});
}

void BootstrapListener::OnTermsOfServiceGate(OrvexNet::TermsOfServiceResult) { TermsGate::Pass(); }

void BootstrapListener::OnCoppaGate(int32_t) { PassGate(OrvexNetWrapper::GetService<OrvexNet::Coppa>()); }
void BootstrapListener::OnGdprGate(int32_t) { PassGate(OrvexNetWrapper::GetService<OrvexNet::Gdpr>()); }

void BootstrapListener::OnCoppaServerReset(OrvexNet::LegislationState) {
  TellAgain(*OrvexNetWrapper::GetService<OrvexNet::Coppa>());
}
void BootstrapListener::OnGdprServerReset(OrvexNet::LegislationState) {
  TellAgain(*OrvexNetWrapper::GetService<OrvexNet::Gdpr>());
}

}  // namespace Zal
