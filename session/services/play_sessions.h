// Tells the server of each time the player begins to play, and the game once the server knows it
// (EventDelegate::StartNewSessionEvent).
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"

namespace Zal {

class PlaySessions : public ComponentSingleton<PlaySessions> {
 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }

  Engine::Listeners _listeners;
};

}  // namespace Zal
