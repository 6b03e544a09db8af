// Tells advertisers which of their players have come far, and what they have paid. Here it keeps what it gets, and nobody is
// told. Main thread only.
#pragma once
#include <map>
#include <string>
#include <vector>

namespace Engine {

class Attribution {
 public:
  struct Event {
    std::string Name;
    double Revenue = 0;  // in dollars
    std::string TransactionId;
  };

  // Whether it may pass on to others what it hears of the player.
  void SetSharing(bool isAllowed) { _isSharing = isAllowed; }
  bool IsSharing() const { return _isSharing; }

  // By which name it knows the device, and the facts that go with every event. Nothing is taken before.
  void Start(const std::string& deviceId, const std::map<std::string, std::string>& facts) {
    _deviceId = deviceId;
    _facts = facts;
    _hasStarted = true;
  }
  bool HasStarted() const { return _hasStarted; }
  void Track(const Event& event) {
    if (_hasStarted) _events.push_back(event);
  }

  const std::string& DeviceId() const { return _deviceId; }
  const std::map<std::string, std::string>& Facts() const { return _facts; }
  const std::vector<Event>& Events() const { return _events; }

 private:
  bool _hasStarted = false;
  bool _isSharing = false;
  std::string _deviceId;
  std::map<std::string, std::string> _facts;
  std::vector<Event> _events;
};

}  // namespace Engine
