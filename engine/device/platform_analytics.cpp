#include "engine/device/platform_analytics.h"

namespace Engine {

void PlatformAnalytics::Start(bool isAllowed) {
  _state = isAllowed ? State::Allowed : State::Forbidden;
  for (const auto& [name, value] : std::exchange(_waiting, {})) SetUserProperty(name, value);
}

void PlatformAnalytics::LogEvent(const std::string& name, const Parameters& parameters) {
  if (!IsCollecting()) return;
  _events.push_back({name, parameters});
  if (_events.size() > KEPT_EVENTS) _events.pop_front();
}

void PlatformAnalytics::SetUserProperty(const std::string& name, const std::string& value) {
  if (_state == State::Unknown) {
    _waiting.emplace(name, value);
  } else if (IsCollecting()) {
    _userProperties[name] = value;
  }
}

}  // namespace Engine
