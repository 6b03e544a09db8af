// A second service beside the crash reports, which also hears how the game runs. Whoever runs it can switch it off from afar:
// then it isn't started. Here it keeps what it gets. Main thread only.
#pragma once
#include <string>

namespace Engine {

class CrashMonitor {
 public:
  // Once, at the beginning of the game. Nothing is taken before.
  void Start() { _hasStarted = true; }
  bool HasStarted() const { return _hasStarted; }
  void SetUser(const std::string& user) {
    if (_hasStarted) _user = user;
  }
  const std::string& User() const { return _user; }

 private:
  bool _hasStarted = false;
  std::string _user;
};

}  // namespace Engine
