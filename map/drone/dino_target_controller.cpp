#include "map/drone/dino_target_controller.h"

#include "creatures/figure/skeleton.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"

namespace Zal {

void DinoTargetController::SetModel(const Engine::SceneObject& model) {
  const auto skin = model.FindChild("Mesh")->Get<Engine::SkinnedRenderer>();
  for (const Bone bone : {Bone::Chest, Bone::Head, Bone::Hips}) _bones.push_back(skin->Bones[size_t(bone)]);
  Owner().SetPosition(_bones[_current]->Position());
}

void DinoTargetController::OnEnabled() {
  _listeners.Add(EventDelegate::targetSwitch, this, &DinoTargetController::SwitchTargetLocation);
}

void DinoTargetController::SwitchTargetLocation() {
  if (_bones.empty()) return;
  _current = (_current + size_t(GetWorld().Random.Range(1, int32_t(_bones.size())))) % _bones.size();
}

// It glides there, and doesn't tremble with every step.
void DinoTargetController::OnFrame() {
  constexpr float PACE = 5;  // of the way in a second
  if (_bones.empty() || !_bones[_current]) return;
  const Engine::SceneObject& creature = *Owner().Parent();
  const Engine::Vector3 bone = creature.ToLocal(_bones[_current]->Position());
  const float share = Engine::Clamp01(GetWorld().Clock.Delta() * PACE);
  Owner().LocalPosition += (bone - Owner().LocalPosition) * share;
}

}  // namespace Zal
