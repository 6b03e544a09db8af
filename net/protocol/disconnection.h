// Why a session with the game server was lost. The kind of the reason decides whether to connect again.
#pragma once
#include <optional>
#include <string>

#include "engine/core/error.h"

namespace OrvexNet {

class DisconnectionException : public Engine::Error {
 public:
  explicit DisconnectionException(const std::string& message = "", std::exception_ptr cause = nullptr)
      : Error(message, cause) {}
  explicit DisconnectionException(std::exception_ptr cause) : Error("", cause) {}
};

class DisconnectionManualException : public DisconnectionException {
 public:
  explicit DisconnectionManualException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Player explicitly logged out.", cause) {}
};
class DisconnectionThirdPartyException : public DisconnectionException {
 public:
  explicit DisconnectionThirdPartyException(std::optional<int32_t> loginServiceId = {},
                                            std::exception_ptr cause = nullptr)
      : DisconnectionException(loginServiceId ? "Third party validation failed with login service \"" +
                                                    std::to_string(*loginServiceId) + "\"."
                                              : "Third party validation failed.",
                               cause),
        LoginServiceId(loginServiceId) {}
  const std::optional<int32_t> LoginServiceId;
};
class DisconnectionSocketException : public DisconnectionException {
 public:
  explicit DisconnectionSocketException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Network connectivity has been cut off externally.", cause) {}
};
class DisconnectionShutdownException : public DisconnectionException {
 public:
  explicit DisconnectionShutdownException(std::exception_ptr cause = nullptr)
      : DisconnectionException(
            "Connection was cut off by a Dispose() call or any other application shutdown method.", cause) {}
};
class DisconnectionInternalAccountSwitchException : public DisconnectionException {
 public:
  explicit DisconnectionInternalAccountSwitchException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Internal account switch made by the add credential flow.", cause) {}
};
class DisconnectionManualAccountSwitchException : public DisconnectionException {
 public:
  explicit DisconnectionManualAccountSwitchException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Manual account switch made by the add credential flow.", cause) {}
};
class DisconnectionBumpException : public DisconnectionException {
 public:
  explicit DisconnectionBumpException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Another device has logged onto the same account.", cause) {}
};
class DisconnectionKickException : public DisconnectionException {
 public:
  explicit DisconnectionKickException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Server kicked the user out.", cause) {}
};
class DisconnectionTimeOutException : public DisconnectionException {
 public:
  explicit DisconnectionTimeOutException(std::exception_ptr cause = nullptr)
      : DisconnectionException("A request timed out.", cause) {}
};
class DisconnectionReachabilityException : public DisconnectionException {
 public:
  explicit DisconnectionReachabilityException(std::exception_ptr cause = nullptr)
      : DisconnectionException("Reachability dropped to unreachable.", cause) {}
};
// The session was open, but something else that a login needs has failed. Whoever logs in decides whether to
// try again.
class DisconnectionLoginFailedException : public DisconnectionException {
  using DisconnectionException::DisconnectionException;
};

// A web request that got no answer, or none that could be used.
class NetworkException : public Engine::Error {
 public:
  explicit NetworkException(const std::string& message = "", std::exception_ptr cause = nullptr)
      : Error(message, cause) {}
};

}  // namespace OrvexNet
