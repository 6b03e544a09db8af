// The backend as a client sees it: the client's own framework logs in over real sockets.
#include "backend/servers.h"

#include <gtest/gtest.h>

#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"
#include "net/auth/auth_services.h"
#include "net/auth/bootstrap.h"
#include "net/auth/legislation.h"
#include "net/protocol/game_server.h"
#include "net/protocol/protocol_services.h"
#include "net/runtime/configuration.h"
#include "net/runtime/runtime_services.h"
#include "net/transport/transport_services.h"
#include "net/webservices/web_services.h"

namespace Backend {
namespace {

using Engine::New;
using Engine::Ptr;

// A client that trusts the backend's certificate, and nothing else about it.
class Client : public OrvexNet::IBootstrapListener, public Orvex::IServiceProvider {
 public:
  Client(const Servers& servers, const std::string& authority) {
    _overrides->Values = {{"RootUrl", servers.RootUrl()},
                          {"GameServerPort", int64_t(servers.GamePort())},
                          {"TrustedAuthoritiesFile", authority}};
    using namespace OrvexNet;
    const auto self =
        Ptr<Orvex::IServiceProvider>(std::shared_ptr<Orvex::IServiceProvider>(std::shared_ptr<void>(), this));
    _framework = Initializer::Initialize(
        {RuntimeServices(), TransportServices(), ProtocolServices(), WebServices(), AuthServices()}, self);
  }
  ~Client() override { _framework->Dispose(); }

  bool RunUntil(const std::function<bool()>& isOver) {
    for (int i = 0; i < 5000 && !isOver(); i++) {
      _world.Step(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isOver();
  }
  // Empty when the player is in.
  std::string LogIn() {
    const auto bootstrap = _framework->GetService<OrvexNet::Bootstrap>();
    OrvexNet::Bootstrap::Args args;
    args.Listener = std::shared_ptr<OrvexNet::IBootstrapListener>(std::shared_ptr<void>(), this);
    const auto run = _world.Routines.Start(OrvexNet::Bootstrap::Run(bootstrap, args));
    RunUntil([&run] { return !run.IsRunning(); });
    return bootstrap->Continue() ? "" : Engine::Describe(bootstrap->Error()) + "?";
  }
  template <class T>
  Ptr<T> Get() const {
    return _framework->GetService<T>();
  }

 protected:
  std::shared_ptr<void> Find(std::type_index type) const override {
    return type == typeid(OrvexNet::ConfigurationOverrides) ? std::shared_ptr<void>(_overrides.Shared())
                                                            : nullptr;
  }
  void OnLoginMethodRequired(const OrvexNet::LoginMethodRequiredArgs& args) override {
    args.SetLoginService(*args.AvailableServices.front());
  }
  void OnCoppaGate(int32_t) override {}
  void OnGdprGate(int32_t) override {}
  void OnTermsOfServiceGate(OrvexNet::TermsOfServiceResult) override {
    Get<OrvexNet::TermsOfService>()->Agree();
  }
  void OnCoppaServerReset(OrvexNet::LegislationState) override {}
  void OnGdprServerReset(OrvexNet::LegislationState) override {}

 private:
  const Ptr<OrvexNet::ConfigurationOverrides> _overrides = New<OrvexNet::ConfigurationOverrides>();
  Engine::World _world;
  Ptr<OrvexNet::Framework> _framework;
};

class ServersTest : public testing::Test {
 protected:
  Settings MakeSettings() const { return {.Folder = _folder, .RequestHashWord = "fable"}; }
  Engine::TemporaryFolder _folder;
};

TEST_F(ServersTest, AClientLogsInAndIsKnownAfterARestart) {
  auto servers = std::make_unique<Servers>(MakeSettings());
  const uint16_t port = servers->GamePort();
  Client client(*servers, servers->AuthorityFile());
  EXPECT_EQ(client.LogIn(), "");
  const std::optional<int64_t> account = client.Get<OrvexNet::AccountInformation>()->Identifier();
  EXPECT_TRUE(account);

  servers.reset();
  const auto isConnected = [&] { return client.Get<OrvexNet::IGameServer>()->IsConnected(); };
  EXPECT_TRUE(client.RunUntil([&] { return !isConnected(); }));
  Settings again = MakeSettings();
  again.GamePort = port;
  servers = std::make_unique<Servers>(again);
  EXPECT_TRUE(client.RunUntil(isConnected)) << "the session comes back by itself";
  EXPECT_EQ(client.Get<OrvexNet::AccountInformation>()->Identifier(), account);
}

TEST_F(ServersTest, AnotherAuthoritysServerIsRefused) {
  const Servers servers(MakeSettings());
  const Engine::TemporaryFolder other;
  const Servers stranger({.Folder = other});
  Client client(servers, stranger.AuthorityFile());
  EXPECT_NE(client.LogIn(), "");
}

}  // namespace
}  // namespace Backend
