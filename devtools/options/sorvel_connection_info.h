// Who changes online options, and on which backend.
#pragma once
#include <optional>
#include <string>

#include "devtools/options/rest_helper.h"

namespace Orvex {

struct SorvelConnectionInfo {
  AdministrationHosts Hosts;
  // Sent with every request, the token as the proof.
  std::string Username, Token;

  // Signs in. The password isn't kept.
  static SorvelConnectionInfo SignIn(AdministrationHosts hosts, const std::string& username,
                                     const std::string& password);
  // As the backend's own file says (docs/web_services.md).
  static SorvelConnectionInfo SignIn(const std::string& accessFile);

  // A new token for the present one, or none.
  std::optional<std::string> RefreshToken() const;
  RestHelper::Headers Proof() const {
    return {{"Authorization", "token " + Token}, {"Caller-Identity", Username}};
  }
};

// Throws FormatError when an answer lacks the member.
const JsonValue& MemberOf(const JsonValue& json, const char* name);

}  // namespace Orvex
