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

GameServerMap MakePacket(const std::string& name, Engine::Ptr<GameServerMap> fields) {
  const auto command =
      Engine::New<GameServerMap>(GameServerMap{{"c", name}, {"p", std::move(fields)}, {"r", int64_t(1)}});
  return {{"a", int16_t(13)}, {"c", uint8_t(1)}, {"p", command}};
}

ReceivedCommand ReadCommand(std::span<const uint8_t> data, const ValueLimits& limits) {
  const SessionValue root = SfcReader(data, limits).ReadValue();
  const auto* map = root.If<Engine::Ptr<GameServerMap>>();
  if (!map) throw TypeMismatchException("Root value is not an object.");
  ReceivedCommand received;
  received.ActionId = Needed<int16_t>(**map, "a", "Packet was missing action ID.");
  received.ControllerId = Needed<uint8_t>(**map, "c", "Packet was missing controller ID.");
  const auto command = Needed<Engine::Ptr<GameServerMap>>(**map, "p", "Packet was missing command data.");
  received.Name = Needed<std::string>(*command, "c", "Command was missing name.");
  command->Read("p", received.Fields);
  return received;
}

std::string FindCommandName(std::span<const uint8_t> data) {
  try {
    SfcReader reader(data);
    // The packet's command, and within it the name.
    for (const std::string_view key : {"p", "c"}) {
      if (reader.ReadByte() != uint8_t(DataType::Object)) return "";
      for (int32_t left = reader.ReadLength(); left == 0 || reader.ReadString() != key; left--) {
        if (left == 0) return "";
        reader.ReadValue();
      }
    }
    const SessionValue name = reader.ReadValue();
    return name.If<std::string>() ? *name.If<std::string>() : "";
  } catch (const Engine::Error&) {
    return "";
  }
}

Packet DeserializePacket(std::span<const uint8_t> data, PacketSource source, const ValueLimits& limits) {
  const ReceivedCommand received = ReadCommand(data, limits);
  Packet packet(nullptr, received.ControllerId, received.ActionId);
  const MessageRegistry& registry = MessageRegistry::Instance();
  const MessageClass* known = source == PacketSource::Client ? registry.FindRequest(received.Name)
                                                             : registry.FindServerMessage(received.Name);
  if (known) packet.Payload = Engine::New<Command>(received.Name, ReadPayload(*known, received));
  return packet;
}

Engine::Ptr<Engine::Object> ReadPayload(const MessageClass& type, const ReceivedCommand& received) {
  if (!received.Fields) throw MissingNonOptionalParameterException("Command was missing payload.");
  const Engine::Ptr<Engine::Object> payload = type.New();
  SfcSerializer::InitializeObject(*payload, *received.Fields);
  return payload;
}

}  // namespace OrvexNet
