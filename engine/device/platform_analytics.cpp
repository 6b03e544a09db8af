#include "engine/device/platform_analytics.h"

namespace Engine {

void PlatformAnalytics::Start() {
  _hasStarted = true;
  for (const auto& [name, value] : std::exchange(_waiting, {})) SetUserProperty(name, value);
}

void PlatformAnalytics::LogEvent(const std::string& name, const Parameters& parameters) {
  if (!IsCollecting()) return;
  _events.push_back({name, parameters});
  if (_events.size() > KEPT_EVENTS) _events.pop_front();
}

void PlatformAnalytics::SetUserProperty(const std::string& name, const std::string& value) {
  if (!_hasStarted) {
    _waiting.emplace(name, value);
  } else if (IsCollecting()) {
    _userProperties[name] = value;
  }
}

}  // namespace Engine
