#include "net/protocol/sfc_serializer.h"

#include <algorithm>

#include "base/support/guid.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "engine/fields/fields.h"
#include "net/protocol/errors.h"
#include "net/protocol/message_registry.h"
#include "net/protocol/self_travelling.h"
#include "net/protocol/sfc_response.h"

namespace OrvexNet {

namespace {

using Engine::Value;
using Engine::ValueKind;

[[noreturn]] void RefuseCast() { throw Engine::InvalidCast("Specified cast is not valid."); }

std::string_view NameOf(DataType type) {
  switch (type) {
    case DataType::Null:
      return "null";
    case DataType::Bool:
      return "boolean";
    case DataType::Byte:
      return "byte";
    case DataType::Short:
      return "short";
    case DataType::Int:
      return "int";
    case DataType::Long:
      return "long";
    case DataType::UtfString:
      return "text";
    case DataType::Array:
      return "list";
    case DataType::Object:
      return "map";
  }
  return "";
}

void ReadEnumeration(const Value& field, const SessionValue& received) {
  const auto& type = field.TypeAs<Engine::EnumerationType>();
  if (type.Names().empty()) {
    if (!type.Set(field.Address, received.To<int64_t>())) RefuseCast();
    return;
  }
  const std::string* text = received.If<std::string>();
  for (const auto& [number, name] : type.Names()) {
    // A last one without a name stands for all that this game doesn't know.
    if (text && (name == *text || name.empty())) {
      type.Set(field.Address, number);
      return;
    }
  }
  RefuseCast();
}

void ReadKey(const Value& key, const std::string& text) {
  if (text.empty()) throw Engine::InvalidCast("Couldn't assign value to property.");
  SfcSerializer::ConvertValue(key, text);
}

void ReadDictionary(const Value& field, const SessionValue& received) {
  const auto& type = field.TypeAs<Engine::DictionaryType>();
  const Engine::Ptr<GameServerMap> map = received.ToMap();
  type.Clear(field.Address);
  if (!map) return;
  for (const GameServerMap::Entry& entry : *map) {
    const Value element = type.Insert(field.Address, [&entry](Value key) { ReadKey(key, entry.first); });
    SfcSerializer::ConvertValue(element, entry.second);
  }
}

void ReadShared(const Value& field, const SessionValue& received) {
  const auto& type = field.TypeAs<Engine::SharedType>();
  const Engine::Ptr<GameServerMap> map = received.ToMap();
  if (!map) {
    type.Set(field.Address, nullptr);
  } else if (!type.Set(field.Address, map)) {
    const Engine::Ptr<Engine::Object> object = type.New();
    if (!object) RefuseCast();
    SfcSerializer::InitializeObject(*object, *map);
    type.Set(field.Address, object);
  }
}

void ReadOther(const Value& field, const SessionValue& received) {
  if (field.Type.Id() == typeid(SessionValue)) {
    field.As<SessionValue>() = received;
  } else if (field.Type.Id() == typeid(Orvex::Guid)) {
    const std::optional<Orvex::Guid> guid = Orvex::Guid::Parse(received.To<std::string>());
    if (!guid) throw Engine::FormatError("\"" + received.To<std::string>() + "\" is no GUID.");
    field.As<Orvex::Guid>() = *guid;
  } else if (field.Type.Id() == typeid(Orvex::DateTime)) {
    const int64_t milliseconds = received.IsNull() ? 0 : received.To<int64_t>();
    field.As<Orvex::DateTime>() = Orvex::DateTime::FromUnixMilliseconds(milliseconds);
  } else if (const auto* type = dynamic_cast<const SelfTravellingType*>(&field.Type)) {
    type->Read(field.Address, received);
  } else {
    RefuseCast();
  }
}

}  // namespace

void SfcSerializer::ConvertValue(const Value& field, const SessionValue& received) {
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
      field.As<bool>() = received.To<bool>();
      break;
    case ValueKind::Integer:
      if (!field.TypeAs<Engine::IntegerType>().Set(field.Address, received.To<int64_t>())) RefuseCast();
      break;
    case ValueKind::Enumeration:
      ReadEnumeration(field, received);
      break;
    case ValueKind::Float:
      field.As<float>() = received.To<float>();
      break;
    case ValueKind::Double:
      field.As<double>() = received.To<double>();
      break;
    case ValueKind::Text:
      field.As<std::string>() = received.To<std::string>();
      break;
    case ValueKind::List:
      if (const Engine::Ptr<SessionList> list = received.ToList()) {
        const auto& type = field.TypeAs<Engine::ListType>();
        size_t place = type.Append(field.Address, list->size());
        for (const SessionValue& element : *list) ConvertValue(type.At(field.Address, place++), element);
      }
      break;
    case ValueKind::Dictionary:
      ReadDictionary(field, received);
      break;
    case ValueKind::Optional: {
      const auto& type = field.TypeAs<Engine::OptionalType>();
      type.Reset(field.Address);
      if (!received.IsNull()) ConvertValue(type.Get(field.Address), received);
      break;
    }
    case ValueKind::Record:
      if (const Engine::Ptr<GameServerMap> map = received.ToMap()) Initialize(field, *map);
      break;
    case ValueKind::Shared:
      ReadShared(field, received);
      break;
    case ValueKind::Other:
      ReadOther(field, received);
      break;
    default:
      RefuseCast();
  }
}

namespace {

class MapReader : public Engine::Fields {
 public:
  explicit MapReader(const GameServerMap& map) : _map(map) {}
  std::vector<std::string> Missing;

 protected:
  void Visit(std::string_view name, Value field, const Engine::FieldOptions& options) override {
    const SessionValue* received = _map.Find(name);
    if (!received) {
      if (!options.IsOptional) Missing.emplace_back(name);
      return;
    }
    try {
      SfcSerializer::ConvertValue(field, *received);
    } catch (const Engine::InvalidCast&) {
      FailWithMismatch(field, *received);
    } catch (const Engine::RangeError&) {
      FailWithMismatch(field, *received);
    }
  }

 private:
  // Without the values: among them may be what must not get into a log.
  static std::string KeysOf(const GameServerMap& map) {
    std::string keys;
    for (const auto& entry : map) keys += (keys.empty() ? "" : ", ") + entry.first;
    return keys;
  }
  [[noreturn]] void FailWithMismatch(const Value& field, const SessionValue& received) const {
    throw TypeMismatchException("Type mismatch: received " + std::string(NameOf(received.Type())) +
                                    " and expected " + Engine::ReadableTypeName(field.Type.Id().name()) +
                                    " while deserializing: " + KeysOf(_map),
                                std::current_exception());
  }

  const GameServerMap& _map;
};

}  // namespace

void SfcSerializer::InitializeObject(Engine::Object& object, const GameServerMap& map) {
  MapReader reader(map);
  object.Describe(reader);
  if (reader.Missing.empty()) return;
  const auto* response = dynamic_cast<const SfcResponse*>(&object);
  if (!response || !response->Ok) return;
  std::sort(reader.Missing.begin(), reader.Missing.end());
  throw MissingNonOptionalParameterException("Expected non-optional game server parameter(s) \"" +
                                             Orvex::Join(reader.Missing, ", ") + "\" for command \"" +
                                             Engine::ReadableTypeName(typeid(object).name()) +
                                             "\", but was not found in deserialized packet.");
}

void SfcSerializer::Initialize(const Value& record, const GameServerMap& map) {
  if (record.Type.Id() == typeid(GameServerMap)) {
    record.As<GameServerMap>() = map;
    return;
  }
  MapReader reader(map);
  record.TypeAs<Engine::RecordType>().Describe(record.Address, reader);
}

std::vector<Engine::Ptr<Engine::Object>> SfcSerializer::DeserializeCompositeResponsePayloads(
    const SessionList& responses) {
  std::vector<Engine::Ptr<Engine::Object>> payloads;
  for (const SessionValue& response : responses) {
    const auto* map = response.If<Engine::Ptr<GameServerMap>>();
    if (!map) throw TypeMismatchException("Can't cast to GameServerMap.");
    std::string id;
    if (!(*map)->Read("co", id))
      throw KeyNotFoundException("Can't find the parameter \"co\" within the response.");
    const MessageClass* found = MessageRegistry::Instance().FindServerMessage(id);
    if (!found) throw KeyNotFoundException("Can't find the matching event class for \"" + id + "\".");
    payloads.push_back(found->New());
    InitializeObject(*payloads.back(), **map);
  }
  return payloads;
}

}  // namespace OrvexNet
