// What the game asks of the system around it. The application carries it out; the latest requests are kept,
// so that a test can read them.
#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <string>

namespace Engine {

enum class SystemRequestKind { OpenAddress, OpenSettings, Vibrate, AskForRating, Share };

struct SystemRequest {
  SystemRequestKind Kind;
  std::string Target;  // the address, the name of the page of the settings, or what to share
  int32_t Milliseconds = 0;
  bool operator==(const SystemRequest&) const = default;
};

class SystemRequests {
 public:
  void OpenAddress(std::string address) { Add({SystemRequestKind::OpenAddress, std::move(address)}); }
  void OpenSettings(std::string page) { Add({SystemRequestKind::OpenSettings, std::move(page)}); }
  void Vibrate(int32_t milliseconds) { Add({SystemRequestKind::Vibrate, "", milliseconds}); }

  // The system's own dialogs: one to rate the game, one to send a text or a file to somebody.
  void AskForRating() { Add({SystemRequestKind::AskForRating, ""}); }
  void Share(std::string what) { Add({SystemRequestKind::Share, std::move(what)}); }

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
