// Asks the player what a login needs to know of him: the login method, his age, and his agreement to the terms of
// service. The login waits meanwhile.
#pragma once
#include "net/auth/bootstrap.h"

namespace Zal {

class BootstrapListener : public OrvexNet::IBootstrapListener {
 public:
  void OnLoginMethodRequired(const OrvexNet::LoginMethodRequiredArgs& args) override;
  void OnNewGame(std::function<void(bool begins)> answer) override;
  void OnTermsOfServiceGate(OrvexNet::TermsOfServiceResult result) override;
  void OnCoppaGate(int32_t ageLimit) override;
  void OnGdprGate(int32_t ageLimit) override;
  void OnCoppaServerReset(OrvexNet::LegislationState previous) override;
  void OnGdprServerReset(OrvexNet::LegislationState previous) override;
};

}  // namespace Zal
