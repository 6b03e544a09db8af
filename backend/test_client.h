// For tests: one run of the client against a backend, with the client's own networking framework and without
// the game on top. A second one over the same home is a restart. It answers what players are asked, and the
// test runs its frames.
#pragma once
#include "backend/servers.h"
#include "commands/session/ping.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/testing/test_day.h"
#include "net/auth/auth_services.h"
#include "net/auth/bootstrap.h"
#include "net/auth/legislation.h"
#include "net/auth/login_service.h"
#include "net/auth/visitor.h"
#include "net/protocol/game_server.h"
#include "net/protocol/protocol_services.h"
#include "net/runtime/configuration.h"
#include "net/runtime/runtime_services.h"
#include "net/services/service_clients.h"
#include "net/transport/transport_services.h"
#include "net/webservices/web_services.h"

namespace Backend {

// How clients find a backend, which may be that of another process.
struct ServerAddress {
  ServerAddress(std::string rootUrl, std::string authorityFile, std::optional<uint16_t> gamePort = {})
      : RootUrl(std::move(rootUrl)), AuthorityFile(std::move(authorityFile)), GamePort(gamePort) {}
  ServerAddress(const Servers& backend, std::optional<uint16_t> gamePort = {})
      : ServerAddress(backend.RootUrl(), backend.AuthorityFile(), gamePort) {}

  std::string RootUrl, AuthorityFile;
  // Instead of the one that the status service tells.
  std::optional<uint16_t> GamePort;
};

class TestClient : public OrvexNet::IBootstrapListener {
 public:
  TestClient(const Engine::Folder& home, const ServerAddress& server) {
    World.Set(std::make_shared<Engine::Directories>(Engine::Directories::Below("assets", home)));
    const auto overrides = Engine::New<OrvexNet::ConfigurationOverrides>();
    overrides->Values = {{"TrustedAuthoritiesFile", server.AuthorityFile},
                         {"GameServerUrl", nullptr},
                         {"GameServerPort", nullptr},
                         {"RootUrl", server.RootUrl}};
    if (server.GamePort) overrides->Values["GameServerPort"] = int64_t(*server.GamePort);
    _services = OrvexNet::Initializer::Initialize(
        {OrvexNet::RuntimeServices(), OrvexNet::TransportServices(), OrvexNet::ProtocolServices(),
         OrvexNet::WebServices(), OrvexNet::AuthServices(), OrvexNet::ServiceClients()},
        Engine::New<Orvex::DelegatingServiceProviderOf<OrvexNet::ConfigurationOverrides>>(nullptr,
                                                                                          overrides));
  }
  ~TestClient() override { _services->Dispose(); }

  template <class T>
  Engine::Ptr<T> Get() const {
    return _services->GetService<T>();
  }
  // Gives up after a while.
  bool RunUntil(const std::function<bool()>& isOver) {
    return Engine::RepeatUntil(isOver, [this] { World.Step(0.001f); });
  }
  // "in", or why not.
  std::string LogIn() {
    OrvexNet::Bootstrap::Args args;
    args.Listener = Engine::Ptr<OrvexNet::IBootstrapListener>(
        std::shared_ptr<OrvexNet::IBootstrapListener>(std::shared_ptr<void>(), this));
    const auto bootstrap = Get<OrvexNet::Bootstrap>();
    const auto run = World.Routines.Start(OrvexNet::Bootstrap::Run(bootstrap, args));
    if (!RunUntil([&run] { return !run.IsRunning(); }))
      return "still in " + std::string(bootstrap->CurrentProcess());
    return bootstrap->Continue() ? "in" : Engine::Describe(bootstrap->Error());
  }
  bool IsConnected() const { return Get<OrvexNet::IGameServer>()->IsConnected(); }

  // The response, or none.
  template <class Request>
  Engine::Ptr<typename Request::ResponseType> Send(const Engine::Ptr<Request>& request) {
    const auto answer = Get<OrvexNet::IGameServer>()->SendAsync(request);
    RunUntil([&answer] { return answer.IsDone(); });
    return request->Continue() ? request->Response : nullptr;
  }
  // The account that the server takes this client for; 0 when it doesn't answer.
  int64_t Ping() {
    const auto answer = Send(Engine::New<Zal::Ping_Request>());
    return answer ? answer->AccountId : 0;
  }

  Engine::World World;

 private:
  void OnLoginMethodRequired(const OrvexNet::LoginMethodRequiredArgs& args) override {
    args.SetLoginService(*Get<OrvexNet::Visitor>());
  }
  void OnCoppaGate(int32_t) override {
    Get<OrvexNet::Coppa>()->SetState(OrvexNet::LegislationState::Overage);
  }
  void OnGdprGate(int32_t) override { Get<OrvexNet::Gdpr>()->SetState(OrvexNet::LegislationState::Overage); }
  void OnTermsOfServiceGate(OrvexNet::TermsOfServiceResult) override {
    Get<OrvexNet::TermsOfService>()->Agree();
  }
  void OnCoppaServerReset(OrvexNet::LegislationState) override {}
  void OnGdprServerReset(OrvexNet::LegislationState) override {}

  Engine::Ptr<OrvexNet::Framework> _services;
};

}  // namespace Backend
