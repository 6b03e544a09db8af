// For tests: a client's main thread that a test runs by hand, and a small game server that does what the test
// says.
#pragma once
#include <atomic>
#include <functional>
#include <mutex>
#include <thread>

#include "base/tasks/continue_on.h"
#include "engine/tasks/background.h"
#include "engine/tasks/repeat_until.h"
#include "net/protocol/frame.h"
#include "net/protocol/network_behavior.h"
#include "net/protocol/packet.h"
#include "net/protocol/request_list.h"
#include "net/transport/transport_fixture.h"

namespace OrvexNet {

// Answers the handshake itself, and every command through a function that may be changed at any time.
class TestServer {
 public:
  using Answer = std::function<void(TestServer&, const ReceivedCommand&)>;

  explicit TestServer(const TransportFixture& transport, Answer answer = &TestServer::Accept)
      : _state(std::make_shared<State>()),
        _listener(transport.Sockets, 0, nullptr,
                  [this, state = _state](const Engine::Ptr<IConnection>& connection) {
                    {
                      const std::lock_guard lock(state->Lock);
                      state->Connection = connection;
                    }
                    Connections++;
                    Serve(this, state, connection).Forget();
                  }) {
    SetAnswer(std::move(answer));
  }
  ~TestServer() {
    _listener.Close();
    const std::lock_guard lock(_state->Lock);
    _state->Answer = nullptr;
  }

  uint16_t Port() const { return _listener.Port(); }
  void SetAnswer(Answer answer) {
    const std::lock_guard lock(_state->Lock);
    _state->Answer = std::move(answer);
  }

  // What a server says that is content with everything.
  static void Accept(TestServer& server, const ReceivedCommand& command) { server.Respond(command); }
  void Respond(const ReceivedCommand& command, GameServerMap fields = {}, bool ok = true) {
    const std::pair<std::string_view, SessionValue> COMMON[] = {
        {"ok", ok}, {"s", command.Fields->Get<int64_t>("s")}, {"re", "O"}, {"uu", ""}, {"nt", int64_t(0)}};
    for (const auto& [key, value] : COMMON) {
      if (!fields.Contains(key)) fields[key] = value;
    }
    Push(command.Name, std::move(fields));
  }
  void Push(const std::string& name, GameServerMap fields = {}) {
    Write(EncodeFrame(MakePacket(name, Engine::New<GameServerMap>(std::move(fields)))));
  }
  void Write(std::vector<uint8_t> bytes) { WriteAll(_state->Current(), std::move(bytes)).Forget(); }
  void Kill() {
    _state->Current()->CloseAsync(CloseType::Forced).WhenDone([] {});
  }

  std::atomic<int> Connections = 0;
  std::atomic<bool> AnswersHandshake = true;

 private:
  struct State {
    std::recursive_mutex Lock;
    TestServer::Answer Answer;
    Engine::Ptr<IConnection> Connection;
    Engine::Ptr<IConnection> Current() {
      const std::lock_guard lock(Lock);
      return Connection;
    }
  };

  static Engine::Task<> WriteAll(Engine::Ptr<IConnection> connection, std::vector<uint8_t> bytes) {
    try {
      co_await connection->WriteAsync(bytes);
    } catch (const SocketError&) {
    }
  }

  static Engine::Task<> Serve(TestServer* server, std::shared_ptr<State> state,
                              Engine::Ptr<IConnection> connection) {
    FrameDecoder frames(1 << 24);
    std::vector<uint8_t> buffer(4096);
    try {
      while (true) {
        frames.Add(std::span(buffer).first(co_await connection->ReadAsync(buffer, 1)));
        while (const auto body = frames.Next()) {
          const std::lock_guard lock(state->Lock);
          if (!state->Answer) co_return;
          const auto root = SfcReader(*body).ReadValue().ToMap();
          if (root->Get<int>("a") == 0) {
            if (server->AnswersHandshake) server->Push("SFC.handshake");
          } else {
            state->Answer(*server, ReadCommand(*body));
          }
        }
      }
    } catch (const SocketError&) {
    }
  }

  const std::shared_ptr<State> _state;
  Listener _listener;
};

class ProtocolFixture : public TransportFixture {
 public:
  // The socket thread ends before the main thread's queue, to which it posts.
  ~ProtocolFixture() { Sockets->Dispose(); }

  // Runs the main thread's turns, at least one, until something is true; gives up after a while.
  template <class Condition>
  bool RunUntil(const Condition& condition) {
    const auto runOneTurn = [this] {
      Main.RunOneTurn();
      if (EachTurn) EachTurn();
    };
    runOneTurn();
    return Engine::RepeatUntil(condition, runOneTurn);
  }
  template <class T>
  bool RunUntilDone(const Engine::Task<T>& task) {
    return RunUntil([&task] { return task.IsDone(); });
  }

  Engine::QueueDispatcher Main;
  Engine::Dispatcher::Scope MainScope{&Main};
  std::function<void()> EachTurn;
  const Engine::Ptr<NetworkBehaviorInformation> Behavior = Engine::New<NetworkBehaviorInformation>();
  const Engine::Ptr<SfcPendingList> Pending = Engine::New<SfcPendingList>();
};

}  // namespace OrvexNet
