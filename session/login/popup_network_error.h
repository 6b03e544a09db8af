// Tells the player why the session was lost, and lets him try again. While he plays on another device, somebody else may play
// here. The login manager opens it, and passes what NetworkErrorParameters finds out.
#pragma once
#include <optional>

#include "core/params/parameter_key.h"
#include "session/login/login_manager.h"
#include "session/login/reconnection_popup.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

class PopupNetworkError : public ReconnectionPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupNetworkError";
  // All may be missing.
  static constexpr Key<NetworkErrorPopupType> ERROR_KEY = "Error";
  static constexpr Key<std::string> ERROR_CODE_KEY = "ErrorCode";  // for support
  // A text of the server's, or the login method that failed.
  static constexpr Key<std::string> ERROR_MESSAGE_KEY = "ErrorMessage";
  static constexpr Key<std::string> LOGIN_ERROR_KEY = "ThirdPartyLoginError";  // what the login method said
  static constexpr Key<ReloadReason> RELOAD_REASON_KEY = "ReloadReason";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;
  void ShowTexts() override;
  void OnReload(const Parameters& parameters) override;

 private:
  void LetOthersPlay();
  void ReadReason(const Parameters& parameters, std::string_view message);

  Ref<Button> _otherPlayerButton;
  std::string _errorCode;
  std::string _specificErrorMessage;
  std::string _thirdPartyLoginError;
  // Nobody plays on while another device does.
  std::optional<LoadingCover> _cover;
};

}  // namespace Zal
