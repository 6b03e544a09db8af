#include "session/login/error_code.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "net/runtime/support_code.h"
#include "session/login/error_type.h"
#include "session/login/login_method_name.h"
#include "session/states/game_state_controller.h"

namespace Zal {

namespace {

// Of each NetworkErrorPopupType.
constexpr struct {
  std::string_view Title, Body, Button;
} KEYS[] = {{"IDS_NETWORK_ERROR_POPUP_TITLE", "IDS_NETWORK_ERROR_POPUP_BODY", "IDS_RECONNECT"},
            {"IDS_USER_BUMP_POPUP_TITLE", "IDS_USER_BUMP_POPUP_BODY", "IDS_RECONNECT"},
            {"IDS_GAME_UPDATE_POPUP_TITLE", "IDS_GAME_UPDATE_POPUP_BODY", "IDS_GAME_UPDATE_POPUP_BUTTON"},
            {"IDS_SERVER_MAINTENANCE_POPUP_TITLE", "IDS_SERVER_MAINTENANCE_POPUP_BODY", "IDS_RECONNECT"},
            {"IDS_RELOAD_GAME_POPUP_TITLE", "IDS_RELOAD_GAME_POPUP_BODY", "IDS_OK"},
            {"IDS_NETWORK_ERROR_POPUP_TITLE", "IDS_NETWORK_ERROR_CONNECTION", "IDS_RECONNECT"},
            {"IDS_NETWORK_ERROR_POPUP_TITLE", "IDS_NETWORK_ERROR_SERVER", "IDS_RECONNECT"},
            {"IDS_NETWORK_ERROR_POPUP_TITLE", "IDS_NETWORK_ERROR_CHEATER", "IDS_RECONNECT"},
            {"IDS_NETWORK_ERROR_POPUP_TITLE", "IDS_NETWORK_ERROR_SSL_CERTIFICATE", "IDS_RECONNECT"}};

std::string ConnectionMessage(const std::string& loginMethod) {
  const std::string name = NameOfLoginMethod(loginMethod);
  if (name != loginMethod) return Localize("IDS_NETWORK_ERROR_CONNECTION", {name});
  return Localize("IDS_NETWORK_ERROR_POPUP_BODY");
}

// What began it says most, unless nobody knows what that was.
int32_t NumberOf(const FailureChain& failure) {
  const ErrorType first = ToErrorType(failure.First());
  return static_cast<int32_t>(first == ErrorType::Disconnection ? ToErrorType(failure) : first);
}

}  // namespace

std::string GetErrorCode(const FailureChain& orvexNetError, const FailureChain& disconnection) {
  const GameState state =
      GameStateController::IsValid() ? GameStateController::Instance().GetState() : GameState::None;
  int32_t code = static_cast<int32_t>(state) * 100;
  if (disconnection) code += NumberOf(disconnection);
  if (orvexNetError) code = code * 100 + NumberOf(orvexNetError);
  return std::to_string(code);
}

std::string GetCodeForSupport(const FailureChain& orvexNetError, const FailureChain& disconnection) {
  const std::string code = GetErrorCode(orvexNetError, disconnection);
  for (FailureChain failure = orvexNetError; failure; failure = failure.Cause()) {
    const auto* coded = failure.As<OrvexNet::HasSupportCode>();
    if (coded && !coded->SupportCode.empty()) return code + " / " + coded->SupportCode;
  }
  return code;
}

std::string AddErrorCode(const std::string& text, const FailureChain& orvexNetError) {
  std::string withCode = text;
  ErrorMessageFormatter::AddErrorCode(withCode, GetCodeForSupport(orvexNetError), "");
  return withCode;
}

void ErrorMessageFormatter::AddErrorCode(std::string& body, const std::string& errorCode,
                                         const std::string& thirdPartyLoginError) {
  const auto addSmall = [&body](const std::string& text) { body += "\n<size=28>" + text + "</size>"; };
  if (!errorCode.empty()) addSmall(Localize("IDS_NETWORK_ERROR_CODE", {errorCode}));
  if (!thirdPartyLoginError.empty()) addSmall(thirdPartyLoginError);
}

ErrorMessageFormatter::ErrorText ErrorMessageFormatter::GetErrorText(NetworkErrorPopupType popupType,
                                                                     const std::string& specificErrorMessage,
                                                                     const std::string& errorCode) {
  ErrorText text = GetPlainText(popupType, specificErrorMessage);
  if (HasErrorCode(popupType)) AddErrorCode(text.Body, errorCode, specificErrorMessage);
  return text;
}

ErrorMessageFormatter::ErrorText ErrorMessageFormatter::GetPlainText(
    NetworkErrorPopupType popupType, const std::string& specificErrorMessage) {
  if (!IsKnown(popupType)) return {};
  const auto& keys = KEYS[static_cast<size_t>(popupType)];
  ErrorText text{Localize(keys.Body), Localize(keys.Button), Localize(keys.Title)};
  if (popupType == NetworkErrorPopupType::Credentials) text.Body = ConnectionMessage(specificErrorMessage);
  if (popupType == NetworkErrorPopupType::Maintenance && !specificErrorMessage.empty())
    text.Body = specificErrorMessage;
  return text;
}

bool ErrorMessageFormatter::IsKnown(NetworkErrorPopupType popupType) {
  return static_cast<size_t>(popupType) < std::size(KEYS);
}

bool ErrorMessageFormatter::HasErrorCode(NetworkErrorPopupType popupType) {
  return IsKnown(popupType) && popupType != NetworkErrorPopupType::Reload;
}

}  // namespace Zal
