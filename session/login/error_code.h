// What popups say about a failure of the network, with a code that support can read.
//
// The code puts three numbers together, two digits for each of the last two: the game state, why the session
// was lost, and what went wrong since, if anything did. "21335": in the main menu (2), the connection broke off (13),
// and the login failed (35).
#pragma once
#include <string>

#include "events/network_error_popup_type.h"
#include "session/login/failure_chain.h"

namespace Zal {

// Both failures may be none.
std::string GetErrorCode(const FailureChain& orvexNetError, const FailureChain& disconnection = {});
// The same, followed by the code of the web service or the sign-in that failed, if it was one: "21335 / O1-5-5".
std::string GetCodeForSupport(const FailureChain& orvexNetError, const FailureChain& disconnection = {});
// Puts that on a line of its own under the text.
std::string AddErrorCode(const std::string& text, const FailureChain& orvexNetError = {});

struct ErrorMessageFormatter {
  struct ErrorText {
    std::string Body = "default";
    std::string Button = "default";
    std::string Title = "default";
  };
  // The specific message is the server's own, or names the login method that failed.
  static ErrorText GetErrorText(NetworkErrorPopupType popupType, const std::string& specificErrorMessage,
                                const std::string& errorCode);
  // The same without the lines for support.
  static ErrorText GetPlainText(NetworkErrorPopupType popupType, const std::string& specificErrorMessage);
  // Whether support wants to know the code of such an error.
  static bool HasErrorCode(NetworkErrorPopupType popupType);
  // Adds a line for each of the two that isn't empty.
  static void AddErrorCode(std::string& body, const std::string& errorCode,
                           const std::string& thirdPartyLoginError);

 private:
  static bool IsKnown(NetworkErrorPopupType popupType);
};

}  // namespace Zal
