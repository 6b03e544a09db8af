// What the game asks of the system around it. The application carries it out; the latest requests are kept,
// so that a test can read them.
#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <string>

namespace Engine {

enum class SystemRequestKind { OpenAddress, OpenSettings, Vibrate };

struct SystemRequest {
  SystemRequestKind Kind;
  std::string Target;  // the address, or the name of the page of the settings
  int32_t Milliseconds = 0;
  bool operator==(const SystemRequest&) const = default;
};

class SystemRequests {
 public:
  void OpenAddress(std::string address) { Add({SystemRequestKind::OpenAddress, std::move(address)}); }
  void OpenSettings(std::string page) { Add({SystemRequestKind::OpenSettings, std::move(page)}); }
  void Vibrate(int32_t milliseconds) { Add({SystemRequestKind::Vibrate, "", milliseconds}); }

  // Addresses may come from outside: whoever opens them decides which kinds it opens.
  std::function<void(const SystemRequest&)> CarryOut;
  const std::deque<SystemRequest>& Latest() const { return _latest; }

 private:
  static constexpr size_t KEPT = 100;

  void Add(SystemRequest request) {
    _latest.push_back(request);
    if (_latest.size() > KEPT) _latest.pop_front();
    if (CarryOut) CarryOut(request);
  }

  std::deque<SystemRequest> _latest;
};

}  // namespace Engine
