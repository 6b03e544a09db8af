// The order in which the creatures of a battle between teams act in this turn, from the top down, with what each will do
// as far as it is known. Who has acted goes to the end.
#pragma once
#include <set>

#include "creatures/abilities/ability_icon_controller.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/health_follower.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// One creature: whose it is, its head, level and health, the effects on it, and what it will do.
class BattleInitiativeBarCard : public HealthFollower {
 public:
  static constexpr float WIDTH = BattleParts::TURN_CARD_WIDTH, HEIGHT = 134;
  // What is known of the creature's choice.
  struct Choice {
    enum class Kind { None, Hidden, Ability, Swap } What = Kind::None;
    int32_t Ability = -1;
    bool LeavesPlace = false;  // a teammate takes it
    bool operator==(const Choice&) const = default;
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetUnit(const Engine::Ref<Zal::Unit>& unit) override;
  void Show(bool isTurnDone, const Choice& choice);
  void MoveTo(float y) { _targetY = y; }
  void Pulse();

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnHealthChanged(int32_t amount) override;

  void ShowChoice(const Choice& choice);
  void ShowMarks();
  std::string OwnerName() const;

  Engine::Ref<HoldEventTrigger> _hold;
  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<Engine::GradientImage> _frame, _face, _track, _strip;
  Engine::Ref<Engine::GradientImage> _rarity;  // behind the head, in its colour
  Engine::Ref<PreviewImageLoader> _head;
  Engine::Ref<AbilityIconController> _abilityIcon;
  Engine::Ref<Engine::Image> _swapIcon;
  Engine::Ref<Engine::Text> _question, _effects, _owner, _level, _health;
  Choice _choice;
  float _targetY = 0;
  float _pulse = 0;  // seconds that it still goes on
};

class BattleInitiativeBar : public Engine::Component {
 public:
  static constexpr size_t MOST_CARDS = 8;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // From the top down.
  std::vector<int32_t> GetOrder() const;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void ShowAllChosen();
  void ShowGround(size_t cards);
  int64_t ActingValue(const Unit& unit) const;
  BattleInitiativeBarCard::Choice ChoiceOf(const Unit& unit) const;

  Engine::Ref<Engine::GradientImage> _ground;  // lights up once everybody has chosen
  bool _areAllChosen = false;
  std::vector<Engine::Ref<BattleInitiativeBarCard>> _cards;
  std::map<int32_t, int64_t> _speedActions;  // by unit: the higher one acts earlier
  std::set<int32_t> _doneUnits;
};

}  // namespace Zal
