// Tells what the player has of the species on which he holds his finger: his own creature, with the DNA for its next step,
// or that he has never met one. The next touch closes it.
#pragma once
#include "creatures/cards/creature_card.h"

namespace Zal {

class SanctuaryToolTipCreatureController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Beside the finger, over all else. Nothing happens without a species.
  static void Show(const Engine::Ptr<CreatureStaticData>& species);

 private:
  void OnEnabled() override;
  void Init(const CreatureStaticData& species);
  void PlaceBesideFinger();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _yourCreatureText;
  Engine::Ref<CreatureCard> _card;
};

}  // namespace Zal
