// What the player allows the game to use, by the names that the system gives these permissions. The
// application or a test answers for the player.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/event.h"

namespace Engine {

enum class PermissionStatus { NotRequested, Allowed, Denied, DeniedForGood, Pending, Blocked };

class Permissions {
 public:
  static constexpr const char* NOTIFICATIONS = "android.permission.POST_NOTIFICATIONS";

  PermissionStatus Status(const std::string& name) const;
  bool IsAllowed(const std::string& name) const { return Status(name) == PermissionStatus::Allowed; }
  // The player refused, yet may be asked again with a reason.
  bool ShouldExplain(const std::string& name) const { return Status(name) == PermissionStatus::Denied; }

  // Asks for those that are open: not asked for yet, or refused once. Calls back when all are answered, which
  // is at once when none is open.
  void Request(const std::vector<std::string>& names, std::function<void()> answered = {});

  // --- For the player
  // The answer to every request, at once. With none, requests wait for Answer.
  std::optional<PermissionStatus> UsualAnswer = PermissionStatus::Allowed;
  void Answer(PermissionStatus answer);
  // Those that wait for an answer, and when there are more of them.
  std::vector<std::string> Pending() const;
  Event<> Requested;
  // As in the device's settings.
  void Set(const std::string& name, PermissionStatus status) { _statuses[name] = status; }

 private:
  std::map<std::string, PermissionStatus> _statuses = {{NOTIFICATIONS, PermissionStatus::Allowed}};
  std::vector<std::function<void()>> _waiting;
};

}  // namespace Engine
