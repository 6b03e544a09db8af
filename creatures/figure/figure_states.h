// What creatures can do: the states of their animators, in battle, on the map, before the drone and in the
// laboratory. How the body moves in them is written in assets/motions/: All.txt has what all creatures do
// alike, and a file for each posture what those do in a way of their own.
#pragma once
#include "creatures/figure/figure_plan.h"
#include "engine/animation/animator_controller.h"

namespace Zal {

// World::Get<FigureStates>() gives the world's ones.
class FigureStates {
 public:
  // Shared by all creatures of a posture. Whoever must hear of one's states listens to its animator.
  const Engine::Ptr<Engine::AnimatorController>& Of(Posture posture);

 private:
  Engine::Ptr<Engine::AnimatorController> _known[4];
};

}  // namespace Zal
