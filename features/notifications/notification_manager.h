// Hands the reminders to the device when the player leaves, and takes them back when he returns. Knows whether he wants any,
// and when he may be asked. Children get none. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class NotificationManager : public ComponentSingleton<NotificationManager> {
 public:
  // Who was never asked gets them, too.
  bool IsPushNotificationEnabled() const;
  bool CanAskPlayer() const;
  // His answers. The server remembers that he was asked.
  void Accept();
  void AskLater();

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ScheduleAll();
  void CancelAll();

  Engine::Listeners _listeners;
};

}  // namespace Zal
