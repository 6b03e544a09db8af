// Lets the device tell the player what others want of him while he looks at something else, and what came while the game was
// closed. A tap on it reaches the feature as NotificationProvider::Opened. There once, and in every scene.
#pragma once
#include <vector>

#include "commands/social/notification_provider.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

enum class SocialTab : int32_t;

class PushMessages : public ComponentSingleton<PushMessages> {
 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnRang(const SocialNotification& message);
  void OnOpened();
  template <class Message>
  void LeadToTab(SocialTab tab);

  // Until the start-up is over: before, the game knows neither the player's language nor what he wants.
  std::vector<SocialNotification> _waiting;
};

}  // namespace Zal
