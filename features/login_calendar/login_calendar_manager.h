// Knows which login calendars the player sees, and whether one has a reward for him. It tells the server that he is there
// when a new time frame begins.
#pragma once
#include <set>

#include "commands/login_calendar/login_calendar_messages.h"
#include "core/singleton/component_singleton.h"
#include "session/time/network_timer.h"

namespace Zal {

class LoginCalendarManager : public ComponentSingleton<LoginCalendarManager> {
 public:
  using Calendars = std::vector<Ptr<LoginCalendarEvent>>;

  static LoginCalendarSave& Save();
  static void Replace(const LoginCalendarSave& save);  // EventDelegate::LoginCalendarSaveUpdated
  static bool IsUnlocked();
  // The most important ones first, without those that he has completed.
  static Calendars VisibleCalendars();
  static bool HasRewardReady(const LoginCalendarEvent& calendar);
  static bool HasRewardReady();
  // One that he also has room for.
  static bool HasFittingReward(const LoginCalendarEvent& calendar);

  // --- The calendars open by themselves until he has closed them on that day.
  static bool IsAutomaticFlow();
  // There is something to collect, and somebody to see it.
  static bool OpensByItself();
  static void ConsumeAutomaticFlow();
  static void ResetAutomaticFlow();

  // --- Rewards that he has no room for. Of those that he has seen himself he isn't told again.
  void SetOverflowSeen(const std::string& calendar, int64_t segment) {
    _seenOverflows.emplace(calendar, segment);
  }
  void TellOfOverflow(const std::map<std::string, std::vector<int64_t>>& segments);

  void Renew();

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void Refresh();
  void OnUnlocked();

  std::optional<NetworkTimer> _untilNextLogin;
  std::set<std::pair<std::string, int64_t>> _seenOverflows;
};

}  // namespace Zal
