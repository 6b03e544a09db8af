// Brings the player to the game server on which something shared runs, such as a lobby, so that all its members play on the
// same one. Main thread only.
#pragma once
#include <optional>

#include "net/auth/login_tasks.h"

namespace OrvexNet {

class SfcTokenController;

enum class CongregateErrorReason : int16_t {
  Unknown,
  InvalidLoopToken,
  MissingRequest,
  Request,  // the server didn't say where that is
  NoLoginServicesAvailable,
  ThirdPartyError,
  ConnectionFailed,
  ConnectionStillPending
};

class LoopCongregate {
 public:
  LoopCongregate(Engine::Ptr<LoginMethodServices> login, Engine::Ptr<SfcTokenController> tokens);

  // The token admits to the shared thing. Ends with none once the player is there, as he may be already; else with what
  // kept him away, which the log tells in words.
  Engine::Task<std::optional<CongregateErrorReason>> GoToServerAsync(std::string loopToken);

 private:
  Engine::Task<std::optional<CongregateErrorReason>> Move(std::string loopToken);

  const Engine::Ptr<LoginMethodServices> _login;
  const Engine::Ptr<SfcTokenController> _tokens;
};

}  // namespace OrvexNet
