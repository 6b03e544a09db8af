/*
 * Turns messages into WebSocket frames and back over an open connection. Sending splits a message
 * into masked frames; receiving gathers frames up to a final one, and on the way answers pings and
 * notes pongs. The public methods hand a shared pointer to static coroutines, which keeps the
 * object alive until they end. Two mutexes, one for each direction, keep the frames of two
 * messages from mixing; an ordinary close takes both, the receive turn first.
 */
#include "net/transport/web_socket_connection.h"

#include <algorithm>
#include <openssl/rand.h>

#include "base/tasks/continue_on.h"
#include "base/values/text.h"
#include "net/transport/socket_scheduler.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::ContinueOn;
using Bytes = std::vector<uint8_t>;
using Holder = Orvex::AsynchronousMutex::Holder;

namespace {

constexpr uint8_t FINAL = 0x80, MASKED = 0x80;
constexpr size_t LARGEST_FRAGMENT = 65'536;
constexpr size_t LARGEST_CONTROL = 125;

// Tests the bit that Close (8), Ping (9) and Pong (10) have and the data opcodes 0 to 2 don't.
bool IsControl(WebSocketOpcode opcode) { return uint8_t(opcode) & 8; }

// Clients mask every frame with a new key, so that nobody can make them send bytes of his choice.
Bytes EncodeFrame(uint8_t firstByte, std::span<const uint8_t> data) {
  Bytes frame = {firstByte};
  const uint64_t size = data.size();
  // Up to 125 bytes, the length stands in the second byte itself; beyond that, 126 or 127
  // announces 2 or 8 length bytes, the highest first. So 300 bytes give 0xFE, 0x01, 0x2C, and a
  // full fragment of 65,536 bytes already needs the long form.
  const int sizeBytes = size <= 125 ? 0 : size <= 65'535 ? 2 : 8;
  frame.push_back(MASKED | (sizeBytes == 0 ? size : sizeBytes == 2 ? 126 : 127));
  for (int i = sizeBytes - 1; i >= 0; i--) frame.push_back(static_cast<uint8_t>(size >> 8 * i));
  uint8_t key[4];
  if (RAND_bytes(key, sizeof key) != 1) throw Engine::InvalidOperation("No random numbers are left.");
  frame.insert(frame.end(), key, key + sizeof key);
  frame.reserve(frame.size() + data.size());
  for (size_t i = 0; i < data.size(); i++) frame.push_back(data[i] ^ key[i % 4]);
  return frame;
}

std::string ToText(std::span<const uint8_t> bytes, const char* errorMessage) {
  std::string text(bytes.begin(), bytes.end());
  if (!Orvex::IsValidUtf8(text)) throw WebSocketProtocolException(1007, true, errorMessage);
  return text;
}

WebSocketClose ToClose(const Bytes& payload) {
  // 1005 is the standard's code for a close message that carries none. Otherwise the first two
  // bytes are the code: 0x03, 0xE8 is 1000.
  if (payload.size() < 2) return {1005, ""};
  return {static_cast<uint16_t>(payload[0] << 8 | payload[1]),
          ToText(std::span(payload).subspan(2), "Invalid UTF-8 sequence in close message reason.")};
}

}  // namespace

void WebSocketTrace::PostReceived(const WebSocketMessage& message) const {
  const auto post = [this](auto event) {
    event.Delta = Delta();
    Post(std::move(event));
  };
  if (const auto* text = std::get_if<std::string>(&message)) {
    WsTextEvent event;
    event.Data = *text;
    post(std::move(event));
  } else if (const auto* bytes = std::get_if<Bytes>(&message)) {
    WsBinaryEvent event;
    event.Data = *bytes;
    post(std::move(event));
  } else {
    const auto& close = std::get<WebSocketClose>(message);
    WsCloseEvent event;
    event.Code = close.Code;
    event.Reason = close.Reason;
    post(std::move(event));
  }
}

void WebSocketConnection::CheckOpen() const {
  if (_closed) throw Engine::InvalidOperation("The WebSocket connection is closed.");
}

Task<> WebSocketConnection::SendAsync(WebSocketOpcode opcode, Bytes data) {
  return Send(shared_from_this(), opcode, std::move(data));
}

Task<> WebSocketConnection::Send(Self self, WebSocketOpcode opcode, Bytes data) {
  if (IsControl(opcode) && data.size() > LARGEST_CONTROL) {
    throw WebSocketProtocolException(1009, true, "Control frame size exceeds threshold.");
  }
  co_await ContinueOn(*self->_sockets->Scheduler());
  co_await self->_sendTurn.AcquireAsync();
  const Holder turn(self->_sendTurn);
  // Only now, since the connection may have been closed while this call waited for its turn.
  self->CheckOpen();
  std::span<const uint8_t> rest = data;
  uint8_t firstByte = uint8_t(opcode);
  // Runs at least once, so an empty message still sends a frame. 150,000 bytes of text go out as
  // 65,536, 65,536 and 18,928 bytes with the first bytes 0x01, 0x00 and 0x80: only the first frame
  // names the kind, and only the last is final.
  do {
    const auto fragment = rest.first(std::min(rest.size(), LARGEST_FRAGMENT));
    rest = rest.subspan(fragment.size());
    const Bytes frame = EncodeFrame(rest.empty() ? firstByte | FINAL : firstByte, fragment);
    co_await self->_connection->WriteAsync(frame);
    firstByte = uint8_t(WebSocketOpcode::Continuation);
  } while (!rest.empty());
}

Task<WebSocketMessage> WebSocketConnection::ReceiveAsync() { return Receive(shared_from_this()); }

Task<WebSocketMessage> WebSocketConnection::Receive(Self self) {
  co_await ContinueOn(*self->_sockets->Scheduler());
  co_await self->_receiveTurn.AcquireAsync();
  const Holder turn(self->_receiveTurn);
  self->CheckOpen();
  WebSocketMessage message = co_await ReceiveMessage(self);
  if (self->_trace.IsWatched()) self->_trace.PostReceived(message);
  co_return message;
}

Task<WebSocketMessage> WebSocketConnection::ReceiveMessage(Self self) {
  // Set from the first data frame on, even if its payload is empty, so it tells a message under
  // way from none. Control frames may come between the fragments and leave it as it is.
  std::optional<Bytes> begun;
  bool isText = false;
  while (true) {
    Frame frame = co_await ReceiveFrame(self);
    if (IsControl(frame.Opcode) && !frame.IsFinal) {
      throw WebSocketProtocolException(1002, true, "Received fragmented control frame.");
    }
    switch (frame.Opcode) {
      case WebSocketOpcode::Ping:
        // Send takes the send turn while this call holds the receive turn. Close takes them in the
        // same order, so the two can't block each other.
        co_await Send(self, WebSocketOpcode::Pong, std::move(frame.Payload));
        continue;
      case WebSocketOpcode::Pong:
        // Any pong counts as the answer to all pings so far; its payload isn't compared.
        self->_pong = self->_ping;
        continue;
      case WebSocketOpcode::Close:
        co_return ToClose(frame.Payload);
      case WebSocketOpcode::Text:
      case WebSocketOpcode::Binary:
        if (begun) {
          throw WebSocketProtocolException(1002, true,
                                           "Received new data frame while expecting a continuation frame.");
        }
        isText = frame.Opcode == WebSocketOpcode::Text;
        begun = std::move(frame.Payload);
        break;
      case WebSocketOpcode::Continuation:
        if (!begun) {
          throw WebSocketProtocolException(1002, true,
                                           "Received continuation frame without initial data frame.");
        }
        // ReceiveLength limits a single frame, this the sum: 10 MiB followed by 7 MiB is refused.
        if (begun->size() + frame.Payload.size() > LARGEST_MESSAGE) {
          throw WebSocketProtocolException(1009, false, "Message size exceeds maximum allowed.");
        }
        begun->insert(begun->end(), frame.Payload.begin(), frame.Payload.end());
        break;
      default:
        throw WebSocketProtocolException(
            1002, true, Orvex::Format("Received unknown frame type 0x{0:X2}.", int(frame.Opcode)));
    }
    if (!frame.IsFinal) continue;
    if (!isText) co_return std::move(*begun);
    // Checked as a whole, because a fragment may end in the middle of a character. The last
    // frame's opcode is Text only if the message was a single frame.
    co_return ToText(*begun, frame.Opcode == WebSocketOpcode::Text
                                 ? "Invalid UTF-8 sequence in text message."
                                 : "Invalid UTF-8 sequence in fragmented text message.");
  }
}

Task<WebSocketConnection::Frame> WebSocketConnection::ReceiveFrame(Self self) {
  uint8_t head[2];
  co_await self->_connection->ReadAsync(head);
  if (head[1] & MASKED) throw WebSocketProtocolException(1002, false, "Received masked frame from server.");
  Frame frame{.IsFinal = (head[0] & FINAL) != 0, .Opcode = WebSocketOpcode(head[0] & 0x0F)};
  // The mask bit is known to be clear here, so the second byte is just the length code, 0 to 127.
  const size_t size = co_await ReceiveLength(self, head[1]);
  if (IsControl(frame.Opcode) && size > LARGEST_CONTROL) {
    throw WebSocketProtocolException(1009, false, "Control frame size exceeds threshold.");
  }
  frame.Payload.resize(size);
  co_await self->_connection->ReadAsync(frame.Payload);
  co_return frame;
}

Task<size_t> WebSocketConnection::ReceiveLength(Self self, uint8_t code) {
  if (code <= 125) co_return code;
  uint8_t bytes[8];
  const auto used = std::span(bytes).first(code == 126 ? 2 : 8);
  co_await self->_connection->ReadAsync(used);
  uint64_t size = 0;
  for (const uint8_t byte : used) size = size << 8 | byte;
  // Must come before ReceiveFrame makes room for the payload. The payload stays unread, so the
  // connection can't be used further.
  if (size > LARGEST_MESSAGE)
    throw WebSocketProtocolException(1009, false, "Frame size exceeds maximum allowed.");
  co_return size;
}

Task<> WebSocketConnection::CloseAsync(bool force) { return Close(shared_from_this(), force); }

Task<> WebSocketConnection::Close(Self self, bool force) {
  co_await ContinueOn(*self->_sockets->Scheduler());
  // Takes no turn, as a receive may hold its own until the peer sends something. Calls still
  // waiting for a turn find _closed set and throw.
  if (force) {
    self->CheckOpen();
    self->_closed = true;
    co_await self->_connection->CloseAsync(CloseType::Forced);
    co_return;
  }
  co_await self->_receiveTurn.AcquireAsync();
  const Holder receiveTurn(self->_receiveTurn);
  co_await self->_sendTurn.AcquireAsync();
  const Holder sendTurn(self->_sendTurn);
  self->CheckOpen();
  self->_closed = true;
  co_await self->_connection->CloseAsync(CloseType::Immediate);
}

void WebSocketConnection::KeepAlive(Orvex::TimeSpan delay) {
  const auto onlyReads = [](SocketEvent waitsFor) { return waitsFor == SocketEvent::Read; };
  // The handler goes to the connection, which this object holds; a weak pointer keeps the two from
  // owning each other.
  _connection->WatchIdle(ConnectionIdleHandler(delay, onlyReads, nullptr, [weak = weak_from_this()] {
    if (const Self self = weak.lock()) Ping(self).Forget();
  }));
}

Task<> WebSocketConnection::Ping(Self self) {
  if (self->_closed) co_return;
  self->_ping++;
  // The first ping makes the numbers 0 and -1, a difference of 1, and is sent. If no pong has come
  // by the next call, they are 1 and -1, and the connection is ended instead.
  if (self->_ping - self->_pong < 2) {
    try {
      co_await Send(self, WebSocketOpcode::Ping, {});
      co_return;
    } catch (const Engine::Error&) {
      // Broken: ended below.
    }
  }
  static_cast<void>(self->_connection->CloseAsync(CloseType::Forced));
}

}  // namespace OrvexNet
