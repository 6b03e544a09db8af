// The card of a creature that lives in a sanctuary: its portrait and level, marked when it is the player's own, and
// when it is about to leave. One that needs a higher level of the player is dark, and says which.
#pragma once
#include "commands/sanctuaries/sanctuary_object.h"
#include "creatures/cards/creature_card.h"

namespace Zal {

class SanctuaryCreatureCard : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None hides the creature.
  void Show(const Engine::Ptr<SanctuaryDinoObject>& dino);
  void Hide() { Owner().SetActive(false); }
  CreatureCard& Card() const { return *_card; }
  bool IsHighEnoughLevelToPlace() const { return _isHighEnoughLevelToPlace; }
  // Follows the countdown; answers whether the creature is still there.
  bool UpdateTime(float seconds);

 private:
  Engine::Ref<CreatureCard> _card;
  Engine::Ref<Engine::Text> _levelRequiredText, _timerIcon;
  float _remaingDinoTime = 0;
  bool _isHighEnoughLevelToPlace = true;
};

}  // namespace Zal
