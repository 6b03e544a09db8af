// One of a mission's special objectives after its battle: whether it is reached, and what it brings.
#pragma once
#include "engine/interface/text.h"
#include "fx/interface/shine_controller.h"

namespace Zal {

struct CampaignSpecialObjectiveData;

class ResultObjective : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{900, 84};
  // What is new comes first, then what is still to be done.
  enum class State { New, Open, Former };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Once. A light glides over what this battle has won; the rest is dimmed.
  void Show(const CampaignSpecialObjectiveData& objective, State state);

 private:
  Engine::Ref<Engine::Text> _description;
  Engine::Ref<Engine::SceneObject> _reward;
  Engine::Ref<ShineController> _shine;
};

}  // namespace Zal
