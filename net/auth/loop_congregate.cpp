#include "net/auth/loop_congregate.h"

#include "base/values/text.h"
#include "engine/core/log.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/protocol/game_server.h"
#include "net/protocol/session_login.h"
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

}  // namespace

LoopCongregate::LoopCongregate(Ptr<LoginMethodServices> login, Ptr<SfcTokenController> tokens)
    : _login(std::move(login)), _tokens(std::move(tokens)) {}

Task<std::optional<Reason>> LoopCongregate::GoToServerAsync(std::string loopToken) {
  std::optional<Reason> reason = Reason::Unknown;
  try {
    const Task<std::optional<Reason>> moved = Move(std::move(loopToken));
    reason = co_await moved;
  } catch (const Engine::Error& error) {
    Engine::LogWarning("OrvexNet.Authentication.CongregateController", error.what());
  }
  if (reason) Engine::LogWarning("OrvexNet.Authentication.CongregateController", MessageOf(*reason));
  co_return reason;
}

Task<std::optional<Reason>> LoopCongregate::Move(std::string loopToken) {
  if (_login->Network->UsingLocalGameServer) co_return std::nullopt;
  LoginService* const method = _login->Credentials->CurrentLoginMethod;
  if (!method) co_return Reason::NoLoginServicesAvailable;
  if (loopToken.empty()) co_return Reason::InvalidLoopToken;

  const auto request = Engine::New<LoopTokenRedirect>();
  request->Body->LoopToken = loopToken;
  const auto sent = request->Send();
  co_await sent;
  if (!request->Continue()) co_return Reason::Request;
  const std::string host = request->Response()->GameServerFqdn, token = request->Response()->Token;
  AddressInformation address = _login->Network->GameServer().value_or(AddressInformation());
  if (Orvex::EqualsIgnoringCase(host, address.Hostname)) co_return std::nullopt;

  const Task<Ptr<BaseLoginRequest>> built = method->GetLoginRequestAsync({});
  const Ptr<BaseLoginRequest> login = co_await built;
  if (!login) co_return Reason::ThirdPartyError;
  _login->GameServer->Disconnect();
  address.Hostname = host;
  _login->Network->SetGameServer(address);
  _tokens->SetToken(token);
  const Task<> connected = _login->ConnectGameServer(login);
  co_await connected;
  if (!_login->GameServer->IsConnected()) co_return Reason::ConnectionFailed;
  co_return std::nullopt;
}

}  // namespace OrvexNet
