// A session with a server beside the main one: chat, presence, matchmaking. Each has a complete set of the
// session protocol's parts of its own; only SfcEndpointServices are shared. Main thread.
#pragma once
#include <functional>
#include <memory>

#include "net/protocol/session_login.h"
#include "net/protocol/sfc_behavior_mediator.h"
#include "net/protocol/sfc_idle_strategy.h"
#include "net/runtime/network_information.h"

namespace OrvexNet {

// What all endpoints share.
struct SfcEndpointServices {
  SfcEndpointServices(Engine::Ptr<AccountInformation> account, Engine::Ptr<CacheController> cache,
                      Engine::Ptr<IConnectionManager> connections, Engine::Ptr<DebugEventMediator> mediator,
                      Engine::Ptr<IDisabledServices> disabledServices,
                      Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<NetworkTimeProvider> time,
                      Engine::Ptr<SequenceCounter> counter, Engine::Ptr<SocketManager> sockets)
      : Account(std::move(account)),
        Cache(std::move(cache)),
        Connections(std::move(connections)),
        Mediator(std::move(mediator)),
        DisabledServices(std::move(disabledServices)),
        Behavior(std::move(behavior)),
        Time(std::move(time)),
        Counter(std::move(counter)),
        Sockets(std::move(sockets)) {}

  const Engine::Ptr<AccountInformation> Account;
  const Engine::Ptr<CacheController> Cache;
  const Engine::Ptr<IConnectionManager> Connections;
  const Engine::Ptr<DebugEventMediator> Mediator;
  const Engine::Ptr<IDisabledServices> DisabledServices;
  const Engine::Ptr<NetworkBehaviorInformation> Behavior;
  const Engine::Ptr<NetworkTimeProvider> Time;
  const Engine::Ptr<SequenceCounter> Counter;
  const Engine::Ptr<SocketManager> Sockets;
};

// Whether a quiet endpoint keeps its connection alive by itself.
enum class KeepAlive { Send, DontSend };

class SfcEndpoint {
 public:
  explicit SfcEndpoint(const SfcEndpointServices& services, KeepAlive keepAlive = KeepAlive::Send);
  // Whoever waits for an answer hears that it was cancelled.
  ~SfcEndpoint();
  SfcEndpoint(const SfcEndpoint&) = delete;
  SfcEndpoint& operator=(const SfcEndpoint&) = delete;

  SfcConnectivityState State() const { return _connectivity->State(); }
  // Its events: UnrecoverableException, StateChanged, Idle, and what the server pushes.
  SfcProtocolDecorator& Protocol() { return *_decorator; }

  // Throws ArgumentMissing without an address.
  Engine::Task<> ConnectAsync(const std::optional<AddressInformation>& address,
                              SfcConnectionController::Authenticate authenticate);
  void Disconnect() { _controller->Disconnect(nullptr); }
  void SetSalt(const std::string& salt) { _decorator->SetSalt(salt); }
  // Sends, calls back and aborts; nothing is saved here.
  SfcRequestManager& Requests() { return *_requests; }
  // Called each frame by the endpoint's owner.
  void Tick(Orvex::TimeSpan elapsed) { _requests->Tick(elapsed); }

 private:
  const Engine::Ptr<SfcPendingList> _pending = Engine::New<SfcPendingList>();
  const Engine::Ptr<SfcLimiterList> _limited = Engine::New<SfcLimiterList>();
  const Engine::Ptr<SfcOfflineList> _offline = Engine::New<SfcOfflineList>();
  const Engine::Ptr<SfcConnectivity> _connectivity = Engine::New<SfcConnectivity>();
  const Engine::Ptr<SfcProtocolDecorator> _decorator;
  const Engine::Ptr<SfcLimiter> _limiter;
  const Engine::Ptr<SfcRequestManager> _requests;
  const Engine::Ptr<SfcConnectionController> _controller;
  const SfcBehaviorMediator _mediator;
  std::optional<SfcIdleStrategy> _idle;
};

enum class ResultKind : int32_t { SuccessfulLogin, InvalidToken, ExpiredToken, UserAlreadyLoggedIn };
inline constexpr std::array<Engine::EnumerationName, 4> RESULT_KINDS = {
    {{0, "S"}, {1, "I"}, {2, "E"}, {3, "D"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(ResultKind) { return RESULT_KINDS; }

class LoginWithTokenResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  bool IsValid() override;
  ResultKind Result = ResultKind::SuccessfulLogin;
  std::string Salt;
};
class LoginWithTokenRequest : public SfcRequestFor<LoginWithTokenResponse>, public ILoginRequest {
 public:
  void Describe(Engine::Fields& fields) override;
  bool RequiresLogin() const override { return false; }
  int64_t AccountId = 0;
  std::string Token;
};

// Logs an endpoint in with the account and the token of the main session. For the function that ConnectAsync
// takes.
Engine::Task<> LoginWithToken(Engine::Ptr<AccountInformation> account, Engine::Ptr<SfcEndpoint> endpoint,
                              Engine::Ptr<SfcToken> token);

}  // namespace OrvexNet
