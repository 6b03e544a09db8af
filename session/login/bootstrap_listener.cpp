#include "session/login/bootstrap_listener.h"

#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/visitor.h"
#include "session/login/login_manager.h"
#include "session/login/orvex_net_wrapper.h"
#include "session/login/popup_legal.h"
#include "ui/popups/network/popup_internet_disconnected.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

// The visitor account of the device needs no sign-in. The player is asked only where there is something to choose.
void BootstrapListener::OnLoginMethodRequired(const OrvexNet::LoginMethodRequiredArgs& args) {
  LoginManager& manager = LoginManager::Instance();
  manager.LoginMethodRequiredArgs = args;
  const bool isPlayerThere = !Engine::World::Current().Get<Engine::Device>().TestLab.IsRunning();
  if (isPlayerThere && args.AvailableServices.size() > 1) {
    EventDelegate::FireShowFallbackLoginScreen();
  } else {
    manager.SetLoginMethod(OrvexNetWrapper::GetService<OrvexNet::Visitor>().Get());
  }
  PopupManager::Instance().Close(PopupInternetDisconnected::POPUP_ID);
}

void BootstrapListener::OnTermsOfServiceGate(OrvexNet::TermsOfServiceResult) { AskForAgreement(nullptr); }
void BootstrapListener::OnCoppaGate(int32_t) {
  AskForAgreement(OrvexNetWrapper::GetService<OrvexNet::Coppa>());
}
void BootstrapListener::OnGdprGate(int32_t) {
  AskForAgreement(OrvexNetWrapper::GetService<OrvexNet::Gdpr>());
}

void BootstrapListener::AskForAgreement(const Engine::Ptr<OrvexNet::Legislation>& law) {
  _law = law;
  _listeners.Clear();
  _listeners.Add(EventDelegate::CloseToSPopup, this, &BootstrapListener::OnAgreed);
  EventDelegate::FirePopupLegalShownEvent();
  if (Engine::World::Current().Get<Engine::Device>().TestLab.IsRunning()) {
    // Nobody is there to be asked.
    OrvexNetWrapper::GetService<OrvexNet::TermsOfService>()->Agree();
    OnAgreed();
  } else {
    PopupManager::Instance().Show(PopupLegal::POPUP_ID);
  }
}

void BootstrapListener::OnAgreed() {
  _listeners.Clear();
  if (const auto law = std::exchange(_law, nullptr)) law->SetState(OrvexNet::LegislationState::Underage);
  EventDelegate::FirePopupLegalActionEvent();
}

}  // namespace Zal
