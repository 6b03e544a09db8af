// What a creature's body is built around, and what its motions move: its bones, from which everything else
// takes its place. All sizes are for a creature of size 1, in metres; it stands on the ground and looks along
// Z.
#pragma once
#include <string>
#include <vector>

#include "creatures/figure/figure_plan.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal {

enum class Bone {
  Body,  // carries all others, and stands on the ground
  Hips,
  Chest,
  Neck,
  Head,
  Jaw,
  Tail,
  TailEnd,
  HindLegLeft,
  HindLegRight,
  HindFootLeft,
  HindFootRight,
  ForeLegLeft,
  ForeLegRight,
  ForeFootLeft,
  ForeFootRight,
  WingLeft,
  WingRight,
  Eyes,  // sink into the head when they close
  Count
};

// A leg or an arm of the left side (at negative X); that of the right one is its mirror image.
struct Limb {
  Engine::Vector3 Root, Joint, End;
  float Thickness;
};

struct Skeleton {
  // From the end of the tail to the neck, each ring with its bone. The hips' are the thickest.
  std::vector<Engine::MeshBuilder::Ring> Spine;
  Engine::Vector3 Head;
  Limb Hind, Fore;
  // Where each bone turns.
  std::vector<Engine::Vector3> Places;

  static Skeleton Of(const FigurePlan& plan);
  const Engine::MeshBuilder::Ring& RingOf(Bone bone) const;  // the last one that it moves

  static Bone ParentOf(Bone bone);
  static const char* NameOf(Bone bone);  // as motions call it
};

}  // namespace Zal
