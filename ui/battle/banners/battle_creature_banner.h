// Introduces a creature that comes to a battle of one against one: its name and class, and what it does of its own accord.
// There is one for each side.
#pragma once
#include "battle/forward.h"
#include "creatures/abilities/ability_icon_controller.h"
#include "creatures/cards/card_icons.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"

namespace Zal {

class BattleCreatureBanner : public Engine::Component {
 public:
  static constexpr size_t MOST_PASSIVES = 4;
  static constexpr Engine::Vector2 SIZE{500, 190};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Unit& unit);

 private:
  void OnFrame() override;

  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<CreatureClassIcon> _classIcon;
  Engine::Ref<Engine::Text> _dinoName, _level;
  std::vector<Engine::Ref<AbilityIconController>> _passives;
  float _secondsLeft = 0;
};

// Shows the banner of the side to which the creature comes.
class BattleCreatureBanners : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;

  Engine::Ref<BattleCreatureBanner> _playerBanner, _opponentBanner;
};

}  // namespace Zal
