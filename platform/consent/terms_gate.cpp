#include "platform/consent/terms_gate.h"

#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "net/auth/legislation.h"
#include "platform/consent/popup_legal.h"
#include "session/framework/orvex_net_wrapper.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void TermsGate::Pass(std::function<void()> whenAgreed) {
  Engine::World& world = Engine::World::Current();
  TermsGate& gate = world.Get<TermsGate>();
  gate._whenAgreed = std::move(whenAgreed);
  gate._listeners.Clear();
  const auto terms = OrvexNetWrapper::GetService<OrvexNet::TermsOfService>();
  // In a test laboratory, nobody is there to be asked.
  if (terms->Result() != OrvexNet::TermsOfServiceResult::NeedToShowToS ||
      !world.Get<Engine::Device>().IsPlayerThere()) {
    terms->Agree();
    return gate.OnAgreed();
  }
  gate._listeners.Add(EventDelegate::CloseToSPopup, &gate, &TermsGate::OnAgreed);
  EventDelegate::FirePopupLegalShownEvent();
  PopupManager::Instance().Close(PopupLegal::POPUP_ID);
  PopupManager::Instance().Show(PopupLegal::POPUP_ID);
}

void TermsGate::OnAgreed() {
  _listeners.Clear();
  if (const auto whenAgreed = std::exchange(_whenAgreed, nullptr)) whenAgreed();
  EventDelegate::FirePopupLegalActionEvent();
}

}  // namespace Zal
