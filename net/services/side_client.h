// What the clients of the servers beside the game's have in common, such as the one for presence. From the first Connect on,
// such a client is connected whenever the game's session is: it comes back after each loss, with growing pauses while that
// fails, and leaves when the game's session has been away for longer than its patience. Main thread.
#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "base/services/service_provider.h"
#include "net/protocol/game_server.h"
#include "net/protocol/sfc_endpoint.h"
#include "net/transport/connectivity.h"

namespace OrvexNet {

struct SideClientServices {
  SideClientServices(Engine::Ptr<SfcEndpointServices> endpoint, Engine::Ptr<Connectivity> backends,
                     Engine::Ptr<IGameServer> gameServer, Engine::Ptr<NetworkInformation> network,
                     Engine::Ptr<SfcToken> token)
      : Endpoint(std::move(endpoint)),
        Backends(std::move(backends)),
        GameServer(std::move(gameServer)),
        Network(std::move(network)),
        Token(std::move(token)) {}

  const Engine::Ptr<SfcEndpointServices> Endpoint;
  const Engine::Ptr<Connectivity> Backends;
  const Engine::Ptr<IGameServer> GameServer;
  const Engine::Ptr<NetworkInformation> Network;
  const Engine::Ptr<SfcToken> Token;
};

class SideClient : public Orvex::ITickable,
                   public Orvex::IDisposable,
                   public std::enable_shared_from_this<SideClient> {
 public:
  void Connect() { _isWanted = true; }
  bool IsConnected() const { return _isConnected; }
  // Switched off by the backend, or without an address.
  bool IsDisabled() const;

  Orvex::TimeSpan Patience = Orvex::TimeSpan::FromMinutes(1);

  void Tick(Orvex::TimeSpan elapsed) override;
  void Dispose() override;

 protected:
  struct Server {
    // As the backend names it when it switches it off.
    const char* Name;
    std::optional<AddressInformation> NetworkInformation::* Address;
    // As whom it tells Connectivity whether it is connected; none when it doesn't.
    std::optional<ConnectivityTags> Tag;
  };
  SideClient(Engine::Ptr<SideClientServices> services, const Server& server,
             KeepAlive keepAlive = KeepAlive::Send);

  // The server knows nothing of earlier connections.
  virtual void OnConnected() = 0;
  virtual void OnLost() = 0;
  // Time and again, although the game's session is there.
  virtual void OnUnreachable() {}
  // Another player has logged in: nothing of the earlier one counts.
  virtual void OnAccountChanged() = 0;

  // What gets lost with the connection isn't sent again. Calls back once the request tells how it went (Continue).
  void Send(const Engine::Ptr<SfcRequest>& request, std::function<void()> ended = nullptr);
  // Leaves until the next Connect.
  void Rest();
  SfcProtocolDecorator& Protocol() { return _endpoint->Protocol(); }
  const SideClientServices& Services() const { return *_services; }

  Engine::Listeners _listeners;

 private:
  static Engine::Task<> Connect(std::shared_ptr<SideClient> self);
  void FollowAccount();
  void ConnectWhenDue(Orvex::TimeSpan elapsed);
  void OnStateChanged(const SfcProtocolStateArgs& args);
  void Report(ConnectivityState state);

  const Engine::Ptr<SideClientServices> _services;
  const Server _server;
  const Engine::Ptr<SfcEndpoint> _endpoint;
  std::optional<int64_t> _account;
  bool _isWanted = false, _isConnecting = false, _isConnected = false;
  Orvex::TimeSpan _alone;                 // without the game's session
  Orvex::TimeSpan _untilNextTry, _pause;  // the pause follows the next failure
  Orvex::TimeSpan _connectedFor;
};

}  // namespace OrvexNet
