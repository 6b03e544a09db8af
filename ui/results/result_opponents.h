// The other side after a battle that the player hasn't won: a card for each creature, with what it has left. A boss
// comes with his companions.
#pragma once
#include "engine/scene/template.h"
#include "ui/results/battle_result.h"
#include "ui/results/result_unit_card.h"

namespace Zal {

class ResultOpponents : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{1060, ResultUnitCard::SIZE.Y};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Hidden after a victory, and where points tell how it went.
  void Show(const BattleResult& result);

 private:
  void AddFighters(const BattleResult& result);
  // With those who had fallen before, and wounds that stay.
  void AddTeamOfTour(const BattleResult& result);
  ResultUnitCard& AddCard(const MatchResultUnit& unit);

  Engine::Template<ResultUnitCard> _cardTemplate;
  Engine::Ref<Engine::SceneObject> _cardRow;
  ResultUnitCard::Row _cards;
};

}  // namespace Zal
