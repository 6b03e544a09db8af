// An open WebSocket. Runs on the socket thread, where calls from other threads go first.
#pragma once
#include <memory>

#include "base/tasks/asynchronous_mutex.h"
#include "net/transport/web_socket_trace.h"

namespace OrvexNet {

class WebSocketConnection : public IWebSocketConnection,
                            public std::enable_shared_from_this<WebSocketConnection> {
 public:
  // A peer that sends a larger message is refused, before memory is taken for it.
  static constexpr size_t LARGEST_MESSAGE = 16 * 1024 * 1024;

  WebSocketConnection(Engine::Ptr<SocketManager> sockets, Engine::Ptr<IConnection> connection,
                      WebSocketTrace trace)
      : _sockets(std::move(sockets)), _connection(std::move(connection)), _trace(std::move(trace)) {}

  void KeepAlive(Orvex::TimeSpan delay);
  Engine::Task<> SendAsync(WebSocketOpcode opcode, std::vector<uint8_t> data) override;
  Engine::Task<WebSocketMessage> ReceiveAsync() override;
  Engine::Task<> CloseAsync(bool force) override;

 private:
  using Self = std::shared_ptr<WebSocketConnection>;
  struct Frame {
    bool IsFinal;
    WebSocketOpcode Opcode;
    std::vector<uint8_t> Payload;
  };

  static Engine::Task<> Send(Self self, WebSocketOpcode opcode, std::vector<uint8_t> data);
  static Engine::Task<WebSocketMessage> Receive(Self self);
  static Engine::Task<WebSocketMessage> ReceiveMessage(Self self);
  static Engine::Task<Frame> ReceiveFrame(Self self);
  static Engine::Task<size_t> ReceiveLength(Self self, uint8_t code);
  static Engine::Task<> Close(Self self, bool force);
  static Engine::Task<> Ping(Self self);
  void CheckOpen() const;

  const Engine::Ptr<SocketManager> _sockets;
  const Engine::Ptr<IConnection> _connection;
  const WebSocketTrace _trace;
  Orvex::AsynchronousMutex _sendTurn, _receiveTurn;
  int32_t _ping = -1;  // the number of the last one sent, and of the last one answered
  int32_t _pong = -1;
  bool _closed = false;
};

}  // namespace OrvexNet
