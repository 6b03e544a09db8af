// Journeys that begin with the player's collection of creatures.
#pragma once
#include "creatures/roster/roster_screen.h"
#include "tests/journeys/game_fixture.h"

namespace Zal {

class CollectionFixture : public GameFixture {
 protected:
  using Card = CreatureIconRosterController;

  void OpenCollection(Backend::Beginning beginning) {
    StartGame(Player::IsAbsent, beginning);
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::ROSTER_INDEX));
    ASSERT_TRUE(RunUntil([this] { return !Cards().empty(); }));
    _world->Step(20, 0.05f);
  }
  std::vector<Engine::Ref<Card>> Cards() const {
    const auto page = _world->Find<RosterSectionController>();
    return page ? page->GetCurrentlyActiveIconControllers() : std::vector<Engine::Ref<Card>>();
  }
  Card& FirstOf(RosterSection section) const {
    for (const auto& card : Cards()) {
      if (card->MySection == section) return *card;
    }
    throw std::runtime_error("no such card");
  }
};

}  // namespace Zal
