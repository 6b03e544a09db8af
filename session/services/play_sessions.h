// Tells the server of each session that begins, also when a lost one is restored, and the game once the server knows it
// (EventDelegate::StartNewSessionEvent).
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class PlaySessions : public ComponentSingleton<PlaySessions> {
 private:
  void OnEnabled() override;
};

}  // namespace Zal
