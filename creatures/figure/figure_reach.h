// How much room a creature's body takes while it moves, so that a picture can hold all of it:
//
//   FigureReach reach(*animator, *skin);              // while the model still stands as it was made
//   const FigureReach::Room room = reach.In({"Idle", "LevelUp"});   // at any time
#pragma once
#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

class FigureReach {
 public:
  // In the skin's own directions.
  struct Room {
    Engine::Vector3 Low, High;
    Engine::Vector3 Middle() const { return (Low + High) / 2; }
    Engine::Vector3 Half() const { return (High - Low) / 2; }
  };

  FigureReach(Engine::Animator& animator, Engine::SkinnedRenderer& skin);
  // The body does all of it for once, which nobody sees, and stands as it was made until its animator goes on.
  Room In(const std::vector<std::string>& states);

 private:
  void Include(Room& room) const;

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::SkinnedRenderer> _skin;
  Engine::Ptr<Engine::Motion> _still = Engine::New<Engine::Motion>();
  Engine::Pose _pose;
};

}  // namespace Zal
