// Says below the field who does what: an ability that was chosen, or what a creature does of its own accord.
// It goes by itself.
#pragma once
#include <optional>

#include "creatures/abilities/ability_icon_controller.h"
#include "data/records/abilities/ability_static_data.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class Unit;

class AbilityBanner : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void ShowIcon(const Unit& unit, int32_t abilityIndex, const std::string& reactivePassiveGuid);
  void ShowAbility(int64_t playerSeatId, int32_t abilityIndex, const std::string& reactivePassiveGuid);
  void ShowRevenge(int64_t playerSeatId, int32_t abilityIndex);
  // Of a creature whose turn would have come now.
  void ShowDeath(int32_t unitId);
  // In the colour of what an ability is for that nobody has chosen, and otherwise of the creature's side.
  void Appear(bool isAlly, std::optional<TypeAbility> unasked = {});
  void Vanish();

  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<Engine::GradientImage> _face, _side;
  Engine::Ref<AbilityIconController> _icon;
  Engine::Ref<Engine::Text> _creature, _ability;
  float _secondsLeft = 0;
};

}  // namespace Zal
