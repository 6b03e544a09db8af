// What a creature has left of its health, on its card: a bar with the numbers. Who is dead has a ghost, or a heart when he can
// be brought back. For tours and trial isles, where wounds stay from one battle to the next.
//
//   DinoCardHealthState::PutOn(card.Owner()).Show(*creature, *creature->CreatureHpState, canReturn);
//   DinoCardHealthState::TakeFrom(card.Owner());       // a card of a list that now shows another creature
#pragma once
#include "creatures/stats/creature_health.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class DinoCardHealthState : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The one that the card has, or a new one.
  static DinoCardHealthState& PutOn(Engine::SceneObject& card);
  static void TakeFrom(Engine::SceneObject& card);

  void Show(const ICreature& creature, const CreatureHpState& state, bool canReturn = false);
  // Only the bar, without the marks of who has fallen.
  void Show(const CreatureHealth& health);
  // The numbers change at once, and the bar in so many seconds.
  void Change(const ICreature& creature, const CreatureHpState& state, float seconds);
  // Only who is dead is marked.
  void HideBar();

 private:
  void Mark(const CreatureHpState& state, bool canReturn);

  Engine::Ref<Engine::Image> _shade;
  Engine::Ref<Engine::Image> _healthGround, _health;
  Engine::Ref<Engine::Text> _healthValue;
  Engine::Ref<Engine::Image> _deadIcon, _restoreIcon;
  Engine::RoutineHandle _change;
};

}  // namespace Zal
