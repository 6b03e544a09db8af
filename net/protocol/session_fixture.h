// For tests: a client with all that stands between a request and the connection, and the account and folders
// it needs.
#pragma once
#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/fields/fields.h"
#include "engine/files/temporary_folder.h"
#include "net/protocol/protocol_fixture.h"
#include "net/protocol/sfc_behavior_mediator.h"
#include "net/protocol/sfc_critical_retry.h"

namespace OrvexNet {

// One run of the client. A second one over the same folder is a restart.
class SessionClient {
 public:
  SessionClient(const ProtocolFixture& fixture, const Engine::Folder& folder,
                Engine::Ptr<IDisabledServices> disabledServices = nullptr)
      : Behavior(fixture.Behavior),
        Decorator(Engine::New<SfcProtocolDecorator>(fixture.Clients, fixture.Sockets, Behavior, Pending)),
        Limiter(Engine::New<SfcLimiter>(Behavior, Time, Limited, disabledServices)),
        Requests(Engine::New<SfcRequestManager>(Account, nullptr, Behavior, Counter, Connectivity, Limiter,
                                                Limited, Offline, Decorator)),
        Controller(Engine::New<SfcConnectionController>(
            Connectivity, Engine::New<SfcLimiterManager>(Account, Limiter, Requests), Decorator)),
        _mediator(Behavior, Connectivity, Controller, Limiter, Limited, Offline, Pending, Decorator,
                  Requests),
        _directories(Engine::New<ApplicationDirectoryManager>(
            Engine::New<DirectoryManager>(Engine::Directories::Below(folder.Path(), folder)), _mainAccount)),
        Critical(Engine::New<SfcCriticalRetry>(Engine::New<DeviceInformation>(_device), _directories, Session,
                                               Requests)) {
    Account->Update(7);
    Session->Update({.LastDeviceUid = _device.Identity.UniqueId});
  }
  ~SessionClient() {
    Controller->Dispose();
    Pending->Dispose();
    Limited->Dispose();
    Offline->Dispose();
  }

  // Connects without any login.
  Engine::Task<> Connect(uint16_t port) {
    return Controller->ConnectAsync("localhost", port, false, [decorator = Decorator] {
      decorator->SetSalt("SALT");
      return Engine::Task<>::Done();
    });
  }
  // As the game sends: saved before, and forgotten after the answer.
  Engine::Task<Engine::Ptr<SfcResponse>> Send(const Engine::Ptr<SfcRequest>& request) {
    Critical->Save(request);
    const auto answer = Requests->SendAsync(request);
    answer.WhenDone([critical = Critical, request, answer] { critical->OnEnded(request, answer); });
    return answer;
  }

 private:
  const Engine::Ptr<MainAccountInformation> _mainAccount = Engine::New<MainAccountInformation>();
  Engine::Device _device;

 public:
  const Engine::Ptr<AccountInformation> Account = Engine::New<AccountInformation>(_mainAccount);
  const Engine::Ptr<SessionInformation> Session = Engine::New<SessionInformation>(Account);
  const Engine::Ptr<NetworkBehaviorInformation> Behavior;
  const Engine::Ptr<NetworkTimeProvider> Time = Engine::New<NetworkTimeProvider>();
  const Engine::Ptr<SequenceCounter> Counter = Engine::New<SequenceCounter>();
  const Engine::Ptr<SfcConnectivity> Connectivity = Engine::New<SfcConnectivity>();
  const Engine::Ptr<SfcPendingList> Pending = Engine::New<SfcPendingList>();
  const Engine::Ptr<SfcLimiterList> Limited = Engine::New<SfcLimiterList>();
  const Engine::Ptr<SfcOfflineList> Offline = Engine::New<SfcOfflineList>();
  const Engine::Ptr<SfcProtocolDecorator> Decorator;
  const Engine::Ptr<SfcLimiter> Limiter;
  const Engine::Ptr<SfcRequestManager> Requests;
  const Engine::Ptr<SfcConnectionController> Controller;

 private:
  SfcBehaviorMediator _mediator;
  const Engine::Ptr<ApplicationDirectoryManager> _directories;

 public:
  const Engine::Ptr<SfcCriticalRetry> Critical;
};

class SessionFixture : public testing::Test, public ProtocolFixture {
 public:
  SessionFixture() {
    Client.emplace(*this, Folder);
    EachTurn = [this] {
      if (Client) Client->Requests->Tick({});
    };
  }
  // The server may still read what was sent last, and must not do so while its answers go.
  void TearDown() override { Server.SetAnswer(nullptr); }

  testing::AssertionResult Connect() {
    const auto connected = Client->Connect(Server.Port());
    if (!RunUntilDone(connected)) return testing::AssertionFailure() << "it never ended";
    if (connected.IsSuccessful()) return testing::AssertionSuccess();
    return testing::AssertionFailure() << Engine::Describe(connected.Failure());
  }
  bool WaitForDisconnection() {
    return RunUntil([this] { return Client->Connectivity->State() == SfcConnectivityState::Disconnected; });
  }

  const Engine::TemporaryFolder Folder;
  TestServer Server{*this};
  std::optional<SessionClient> Client;
};

}  // namespace OrvexNet
