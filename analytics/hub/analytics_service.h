// One of the services that take the game's reports. It is told everything that is meant for its kind, and decides by
// itself when it sends what. Main thread.
#pragma once
#include <any>
#include <cstdint>
#include <string>

#include "events/event.h"

namespace Zal {

// A set of kinds. The values are those of the server's own records.
enum class ServiceKind : int32_t { NONE = 0, AMPLITUDE = 1, FIREBASE = 2, ENGINE = 4, AV2 = 128, ALL = 255 };

constexpr bool DoesIncludeService(ServiceKind current, ServiceKind input) {
  return (static_cast<int32_t>(input) & ~static_cast<int32_t>(current)) == 0;
}

class AnalyticsService {
 public:
  virtual ~AnalyticsService() = default;
  virtual ServiceKind Kind() const = 0;

  virtual void SetUserID(const std::string& id) = 0;
  virtual void LogEvent(const std::string& eventName, const EventDelegate::Properties& properties) = 0;

  // Facts about the player. Values are of the types that ConvertToString knows (analytics/hub/properties.h).
  virtual void SetUserProperty(const std::string& propertyName, const std::any& value) = 0;
  // Only the first value counts, also on other days and devices.
  virtual void SetOnceUserProperty(const std::string& propertyName, const std::any& value) = 0;
  // Adds to a number.
  virtual void AddUserProperty(const std::string& propertyName, int32_t value) = 0;
};

}  // namespace Zal
