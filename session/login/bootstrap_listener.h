// Asks the player what a login needs to know of him: the login method, his agreement to the terms of service,
// and whether he is a child. The login waits meanwhile.
#pragma once
#include "engine/core/listeners.h"
#include "net/auth/bootstrap.h"

namespace Zal {

class BootstrapListener : public OrvexNet::IBootstrapListener {
 public:
  void OnLoginMethodRequired(const OrvexNet::LoginMethodRequiredArgs& args) override;
  void OnTermsOfServiceGate(OrvexNet::TermsOfServiceResult result) override;
  // Who hasn't told his age counts as a child.
  void OnCoppaGate(int32_t ageLimit) override;
  void OnGdprGate(int32_t ageLimit) override;
  void OnCoppaServerReset(OrvexNet::LegislationState) override {}
  void OnGdprServerReset(OrvexNet::LegislationState) override {}

 private:
  void AskForAgreement(const Engine::Ptr<OrvexNet::Legislation>& law);
  void OnAgreed();

  // The law that waits for the player's age, or none.
  Engine::Ptr<OrvexNet::Legislation> _law;
  Engine::Listeners _listeners;
};

}  // namespace Zal
