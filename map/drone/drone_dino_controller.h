// The creature that the player is after. It runs straight on, if the data have a speed for its family; whenever enough DNA is
// taken, it gets faster and swerves, and the target moves on to another part of its body.
#pragma once
#include <optional>

#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "map/drone/target_controller.h"

namespace Engine {
class Animator;
}

namespace Zal {

class DroneDinoController : public Engine::Component {
 public:
  static constexpr float LARGER_THAN_LIFE = 2.1f;

  // Makes the creature, and tells of it: EventDelegate::DinoCreated.
  void SetDinoInfo(const Engine::Ptr<CreatureStaticData>& species,
                   const Engine::Ref<Engine::SceneObject>& eye);

  // The DNA that ends the present phase.
  int32_t GetPhaseDnaRequirement() const;
  TargetController& Target() const { return *_target; }
  // Where a way between two points goes into its body, if it does.
  std::optional<Engine::Vector3> Meet(Engine::Vector3 from, Engine::Vector3 to) const;

  void PlayReact();
  void StopDino();
  // Before the eyes of the player, who has lost it.
  void Dissolve();
  float Speed() const;  // metres a second

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void NextPhase();
  void Swerve(float seconds);
  void UpdateAnimator() const;
  void EscapeIntoWood();

  Engine::Ptr<CreatureStaticData> _species;
  Engine::Ptr<DroneRarityData> _rules;
  std::vector<float> _phaseSpeeds{0};
  size_t _phase = 0;
  int32_t _turns = 0;    // 1 to the right, -1 to the left
  float _direction = 0;  // how far it leans into the turn, in degrees
  float _turnTime = 0;   // since the last swerve began
  bool _hasStopped = false;
  float _heading = 0;
  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<TargetController> _target;
};

}  // namespace Zal
