#include "net/webservices/game_server_request.h"

#include <gtest/gtest.h>

#include "net/protocol/messages.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Engine::Task;

// Ends every request in the same way.
struct EndingServer : IGameServer {
  ServerEvents& Pushed() override { return Events; }
  bool IsConnected() const override { return true; }
  Task<> ConnectAsync(Ptr<SfcRequest>, std::string, int32_t, bool) override { return Task<>::Done(); }
  void Disconnect(std::exception_ptr) override {}
  Task<Ptr<SfcResponse>> SendAsync(Ptr<SfcRequest> request, Engine::CancellationToken) override {
    return End(*request);
  }
  void Send(Ptr<SfcRequest>, std::function<void(const Ptr<SfcResponse>&)>) override {}
  void Abort(const Ptr<SfcRequest>&) override {}

  ServerEvents Events;
  std::function<Task<Ptr<SfcResponse>>(SfcRequest&)> End;
};

TEST(GameServerRequestTest, WhatGoesWrongComesBackAsAValue) {
  const auto server = New<EndingServer>();
  const auto errorOf = [&server](auto end) {
    server->End = end;
    const Ptr<RequestError> error =
        SendWithIErrorAsync(server, Ptr<SfcRequest>(New<KeepAliveRequest>())).Result();
    return error ? error->GetErrorCode() + " " + error->Message() : "";
  };
  const auto answer = [](bool isOk) {
    return [isOk](SfcRequest& request) {
      const auto response = New<KeepAliveResponse>();
      response->Ok = isOk;
      request.OnResponseReceived(response);
      return Task<Ptr<SfcResponse>>::Done(response);
    };
  };
  EXPECT_EQ(errorOf(answer(true)), "");
  EXPECT_EQ(errorOf(answer(false)), "O1-0 Response is invalid.");
  EXPECT_EQ(errorOf([](SfcRequest&) {
              return Task<Ptr<SfcResponse>>::Failed(std::make_exception_ptr(Engine::Cancelled()));
            }),
            "O1-0 The operation was cancelled.");
  EXPECT_EQ(errorOf([](SfcRequest&) -> Task<Ptr<SfcResponse>> { throw Engine::InvalidOperation("No."); }),
            "O1-0 No.");
}

}  // namespace
}  // namespace OrvexNet
