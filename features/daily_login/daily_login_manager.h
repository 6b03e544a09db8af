// Knows whether a gift waits for the player, and asks the server when a new day begins.
#pragma once
#include "commands/daily_login/daily_login_messages.h"
#include "core/singleton/component_singleton.h"
#include "session/time/network_timer.h"

namespace Zal {

class DailyLoginManager : public ComponentSingleton<DailyLoginManager> {
 public:
  static DailyLoginSave& Save();
  static bool IsOpen();
  static bool HasRewardsAvailable();

  // What the server says takes the place of what was known.
  static void Replace(const DailyLoginSave& save);
  // Asks how far the player is, several times when nobody answers.
  void Renew();

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void Refresh();
  static Engine::Routine AskUntilAnswered();

  std::optional<NetworkTimer> _untilTomorrow;
};

}  // namespace Zal
