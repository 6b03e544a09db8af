// Why an account at another service couldn't be used, with the code by which support finds it, as "O10-4".
#pragma once
#include "net/auth/outside_login_exception.h"
#include "net/runtime/error.h"

namespace Zal {

// The numbers are part of the codes.
enum class ThirdPartyAuthenticationErrorReason : uint16_t {
  Unknown,
  Canceled,
  NotInitialized,
  Authentication,  // the player couldn't be signed in
  Token,           // the service doesn't say who he is
  Revoke
};
std::span<const Engine::EnumerationName> NamesOf(ThirdPartyAuthenticationErrorReason);

class ThirdPartyAuthenticationError : public OrvexNet::Error<ThirdPartyAuthenticationErrorReason> {
 public:
  using Error::Error;
  uint16_t ModuleErrorCode() const override { return 10; }
};

// The same for a login, which fails with it. Stands in the log from the beginning.
class ThirdPartyAuthenticationException : public OrvexNet::OutsideLoginException {
 public:
  ThirdPartyAuthenticationException(std::string_view service, const ThirdPartyAuthenticationError& error);
  // In a catch block: of what was caught.
  static ThirdPartyAuthenticationException Caught(std::string_view service,
                                                  ThirdPartyAuthenticationErrorReason reason);
};

}  // namespace Zal
