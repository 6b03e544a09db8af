// Hands the reminders to the device when the player turns to something else, and takes them back when he returns. Who comes by
// one is led to what it is about. Knows whether he wants any, and when he may be asked. Children get none. There once, and in
// every scene.
#pragma once
#include <functional>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"
#include "features/notifications/reminders.h"

namespace Zal {

using ReminderKinds = std::vector<NotificationId>;

class NotificationManager : public ComponentSingleton<NotificationManager> {
 public:
  static constexpr const char* CHANNEL = "channel_nbe";

  // The device allows them, and he isn't a child. What he has chosen is asked with Wants.
  bool IsPushNotificationEnabled() const;
  // He wanted none when he was asked, or has switched them off in the device's settings.
  bool IsRefusedByDevice() const;
  void OpenDeviceSettings() const;
  bool CanAskPlayer() const;
  // As soon as he is in the main menu with nothing before him, as when he has tapped a notification; not after a minute.
  void LeadTo(std::function<void()> open);
  // His answers. Once he has accepted, the server remembers that he was asked.
  void Accept();
  void AskLater();
  // Whether he wants all of these. He does until he says otherwise, but wants none while the device allows none.
  bool Wants(const ReminderKinds& kinds) const;
  // Who had declined and now wants some gets no others.
  void Choose(const ReminderKinds& kinds, bool areWanted);

 private:
  void OnEnabled() override;
  void ScheduleAll();
  void CancelAll();
  void LeadToOpened();
  static Engine::Routine OpenWhenFree(std::function<void()> open);

  Engine::RoutineHandle _leading;
};

}  // namespace Zal
