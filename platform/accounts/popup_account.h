// How the player gets his game back: with which other services it is linked, his support key, and the end of it all.
#pragma once
#include "session/login/login_buttons.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupAccount : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAccount";
  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void ShowLinks();

  Ref<Text> _title, _message;
  Ref<PlatformLoginButton> _platformLogin;
  Ref<Button> _achievementsButton;  // those that the platform shows
  Ref<FacebookButton> _facebook;
  Ref<GameCenterButton> _gameCenter;
  Ref<AppleButton> _apple;
  Ref<Text> _supportKey;
  Ref<Button> _copyButton, _deleteAccountButton;
  Ref<Button> _otherPlayerButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
