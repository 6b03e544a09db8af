#include "net/auth/loop_congregate.h"

#include "base/values/text.h"
#include "engine/core/log.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/protocol/game_server.h"
#include "net/protocol/session_login.h"
#include "net/protocol/sfc_connectivity.h"
#include "net/runtime/network_information.h"
#include "net/webservices/loop_token_redirect.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Reason = CongregateErrorReason;

namespace {

const char* MessageOf(Reason reason) {
  switch (reason) {
    case Reason::InvalidLoopToken:
      return "LoopToken provided is null or empty";
    case Reason::MissingRequest:
      return "No requests were provided";
    case Reason::Request:
      return "LoopCongregation http request failed, see the nested error for details.";
    case Reason::NoLoginServicesAvailable:
      return "No login service currently connected or configured.";
    case Reason::ThirdPartyError:
      return "Login service failed to provide credentials.";
    case Reason::ConnectionFailed:
      return "Reconnection process was successful yet failed to keep the client connected.";
    case Reason::ConnectionStillPending:
      return "Connection process either stuck in pending or re-connection occured in parallel.";
    default:
      return "Encountered an exception.";
  }
}

Ptr<CongregateError> Because(Reason reason) { return Engine::New<CongregateError>(reason); }

}  // namespace

std::span<const Engine::EnumerationName> NamesOf(Reason) {
  static constexpr Engine::EnumerationName NAMES[] = {
      {0, "Unknown"},          {1, "InvalidLoopToken"},         {2, "MissingRequest"},
      {3, "Request"},          {4, "NoLoginServicesAvailable"}, {5, "ThirdPartyError"},
      {6, "ConnectionFailed"}, {7, "ConnectionStillPending"}};
  return NAMES;
}

CongregateError::CongregateError(CongregateErrorReason reason, std::exception_ptr failure)
    : Error(reason, failure ? Engine::Describe(failure) : MessageOf(reason), failure) {}
CongregateError::CongregateError(Ptr<OrvexNet::RequestError> request)
    : Error(CongregateErrorReason::Request, MessageOf(CongregateErrorReason::Request)),
      RequestError(std::move(request)) {}

LoopCongregate::LoopCongregate(Ptr<LoginMethodServices> login, Ptr<SfcTokenController> tokens)
    : _login(std::move(login)), _tokens(std::move(tokens)) {}

Task<Ptr<CongregateError>> LoopCongregate::GoToServerAsync(std::string loopToken) {
  Ptr<CongregateError> error;
  try {
    error = co_await Move(std::move(loopToken));
  } catch (const Engine::Error&) {
    error = Engine::New<CongregateError>(Reason::Unknown, std::current_exception());
  }
  if (error) Engine::LogWarning("OrvexNet.Authentication.CongregateController", error->ToText());
  co_return error;
}

Task<Ptr<CongregateError>> LoopCongregate::Move(std::string loopToken) {
  if (_login->Network->UsingLocalGameServer) co_return nullptr;
  LoginService* const method = _login->Credentials->CurrentLoginMethod;
  if (!method) co_return Because(Reason::NoLoginServicesAvailable);
  if (loopToken.empty()) co_return Because(Reason::InvalidLoopToken);

  const auto request = Engine::New<LoopTokenRedirect>();
  request->Body->LoopToken = loopToken;
  co_await request->Send();
  if (!request->Continue()) co_return Engine::New<CongregateError>(request->RequestError());
  const std::string host = request->Response()->GameServerFqdn, token = request->Response()->Token;
  AddressInformation address = _login->Network->GameServer().value_or(AddressInformation());
  if (Orvex::EqualsIgnoringCase(host, address.Hostname)) co_return nullptr;

  const Ptr<BaseLoginRequest> login = co_await method->GetLoginRequestAsync({});
  if (!login) co_return Because(Reason::ThirdPartyError);
  _login->GameServer->Disconnect();
  address.Hostname = host;
  _login->Network->SetGameServer(address);
  _tokens->SetToken(token);
  co_await _login->ConnectGameServer(login);
  if (_login->GameServer->IsConnected()) co_return nullptr;
  const bool isLost = _login->Connectivity->State() == SfcConnectivityState::Disconnected;
  co_return Because(isLost ? Reason::ConnectionFailed : Reason::ConnectionStillPending);
}

}  // namespace OrvexNet
