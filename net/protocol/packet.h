// The envelopes of every message: a packet with a command in it, and the command's payload. Packets are
// written by the client and by servers that answer it, and read back as objects of the classes that declare
// their command.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "base/support/monotonic_time.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "net/protocol/codec.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {

struct MessageClass;

class Command : public Engine::Object {
 public:
  Command() = default;
  Command(std::string name, Engine::Ptr<Engine::Object> payload)
      : Room(1), Name(std::move(name)), Payload(std::move(payload)) {}
  void Describe(Engine::Fields& fields) override;

  int64_t Room = 0;
  std::string Name;
  Engine::Ptr<Engine::Object> Payload;
};

class Packet : public Engine::Object {
 public:
  Packet() = default;
  explicit Packet(Engine::Ptr<Engine::Object> payload, uint8_t controllerId = 1, int16_t actionId = 13)
      : ActionId(actionId), ControllerId(controllerId), Payload(std::move(payload)) {}
  void Describe(Engine::Fields& fields) override;

  int16_t ActionId = 0;
  uint8_t ControllerId = 0;
  // A command, or none when no class declares the received one.
  Engine::Ptr<Engine::Object> Payload;

  uint32_t DownloadSize = 0;
  Orvex::MonotonicTime TimeReceived;
};

// A received message before it becomes an object.
struct ReceivedCommand {
  int16_t ActionId = 0;
  uint8_t ControllerId = 0;
  std::string Name;
  // The payload's fields; none when the message has no payload.
  Engine::Ptr<GameServerMap> Fields;
};

// Who sent a packet decides which class stands for its command.
enum class PacketSource { Client, Server };

// Appends the packet's value.
void Serialize(const Packet& packet, std::vector<uint8_t>& output);
// The packet of a command whose payload is a map already.
GameServerMap MakePacket(const std::string& name, Engine::Ptr<GameServerMap> fields);

// Throws what SfcReader throws, and errors of its own for envelopes that lack something.
ReceivedCommand ReadCommand(std::span<const uint8_t> data, const ValueLimits& limits = {});
// The command that a message is about, also when what follows can't be read. Empty when nobody can tell.
std::string FindCommandName(std::span<const uint8_t> data);
// The object that a received message stands for. Throws what SfcSerializer throws.
Engine::Ptr<Engine::Object> ReadPayload(const MessageClass& type, const ReceivedCommand& received);
Packet DeserializePacket(std::span<const uint8_t> data, PacketSource source, const ValueLimits& limits = {});

}  // namespace OrvexNet
