// A fallen creature's card, with what it has left of its health. It comes back before the player's eyes.
#pragma once
#include "creatures/cards/dino_card_health_state.h"
#include "creatures/picker/creature_slot.h"

namespace Zal {

class CreatureReviveDinoCard : public Engine::Component {
 public:
  static constexpr float WIDTH = CreatureCard::WIDTH, HEIGHT = CreatureCard::HEIGHT;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Engine::Ptr<Creature>& creature);
  // The health fills, and the card swells for a moment.
  Engine::Routine PlayReviveAnimation(std::function<void()> whenDone);

 private:
  Engine::Ref<CreatureSlot> _slot;
  Engine::Ref<DinoCardHealthState> _health;
};

}  // namespace Zal
