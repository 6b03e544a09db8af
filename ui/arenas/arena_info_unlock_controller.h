// Celebrates the player's new arena: a battle that brought him there leads to the screen of arenas, where the
// celebration stands over the ladder. Its end brings the arena's reward.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

// Leads there, and back.
class ArenaUnlockFlow : public ComponentSingleton<ArenaUnlockFlow> {
 public:
  // The player has reached an arena whose reward he hasn't been shown yet.
  static bool IsNeeded();
  // The same, without the player's asking for it. A new player's first arena waits until he has fought, or looks at it.
  static bool IsDue();

 private:
  void OnCreated() override;
  void Begin();
  Engine::Routine BeginAfterNews();
  Engine::Routine Visit();

  Engine::RoutineHandle _visit;
};

// Part of the screen.
class ArenaInfoUnlockController : public Engine::Component {
 private:
  void OnEnabled() override;
  void OnDestroyed() override;
  void Celebrate();

  bool _isArenaUnlocked = false;
};

}  // namespace Zal
