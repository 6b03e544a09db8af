// A fallen creature's card, with what it has left of its health. It comes back before the player's eyes.
#pragma once
#include "creatures/picker/creature_slot.h"

namespace Zal {

class CreatureReviveDinoCard : public Engine::Component {
 public:
  static constexpr float WIDTH = CreatureCard::WIDTH, HEIGHT = CreatureCard::HEIGHT + 28;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Engine::Ptr<Creature>& creature);
  // The health fills, and the creature shows its joy.
  Engine::Routine PlayReviveAnimation(std::function<void()> whenDone);

 private:
  Engine::Ref<CreatureSlot> _slot;
  Engine::Ref<Engine::Image> _healthGround;
  Engine::Ref<Engine::Image> _health;
};

}  // namespace Zal
