// The team with which the player fights others, in the arena or in a brawl.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "data/records/events/brawl_event.h"

namespace Zal {

class BattleTeamPanel : public Engine::Component {
 public:
  static constexpr int32_t TEAM_SIZE = 8, COLUMNS = 4;
  static constexpr float WIDTH = 992, GAP = 16, HEIGHT = 2 * CreatureCard::HEIGHT + GAP;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None for the arena.
  void Show(const Engine::Ptr<BrawlEvent>& brawl);
  // The player wants to change it.
  Engine::Event<> Tapped;

 private:
  std::vector<Engine::Ref<CreatureSlot>> _team;
};

}  // namespace Zal
