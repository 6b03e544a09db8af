// A species' part in fusions, with a card for each other creature: the two that it is made of, and the hybrids that can be
// made of it.
#pragma once
#include "creatures/cards/creature_card.h"
#include "data/records/creatures/creature_static_data.h"
#include "ui/widgets/rows.h"

namespace Zal {

class FusionCards : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{880, 196};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Answers whether there is anything to show: of a species that the player hasn't met, there isn't.
  bool Show(const CreatureStaticData& species);

 private:
  using Species = std::vector<Ptr<CreatureStaticData>>;

  void PlaceCards(size_t first, size_t count, Engine::Text& title, float middle);

  Engine::Ref<Engine::Text> _ingredientsTitle, _hybridsTitle;
  Engine::Ref<Engine::SceneObject> _cardRoot;
  Rows<CreatureCard> _cards{_cardRoot};
};

}  // namespace Zal
