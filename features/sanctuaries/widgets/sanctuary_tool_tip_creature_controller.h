// Tells of a creature while the player holds his finger on something: what he has himself of its species, with the DNA for
// the next step, or what care would bring. The next touch closes it.
#pragma once
#include "creatures/cards/creature_card.h"

namespace Zal {

class SanctuaryToolTipCreatureController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Beside the finger, over all else. Nothing happens without a species.
  static void Show(const Engine::Ptr<CreatureStaticData>& species);
  static void ShowReward(const Engine::Ptr<CreatureStaticData>& species, const std::string& reward);

 private:
  void OnEnabled() override;
  static Engine::Ref<SanctuaryToolTipCreatureController> Open();
  void Init(const CreatureStaticData& species);
  void PlaceBesideFinger();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _yourCreatureText;
  Engine::Ref<CreatureCard> _card;
};

}  // namespace Zal
