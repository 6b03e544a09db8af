// Tells the game when the player turns to another application and back.
#pragma once
#include "engine/scene/component.h"
#include "events/session_events.h"

namespace Zal {

class AppFocusMonitor final : public Engine::Component {
 protected:
  void OnFocusChanged(bool hasFocus) override { EventDelegate::FireApplicationFocusChangedEvent(hasFocus); }
  void OnPauseChanged(bool isPaused) override { EventDelegate::FireApplicationPausedChangedEvent(isPaused); }
};

}  // namespace Zal
