// A backend that answers as the test says, and notes what it is asked, with the services that call it.
#pragma once
#include <gmock/gmock.h>
#include <mutex>

#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "net/protocol/protocol_services.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/account_information.h"
#include "net/runtime/cache_handler.h"
#include "net/runtime/configuration.h"
#include "net/runtime/network_information.h"
#include "net/runtime/runtime_services.h"
#include "net/transport/connectivity.h"
#include "net/transport/transport_services.h"
#include "net/webservices/request_dispatcher.h"
#include "net/webservices/web_services.h"

namespace OrvexNet {

class WebServicesFixture : public testing::Test {
 protected:
  // The caches of the test's own calls.
  explicit WebServicesFixture(CacheModule caches = {}) {
    const auto overrides = Engine::New<Orvex::DelegatingServiceProviderOf<ConfigurationOverrides>>(
        nullptr, Engine::New<ConfigurationOverrides>());
    Services = Initializer::Initialize(
        {RuntimeServices(), TransportServices(), ProtocolServices(), WebServices(), {{}, std::move(caches)}},
        overrides);
    Get<NetworkInformation>()->RootUrl = "http://" + Server.Address() + "/";
    Get<AccountInformation>()->Update(7);
    Get<SfcToken>()->Set("TOKEN");
    Get<Connectivity>()->Trigger(ConnectivityTags::GameServer, ConnectivityState::Connected);
  }

  template <class T>
  Engine::Ptr<T> Get() const {
    return Services->GetService<T>();
  }
  // Steps the world until the task ends; the frames are as long as the test says.
  template <class T>
  bool Wait(const Engine::Task<T>& task, float frame = 0.001f) {
    return Engine::RepeatUntil([&] { return task.IsDone(); }, [&] { World.Step(frame); });
  }
  void LogIn() { ASSERT_TRUE(Wait(Get<RequestDispatcher>()->InitializeAsync())); }

  void Answer(int socket) {
    const std::string request = Engine::TestServer::ReceiveRequest(socket);
    std::unique_lock lock(_lock);
    if (!Engine::Contains(request, "rateLimiterStateEntries")) _requests.push_back(request);
    const bool isAlias = Engine::Contains(request, "changeAlias");
    const auto [head, body] = isAlias && !_answers.empty() ? _answers.front() : _answer;
    if (isAlias && !_answers.empty()) _answers.erase(_answers.begin());
    lock.unlock();
    // Without a head it never comes: then this waits until the client has gone.
    if (head.empty()) return void(Engine::TestServer::ReceiveRequest(socket));
    Engine::TestServer::Respond(socket, head, body);
  }
  using Reply = std::pair<std::string, std::string>;
  void SetAnswer(const std::string& head, const std::string& body) {
    const std::lock_guard lock(_lock);
    _answer = {head, body};
  }
  void SetAliasAnswers(std::vector<Reply> answers) {
    const std::lock_guard lock(_lock);
    _answers = std::move(answers);
  }
  std::vector<std::string> Requests() {
    const std::lock_guard lock(_lock);
    return _requests;
  }

 private:
  std::mutex _lock;
  Reply _answer{"200 OK", R"({"uri": "/x", "data": {}})"};
  std::vector<Reply> _answers;
  std::vector<std::string> _requests;

 protected:
  Engine::TestServer Server{[this](int socket) { Answer(socket); }};
  Engine::World World;
  Engine::Ptr<Framework> Services;
};

}  // namespace OrvexNet
