// The game server as the whole client sees it: every part of the session protocol behind IGameServer. A
// session that is lost comes back by itself when the configuration says so and its end wasn't meant. Main
// thread.
#pragma once
#include <memory>

#include "net/protocol/game_server.h"
#include "net/protocol/session_login.h"
#include "net/protocol/sfc_connection_controller.h"
#include "net/protocol/sfc_critical_retry.h"
#include "net/transport/connectivity.h"

namespace OrvexNet {

// Connects the game server again with the present login. The sign-in provides it.
class ISfcConnectionService {
 public:
  virtual ~ISfcConnectionService() = default;
  virtual Engine::Task<> ConnectAsync() = 0;
};

class GameServer : public IGameServer,
                   public Orvex::IDisposable,
                   public std::enable_shared_from_this<GameServer> {
 public:
  // Without a connection service, every loss is final.
  GameServer(Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<Connectivity> backends,
             Engine::Ptr<SfcConnectivity> connectivity, Engine::Ptr<SfcConnectionController> controller,
             Engine::Ptr<SessionOpener> opener, Engine::Ptr<SfcCriticalRetry> critical,
             Engine::Ptr<SfcProtocolDecorator> decorator, Engine::Ptr<SfcRequestManager> requests,
             Engine::Ptr<SocketManager> sockets, Engine::Ptr<ISfcConnectionService> reconnection);

  // A session that was lost has come back by itself. Nobody has told the client what it missed meanwhile.
  Engine::Event<> Returned;

  ServerEvents& Pushed() override { return _decorator->Pushed(); }
  bool IsConnected() const override { return _connectivity->State() == SfcConnectivityState::Connected; }
  // Throws ArgumentError for a request that is no login. Its Error tells what kept the session from opening.
  Engine::Task<> ConnectAsync(Engine::Ptr<SfcRequest> login, std::string hostname, int32_t port,
                              bool secure) override;
  void Disconnect(std::exception_ptr reason) override;
  Engine::Task<Engine::Ptr<SfcResponse>> SendAsync(Engine::Ptr<SfcRequest> request,
                                                   Engine::CancellationToken cancellation) override;
  void Send(Engine::Ptr<SfcRequest> request,
            std::function<void(const Engine::Ptr<SfcResponse>&)> callback) override;
  void Abort(const Engine::Ptr<SfcRequest>& request) override;
  void Dispose() override;

 private:
  using Self = std::shared_ptr<GameServer>;

  static Engine::Task<> Connect(Self self, Engine::Ptr<BaseLoginRequest> login, std::string hostname,
                                int32_t port, bool secure);
  static Engine::Task<> Reconnect(Self self, Orvex::TimeSpan pause);
  bool ComesBack(const std::exception_ptr& reason) const;
  void OnConnectivityChanged(const SfcConnectivityStateArgs& args);
  void OnDisconnected(std::exception_ptr reason);
  void OnResponseReceived(const SfcProtocolResponseArgs& args);
  void OnCriticalRetriesSent(const SfcCriticalRetryArgs& args) { CriticalRetriesSent.Raise(args); }

  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<Connectivity> _backends;
  const Engine::Ptr<SfcConnectivity> _connectivity;
  const Engine::Ptr<SfcConnectionController> _controller;
  const Engine::Ptr<SessionOpener> _opener;
  const Engine::Ptr<SfcCriticalRetry> _critical;
  const Engine::Ptr<SfcProtocolDecorator> _decorator;
  const Engine::Ptr<SfcRequestManager> _requests;
  const Engine::Ptr<SocketManager> _sockets;
  const Engine::Ptr<ISfcConnectionService> _reconnection;
  Engine::Listeners _listeners;
  // Whether there was a session since the last final loss; only that is worth coming back to.
  bool _hadSession = false;
  // Losses since anything was answered after a login: a request that ends every session must not make the
  // client log in without a pause.
  int32_t _fruitlessLosses = 0;
  Engine::CancellationSource _reconnecting;
};

}  // namespace OrvexNet
