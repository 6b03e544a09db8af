// The order in which the creatures of a battle between teams act in this turn, from the top down, with what each will do
// as far as it is known. Who has acted goes to the end.
#pragma once
#include <set>

#include "battle/forward.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "features/rewards/previews/preview_image_loader.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class BattleInitiativeBarCard : public Engine::Component {
 public:
  static constexpr float WIDTH = 150, HEIGHT = 104;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetUnit(const Engine::Ref<Unit>& unit);
  const Engine::Ref<Zal::Unit>& ShownUnit() const { return _unit; }
  void Show(bool isTurnDone, const std::string& action);
  void MoveTo(float y) { _targetY = y; }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<HoldEventTrigger> _hold;
  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<PreviewImageLoader> _head;
  Engine::Ref<Engine::Text> _action, _hp;
  Engine::Ref<Unit> _unit;
  float _targetY = 0;
  Engine::Listeners _listeners;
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
  void OnDisabled() override { _listeners.Clear(); }

  int64_t ActingValue(const Unit& unit) const;
  std::string ActionOf(const Unit& unit) const;

  std::vector<Engine::Ref<BattleInitiativeBarCard>> _cards;
  std::map<int32_t, int64_t> _speedActions;  // by unit: the higher one acts earlier
  std::set<int32_t> _doneUnits;
  Engine::Listeners _listeners;
};

}  // namespace Zal
