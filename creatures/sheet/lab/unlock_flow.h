// Shows on the sheet that a hologram becomes a creature. Begins with EventDelegate::StartUnlockFlowEvent and always
// ends with UnlockFlowEndedEvent.
#pragma once
#include "core/params/parameter_key.h"
#include "creatures/sheet/lab/evolve_flow.h"
#include "engine/scene/scene_object.h"

namespace Zal {

struct UnlockFlowParameters {
  static constexpr Key<Ptr<Creature>> CREATURE_DATA_ID = "ctr";
  static constexpr Key<bool> TRIGGER_RATE_THIS_APP = "trta";  // the player may be asked how he likes the game
};

class UnlockFlow : public Engine::Component {
 public:
  void Setup(Engine::SceneObject& hologram, Engine::SceneObject& creature);

 private:
  void OnEnabled() override;
  void StartFlow(const Ptr<Parameters>& parameters);
  Engine::Routine Dissolve();
  void ShowProgress();

  Ptr<Creature> _creature;
  Engine::Ref<Engine::SceneObject> _holoCreature, _normalCreature;
};

}  // namespace Zal
