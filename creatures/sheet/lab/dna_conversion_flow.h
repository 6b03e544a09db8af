// Shows in the laboratory that DNA is fused: that of the ingredients runs out of their cards, the creature waits, and
// what was won bursts out. Then the player gets his experience. Begins with EventDelegate::StartDnaConversionFlowEvent
// and always ends with ConversionFlowEndedEvent.
#pragma once
#include "core/params/parameters.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class DnaConversionFlow : public Engine::Component {
 public:
  static constexpr float SUSPENSE_TIME = 1.3f;  // seconds before it shows what was won

  void Setup(Engine::SceneObject& creature) { _normalCreature = creature; }

 private:
  void OnEnabled() override;
  void StartFlow(const Engine::Ptr<Parameters>& parameters);
  Engine::Routine Play(int32_t tier, bool isSucceeded);
  void RefillIcons();
  void CollectExperience();
  void End();

  Engine::Ref<Engine::SceneObject> _normalCreature;
  size_t _iconsToRefill = 0;
};

}  // namespace Zal
