// The analytics that belong to the device's platform. Here it keeps what it gets, the latest events at most. Main thread.
#pragma once
#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace Engine {

class PlatformAnalytics {
 public:
  using Value = std::variant<int64_t, double, std::string>;
  using Parameters = std::vector<std::pair<std::string, Value>>;  // a name may come more than once
  struct Event {
    std::string Name;
    Parameters Values;
  };

  // Before, events are lost, and the first value of each property waits.
  void Start();
  // Whether the player is old enough to be watched.
  void SetOldEnough(bool isOldEnough) { _isOldEnough = isOldEnough; }
  // Of a player who doesn't want it nothing is kept, whatever else is allowed.
  void SetOptedOut(bool isOptedOut) { _isOptedOut = isOptedOut; }
  // Where the law wants his consent, it is taken back until he gives it.
  void SetConsent(bool isGiven) { _hasConsent = isGiven; }
  bool IsCollecting() const { return _hasStarted && _isOldEnough && _hasConsent && !_isOptedOut; }

  void LogEvent(const std::string& name, const Parameters& parameters = {});
  void SetUserProperty(const std::string& name, const std::string& value);

  const std::deque<Event>& Events() const { return _events; }
  const std::map<std::string, std::string>& UserProperties() const { return _userProperties; }

 private:
  static constexpr size_t KEPT_EVENTS = 500;

  bool _hasStarted = false;
  bool _isOldEnough = true;
  bool _isOptedOut = false;
  bool _hasConsent = true;
  std::deque<Event> _events;
  std::map<std::string, std::string> _waiting, _userProperties;
};

}  // namespace Engine
