#include "net/protocol/packet.h"

#include "engine/fields/fields.h"
#include "net/protocol/errors.h"
#include "net/protocol/message_registry.h"
#include "net/protocol/sfc_serializer.h"

namespace OrvexNet {

namespace {

// An envelope's entry; fails with the message when it is absent.
template <class T>
T Needed(const GameServerMap& map, std::string_view key, const char* otherwise) {
  T value{};
  if (!map.Read(key, value)) throw MissingNonOptionalParameterException(otherwise);
  return value;
}

Engine::Ptr<Command> ParseCommand(const GameServerMap& data, PacketSource source) {
  const auto name = Needed<std::string>(data, "c", "Command was missing name.");
  const MessageRegistry& registry = MessageRegistry::Instance();
  const MessageClass* known =
      source == PacketSource::Client ? registry.FindRequest(name) : registry.FindServerMessage(name);
  if (!known) return nullptr;
  const auto fields = Needed<Engine::Ptr<GameServerMap>>(data, "p", "Command was missing payload.");
  const Engine::Ptr<Engine::Object> payload = known->New();
  SfcSerializer::InitializeObject(*payload, *fields);
  return Engine::New<Command>(name, payload);
}

}  // namespace

void Command::Describe(Engine::Fields& fields) {
  fields("c", Name);
  fields("p", Payload);
  fields("r", Room);
}

void Packet::Describe(Engine::Fields& fields) {
  fields("a", ActionId);
  fields("c", ControllerId);
  fields("p", Payload);
}

void Serialize(const Packet& packet, std::vector<uint8_t>& output) {
  SfcWriter(output).WriteValue(SfcSerializer::ToMap(packet));
}

Packet DeserializePacket(std::span<const uint8_t> data, PacketSource source, const ValueLimits& limits) {
  const SessionValue root = SfcReader(data, limits).ReadValue();
  const auto* map = root.If<Engine::Ptr<GameServerMap>>();
  if (!map) throw TypeMismatchException("Root value is not an object.");
  Packet packet;
  packet.ActionId = Needed<int16_t>(**map, "a", "Packet was missing action ID.");
  packet.ControllerId = Needed<uint8_t>(**map, "c", "Packet was missing controller ID.");
  const auto command = Needed<Engine::Ptr<GameServerMap>>(**map, "p", "Packet was missing command data.");
  packet.Payload = ParseCommand(*command, source);
  return packet;
}

}  // namespace OrvexNet
