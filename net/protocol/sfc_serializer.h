// Turns objects into maps of session values and back, by the fields that they describe. Any thread; the
// objects belong to the calling one.
//
// On the wire, enumerations are their names, dates are milliseconds since 1970, and fields stand in the order
// of their keys. An optional field stays at home when it is none, and so does an empty text or list that isn't in a
// std::optional. A received value is converted to its field's type; when it can't be, TypeMismatchException tells what
// came, or FormatError for a text that makes no sense.
#pragma once
#include <concepts>
#include <cstdint>
#include <string>

#include "engine/core/object.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {

class SfcSerializer {
 public:
  // Fills an object's fields from a map. Keys that are absent leave their fields alone; in a response that
  // says "ok" they throw MissingNonOptionalParameterException unless the field is optional. Lists grow by
  // what came.
  static void InitializeObject(Engine::Object& object, const GameServerMap& map);
  template <class Record>
    requires(!std::derived_from<Record, Engine::Object>)
  static void InitializeObject(Record& record, const GameServerMap& map) {
    Initialize({&record, Engine::TypeOf<Record>()}, map);
  }

  // Throws MissingNonOptionalParameterException for a field that is none and not optional.
  static Engine::Ptr<GameServerMap> ToMap(const Engine::Object& object);
  template <class Record>
    requires(!std::derived_from<Record, Engine::Object>)
  static Engine::Ptr<GameServerMap> ToMap(const Record& record) {
    return ToValue({const_cast<Record*>(&record), Engine::TypeOf<Record>()}).ToMap();
  }

  // Puts one received value into a field, and reads one field as a value.
  static void ConvertValue(const Engine::Value& field, const SessionValue& received);
  static SessionValue ToValue(const Engine::Value& field);

  // The response objects of a list of response maps, each of which names its command under "co".
  static std::vector<Engine::Ptr<Engine::Object>> DeserializeCompositeResponsePayloads(
      const SessionList& responses);

 private:
  static void Initialize(const Engine::Value& record, const GameServerMap& map);
};

}  // namespace OrvexNet
