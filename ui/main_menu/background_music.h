// The music of the main menu: the map has its own, another one by night than by day, also while the page stays. The
// first time, the game's opening sound goes before it: as soon as there is a map, or as it's known that there is none
// yet.
#pragma once
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace Zal {

class BackgroundMusic : public Engine::Component {
 private:
  // The same ones each time the player comes back, so that a track goes on.
  struct Tracks;

  void OnEnabled() override;
  void OnDisabled() override { _following.Stop(); }
  Engine::Routine FollowSun();
  void PlayOpening();
  void Play();

  bool _isOnMap = true;
  Engine::RoutineHandle _following;
};

}  // namespace Zal
