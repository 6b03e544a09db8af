// An attempt to get the session back has failed: the player can try as often as he likes.
#pragma once
#include "session/login/reconnection_popup.h"

namespace Zal {

class PopupInternetDisconnected : public ReconnectionPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupInternetDisconnected";

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void ShowTexts() override;
};

}  // namespace Zal
