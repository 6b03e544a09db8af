// Moves the parts of a model as a motion says, each from where it stands in the model, and eases over from
// one motion to the next.
#pragma once
#include <vector>

#include "engine/animation/motion.h"
#include "engine/math/quaternion.h"
#include "engine/scene/ref.h"

namespace Engine {

class Pose {
 public:
  // The parts are found by name anywhere below the model. The seconds are those since the last call.
  void Follow(const SceneObject& model, const Ptr<Motion>& motion, float time, float seconds);

 private:
  static constexpr int WAYS = static_cast<int>(MotionTrack::Way::Material);
  struct Movement {
    float Ways[WAYS] = {};
  };
  struct Part {
    std::string Name;
    Ref<SceneObject> Object;
    // Where it stands.
    Vector3 Place, Scale;
    Quaternion Rotation;
    // How far it is from there now, and was when the present motion began.
    Movement Now, Before;
  };

  void Begin(const SceneObject& model, const Ptr<Motion>& motion);
  size_t PartOf(const SceneObject& model, const std::string& name);
  static void Place(const Part& part);
  static void SetMaterial(const Part& part, const std::string& name, float value);

  Ptr<Motion> _motion;
  float _sinceChange = 0;
  std::vector<Part> _parts;
  std::vector<size_t> _moved;  // the part of each track
};

}  // namespace Engine
