// The team with which the player fights others. A tap leads to his creatures, where he changes it.
#pragma once
#include "creatures/picker/creature_slot.h"

namespace Zal {

class BattleTeamPanel : public Engine::Component {
 public:
  static constexpr int32_t TEAM_SIZE = 8, COLUMNS = 4;
  static constexpr float WIDTH = 992, GAP = 16, HEIGHT = 2 * CreatureCard::HEIGHT + GAP;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;

  std::vector<Engine::Ref<CreatureSlot>> _team;
};

}  // namespace Zal
