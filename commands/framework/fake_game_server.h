// For tests: a game server that keeps what it is sent and answers when the test says so.
#pragma once
#include <memory>
#include <vector>

#include "commands/framework/interface_manager.h"
#include "commands/framework/network_command.h"

namespace Zal {

class FakeGameServer : public OrvexNet::IGameServer {
 public:
  using Request = Ptr<OrvexNet::SfcRequest>;

  OrvexNet::ServerEvents& Pushed() override { return _pushed; }
  bool IsConnected() const override { return IsOnline; }
  Engine::Task<> ConnectAsync(Request, std::string, int32_t, bool) override { return Engine::Task<>::Done(); }
  void Disconnect(std::exception_ptr reason) override { Disconnected.Raise(reason); }
  Engine::Task<Ptr<SfcResponse>> SendAsync(Request request, Engine::CancellationToken) override {
    Sent.push_back(request);
    Waiting.emplace_back();
    return Waiting.back().GetTask();
  }
  void Send(Request request, std::function<void(const Ptr<SfcResponse>&)> callback) override {
    const auto response = SendAsync(request, {});
    response.WhenDone(
        [response, callback] { callback(response.IsSuccessful() ? response.Result() : nullptr); });
  }
  void Abort(const Request&) override {}

  // Answers the latest request.
  void Answer(const Ptr<SfcResponse>& response) const { Waiting.back().SetResult(response); }
  template <class T>
  const T& Latest() const {
    return dynamic_cast<const T&>(*Sent.back());
  }

  bool IsOnline = true;
  std::vector<Request> Sent;
  std::vector<Engine::TaskSource<Ptr<SfcResponse>>> Waiting;

 private:
  OrvexNet::ServerEvents _pushed;
};

}  // namespace Zal
