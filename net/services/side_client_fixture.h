// For tests of the clients of servers beside the game's: a server that answers as the test says, and a game session that comes
// and goes.
#pragma once
#include "net/protocol/session_fixture.h"
#include "net/runtime/build_information.h"
#include "net/runtime/configuration.h"
#include "net/services/side_client.h"

namespace OrvexNet {

// The game's session, as far as others ask for it.
class GameSession : public IGameServer {
 public:
  ServerEvents& Pushed() override { return _pushed; }
  bool IsConnected() const override { return IsThere; }
  Engine::Task<> ConnectAsync(Engine::Ptr<SfcRequest>, std::string, int32_t, bool) override {
    return Engine::Task<>::Done();
  }
  void Disconnect(std::exception_ptr) override {}
  Engine::Task<Engine::Ptr<SfcResponse>> SendAsync(Engine::Ptr<SfcRequest>,
                                                   Engine::CancellationToken) override {
    return Engine::Task<Engine::Ptr<SfcResponse>>::Done();
  }
  void Send(Engine::Ptr<SfcRequest>, std::function<void(const Engine::Ptr<SfcResponse>&)>) override {}
  void Abort(const Engine::Ptr<SfcRequest>&) override {}

  bool IsThere = true;

 private:
  ServerEvents _pushed;
};

class SideClientFixture : public SessionFixture {
 protected:
  SideClientFixture() { _token->Set("TOKEN"); }
  AddressInformation Address() { return {"localhost", Server.Port(), false}; }

  const Engine::Ptr<GameSession> _game = Engine::New<GameSession>();
  const Engine::Ptr<SfcToken> _token = Engine::New<SfcToken>(Client->Time);
  const Engine::Ptr<Connectivity> _backends = Engine::New<Connectivity>();
  const Engine::Ptr<NetworkInformation> _network = MakeNetwork();
  const Engine::Ptr<SideClientServices> _services = Engine::New<SideClientServices>(
      Engine::New<SfcEndpointServices>(Client->Account, nullptr, Clients, nullptr, nullptr, Behavior,
                                       Client->Time, Client->Counter, Sockets),
      _backends, _game, _network, _token);

 private:
  static Engine::Ptr<NetworkInformation> MakeNetwork() {
    const auto document = Engine::New<Configuration>(Orvex::JsonValue::Object{{"Environment", "dev"},
                                                                              {"GamePrefix", "abc"},
                                                                              {"GameVersion", "1.2.3"},
                                                                              {"GameKey", "key"},
                                                                              {"BackendDomain", "x.org"}});
    const auto platform = Engine::New<PlatformInformation>(OperatingSystem::Android);
    return Engine::New<NetworkInformation>(Engine::New<BuildInformation>(document, platform), document,
                                           platform);
  }
};

}  // namespace OrvexNet
