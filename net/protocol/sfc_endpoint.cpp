#include "net/protocol/sfc_endpoint.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

using Engine::New;
using Engine::Ptr;
using Engine::Task;

namespace {

const SfcCommand<LoginWithTokenRequest> LOGIN_WITH_TOKEN("c.lz");

}  // namespace

SfcEndpoint::SfcEndpoint(const SfcEndpointServices& services, KeepAlive keepAlive)
    : _decorator(New<SfcProtocolDecorator>(services.Connections, services.Sockets, services.Behavior,
                                           _pending, services.Mediator)),
      _limiter(New<SfcLimiter>(services.Behavior, services.Time, _limited, services.DisabledServices)),
      _requests(New<SfcRequestManager>(services.Account, services.Cache, services.Behavior, services.Counter,
                                       _connectivity, _limiter, _limited, _offline, _decorator)),
      _controller(New<SfcConnectionController>(
          _connectivity, New<SfcLimiterManager>(services.Account, _limiter, _requests), _decorator)),
      _mediator(services.Behavior, _connectivity, _controller, _limiter, _limited, _offline, _pending,
                _decorator, _requests) {
  if (keepAlive == KeepAlive::Send) _idle.emplace(services.Behavior, services.Counter, _decorator);
}

SfcEndpoint::~SfcEndpoint() {
  _pending->Dispose();
  _limited->Dispose();
  _offline->Dispose();
  _decorator->Disconnect(nullptr);
}

Task<> SfcEndpoint::ConnectAsync(const std::optional<AddressInformation>& address,
                                 SfcConnectionController::Authenticate authenticate) {
  const AddressInformation known = address.value_or(AddressInformation());
  return _controller->ConnectAsync(known.Hostname, known.Port, known.Secure, std::move(authenticate));
}

void LoginWithTokenRequest::Describe(Engine::Fields& fields) {
  fields("a", AccountId);
  fields("t", Token);
  SfcRequestFor::Describe(fields);
}

void LoginWithTokenResponse::Describe(Engine::Fields& fields) {
  fields("r", Result);
  fields("sa", Salt, Engine::Optional{});
  SfcResponse::Describe(fields);
}

bool LoginWithTokenResponse::IsValid() {
  const bool isValid = SfcResponse::IsValid();
  if (Result == ResultKind::SuccessfulLogin) return isValid;
  static constexpr const char* NAMES[] = {"", "InvalidToken", "ExpiredToken", "UserAlreadyLoggedIn"};
  Error = std::make_exception_ptr(
      LoginException(std::string("Login with token failed: ") + NAMES[static_cast<size_t>(Result)]));
  return false;
}

Task<> LoginWithToken(Ptr<AccountInformation> account, Ptr<SfcEndpoint> endpoint, Ptr<SfcToken> token) {
  const auto request = New<LoginWithTokenRequest>();
  request->AccountId = account->AccountId();
  request->Token = token->Token();
  const Ptr<LoginWithTokenResponse> response = co_await endpoint->Requests().SendAsync(request);
  if (request->IsError()) std::rethrow_exception(request->Error());
  if (!request->Continue() || !response) throw Engine::Cancelled();
  endpoint->SetSalt(response->Salt);
}

}  // namespace OrvexNet
