// The half of SfcSerializer that writes objects.
#include "base/support/guid.h"
#include "base/values/time.h"
#include "engine/fields/fields.h"
#include "net/protocol/errors.h"
#include "net/protocol/self_travelling.h"
#include "net/protocol/sfc_serializer.h"

namespace OrvexNet {

namespace {

using Engine::Value;
using Engine::ValueKind;

constexpr size_t TYPICAL_FIELDS = 12;

SessionValue WriteNumber(const Value& field) {
  const auto& type = field.TypeAs<Engine::IntegerType>();
  const int64_t number = type.Get(field.Address);
  // An unsigned number takes the next wider type that holds it, except for bytes, which are unsigned on the
  // wire.
  switch (type.Signed ? type.Size : type.Size == 1 ? 0 : 2 * type.Size) {
    case 0:
      return static_cast<uint8_t>(number);
    case 1:
    case 2:
      return static_cast<int16_t>(number);
    case 4:
      return static_cast<int32_t>(number);
    default:
      return number;
  }
}

SessionValue WriteEnumeration(const Value& field) {
  const auto& type = field.TypeAs<Engine::EnumerationType>();
  const int64_t number = type.Get(field.Address);
  if (type.Names().empty()) return static_cast<int32_t>(number);
  for (const auto& [known, name] : type.Names()) {
    if (known == number) return name;
  }
  throw KeyNotFoundException("The " + Engine::ReadableTypeName(type.Id().name()) + " " +
                             std::to_string(number) + " has no name.");
}

SessionValue WriteList(const Value& field) {
  const auto& type = field.TypeAs<Engine::ListType>();
  auto list = Engine::New<SessionList>();
  const size_t count = type.Count(field.Address);
  list->reserve(count);
  for (size_t i = 0; i < count; i++) list->push_back(SfcSerializer::ToValue(type.At(field.Address, i)));
  return list;
}

SessionValue WriteDictionary(const Value& field) {
  auto map = Engine::New<GameServerMap>();
  field.TypeAs<Engine::DictionaryType>().ForEach(field.Address, [&map](Value key, Value value) {
    (*map)[SfcSerializer::ToValue(key).ToText()] = SfcSerializer::ToValue(value);
  });
  return map;
}

SessionValue WriteShared(const Value& field) {
  Engine::Object* object = field.TypeAs<Engine::SharedType>().Get(field.Address);
  if (!object) return {};
  return SfcSerializer::ToMap(*object);
}

SessionValue WriteOther(const Value& field) {
  if (field.Type.Id() == typeid(SessionValue)) return field.As<SessionValue>();
  if (field.Type.Id() == typeid(Orvex::Guid)) return field.As<Orvex::Guid>().ToText();
  if (field.Type.Id() == typeid(Orvex::DateTime)) return field.As<Orvex::DateTime>().ToUnixMilliseconds();
  if (const auto* type = dynamic_cast<const SelfTravellingType*>(&field.Type))
    return type->Write(field.Address);
  throw Engine::NotSupported("A " + Engine::ReadableTypeName(field.Type.Id().name()) + " can't be sent.");
}

// Texts and lists that nobody filled.
bool IsEmpty(const SessionValue& value) {
  switch (value.Type()) {
    case DataType::Null:
      return true;
    case DataType::UtfString:
      return value.If<std::string>()->empty();
    case DataType::Array:
      return value.ToList()->empty();
    default:
      return false;
  }
}

class MapWriter : public Engine::Fields {
 public:
  MapWriter(GameServerMap& map, const std::type_info& type) : _map(map), _type(type) {}

 protected:
  void Visit(std::string_view name, Value field, const Engine::FieldOptions& options) override {
    SessionValue value = SfcSerializer::ToValue(field);
    if (options.IsOptional && field.Type.Kind != ValueKind::Optional && IsEmpty(value)) return;
    if (value.IsNull()) {
      if (options.IsOptional) return;
      throw MissingNonOptionalParameterException("Non-optional game server parameter \"" + std::string(name) +
                                                 "\" for request \"" +
                                                 Engine::ReadableTypeName(_type.name()) + "\" is null.");
    }
    _map[name] = std::move(value);
  }

 private:
  GameServerMap& _map;
  const std::type_info& _type;
};

}  // namespace

SessionValue SfcSerializer::ToValue(const Value& field) {
  switch (field.Type.Kind) {
    case ValueKind::Boolean:
      return field.As<bool>();
    case ValueKind::Integer:
      return WriteNumber(field);
    case ValueKind::Enumeration:
      return WriteEnumeration(field);
    case ValueKind::Text:
      return field.As<std::string>();
    case ValueKind::List:
      return WriteList(field);
    case ValueKind::Dictionary:
      return WriteDictionary(field);
    case ValueKind::Optional: {
      const auto& type = field.TypeAs<Engine::OptionalType>();
      return type.HasValue(field.Address) ? ToValue(type.Get(field.Address)) : SessionValue();
    }
    case ValueKind::Record: {
      if (field.Type.Id() == typeid(GameServerMap))
        return Engine::New<GameServerMap>(field.As<GameServerMap>());
      auto map = Engine::New<GameServerMap>();
      MapWriter writer(*map, field.Type.Id());
      field.TypeAs<Engine::RecordType>().Describe(field.Address, writer);
      map->SortByKey();
      return map;
    }
    case ValueKind::Shared:
      return WriteShared(field);
    default:
      return WriteOther(field);
  }
}

Engine::Ptr<GameServerMap> SfcSerializer::ToMap(const Engine::Object& object) {
  if (const auto* map = dynamic_cast<const GameServerMap*>(&object)) return Engine::New<GameServerMap>(*map);
  auto map = Engine::New<GameServerMap>();
  map->Reserve(TYPICAL_FIELDS);
  MapWriter writer(*map, typeid(object));
  const_cast<Engine::Object&>(object).Describe(writer);
  map->SortByKey();
  return map;
}

SessionValue WriteMember(const Engine::Object* record) {
  return record ? SessionValue(SfcSerializer::ToMap(*record)) : SessionValue();
}

}  // namespace OrvexNet
