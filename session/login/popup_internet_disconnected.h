// An attempt to get the session back has failed: the player can try as often as he likes, and read what helped others.
#pragma once
#include "session/login/reconnection_popup.h"

namespace Zal {

class PopupInternetDisconnected : public ReconnectionPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupInternetDisconnected";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void ShowTexts() override;

 private:
  Ref<Button> _questionsButton;
};

}  // namespace Zal
