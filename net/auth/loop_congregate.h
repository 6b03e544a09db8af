// Brings the player to the game server on which something shared runs, such as a lobby, so that all its members play on the
// same one. Main thread only.
#pragma once
#include "net/auth/login_tasks.h"
#include "net/webservices/request_error.h"

namespace OrvexNet {

class SfcTokenController;

enum class CongregateErrorReason : uint16_t {
  Unknown,
  InvalidLoopToken,
  MissingRequest,
  Request,  // the server didn't say where that is
  NoLoginServicesAvailable,
  ThirdPartyError,
  ConnectionFailed,
  ConnectionStillPending
};
std::span<const Engine::EnumerationName> NamesOf(CongregateErrorReason);

class CongregateError : public Error<CongregateErrorReason> {
 public:
  explicit CongregateError(CongregateErrorReason reason, std::exception_ptr failure = nullptr);
  explicit CongregateError(Engine::Ptr<OrvexNet::RequestError> request);

  uint16_t ModuleErrorCode() const override { return 13; }
  Engine::Ptr<IError> InnerError() const override { return RequestError; }

  // Only for the reason Request.
  const Engine::Ptr<OrvexNet::RequestError> RequestError;
};

class LoopCongregate {
 public:
  LoopCongregate(Engine::Ptr<LoginMethodServices> login, Engine::Ptr<SfcTokenController> tokens);

  // The token admits to the shared thing. Ends with none once the player is there, as he may be already; else with what
  // kept him away, which stands in the log.
  Engine::Task<Engine::Ptr<CongregateError>> GoToServerAsync(std::string loopToken);

 private:
  Engine::Task<Engine::Ptr<CongregateError>> Move(std::string loopToken);

  const Engine::Ptr<LoginMethodServices> _login;
  const Engine::Ptr<SfcTokenController> _tokens;
};

}  // namespace OrvexNet
