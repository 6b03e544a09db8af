// What the server asks the client to report to the analytics services: it travels along with answers and pushes.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/ptr.h"
#include "engine/fields/fields.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

struct TrackingEvent;

struct LogEventData : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  Engine::Ptr<TrackingEvent> evt;  // its name, and for which players it is reported
  Engine::Ptr<OrvexNet::GameServerMap> properties;
};

// One value, of the kind that its type says.
struct UserPropertyData : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  enum class PropertyType : int32_t { Int, Bool, Double, Float, Long, String, Dictionary };
  PropertyType propertyType = PropertyType::Int;  // there are no values of the other three
  std::optional<int32_t> IntValue;
  std::optional<bool> BooleanValue;
  std::optional<int64_t> LongValue;
  std::optional<std::string> StringValue;
};

struct LogUserPropertyData : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string evt;  // the property's name
  Engine::Ptr<UserPropertyData> properties;
};

struct ToTrackData : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<Engine::Ptr<LogEventData>> evt;
  std::vector<Engine::Ptr<LogUserPropertyData>> userProperties;
  std::vector<Engine::Ptr<LogUserPropertyData>> userPropertiesOnce;
};

}  // namespace Zal
