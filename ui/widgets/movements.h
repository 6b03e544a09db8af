// Small movements that widgets and popups share.
#pragma once
#include <functional>

#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// The part springs up to its size after a while, from a share of it.
Engine::Routine PopIn(Engine::Ref<Engine::SceneObject> part, float delay = 0, float from = 0);
// The part swells and comes back.
Engine::Routine Pulse(Engine::Ref<Engine::SceneObject> part, float seconds, float growth);
// Rows turn towards the player and appear, one after the other from the top. They can be tapped meanwhile, and stand as they
// should when their list goes.
void TurnIn(Engine::Component& list, std::vector<Engine::SceneObject*> rows);

// A number that runs up within a second when it has grown. Whatever else has become of it stands there at once.
//
//   _points.Show(*this, leaderboard, points, [this](int64_t shown) { _text->SetText(TextOfNumber(shown)); });
class RunningNumber {
 public:
  // Of the same thing as before, or of another one.
  void Show(Engine::Component& owner, int64_t thing, int64_t value, std::function<void(int64_t)> show);
  bool IsRunning() const { return _running.IsRunning(); }

 private:
  int64_t _thing = 0, _value = 0;
  bool _isKnown = false;
  Engine::RoutineHandle _running;
};

}  // namespace Zal
