// What happens on the framework's wires, as events for tools and monitors. They don't change once they are
// posted.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/support/guid.h"
#include "base/values/time.h"

namespace OrvexNet {

enum class Direction : int32_t { Incoming = 0, Outgoing = 1 };

struct DebugEvent {
  virtual ~DebugEvent() = default;
  Orvex::DateTime Timestamp = Orvex::DateTime::UtcNow();
};

// An event of one exchange or connection, which the identity tells from others. The deltas are milliseconds
// since it began.
struct IdentifiedEvent : DebugEvent {
  Orvex::Guid Identity;
};

// --- HTTP: one request, and its response unless none came

struct HttpEvent : IdentifiedEvent {
  std::map<std::string, std::string> Headers;
  std::optional<std::vector<uint8_t>> Body;
};
struct HttpRequestEvent : HttpEvent {
  int64_t Delta = 0;
  std::string Method, Url;
  int32_t Timeout = 0;  // in seconds; 0 for none
};
struct HttpResponseEvent : HttpEvent {
  std::string Error;
  int64_t Status = 0;
  int64_t HeaderDelta = 0;
  uint64_t Size = 0;
  int64_t BodyDelta = 0;
};

// --- The session with the game server

struct SfcEvent : IdentifiedEvent {
  int64_t Delta = 0;
};
struct SfcConnectEvent : SfcEvent {
  std::string Hostname;
  uint16_t Port = 0;
};
struct SfcDisconnectEvent : SfcEvent {};
// The packet and the payload of one message have the same link.
struct SfcMessageEvent : SfcEvent {
  OrvexNet::Direction Direction = Direction::Incoming;
  Orvex::Guid Link;
};
struct SfcPacketEvent : SfcMessageEvent {
  std::vector<uint8_t> Data;
};
struct SfcPayloadEvent : SfcMessageEvent {
  std::string Command;
  std::optional<int64_t> SequenceId;
  std::optional<bool> Success;  // only responses have one
};

// --- WebSocket

struct WsEvent : IdentifiedEvent {
  int64_t Delta = 0;
};
struct WsMessageEvent : WsEvent {
  OrvexNet::Direction Direction = Direction::Incoming;
};
struct WsTextEvent : WsMessageEvent {
  std::string Data;
};
struct WsBinaryEvent : WsMessageEvent {
  std::vector<uint8_t> Data;
};
struct WsCloseEvent : WsMessageEvent {
  uint16_t Code = 0;
  std::string Reason;
};

}  // namespace OrvexNet
