// A raid's boss and his helpers, below the boss's name.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "data/forward.h"

namespace Zal {

class RaidOpponents : public Engine::Component {
 public:
  static constexpr float HEIGHT = 320;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetOpponents(const RaidData& raid);

 private:
  Engine::Ref<Engine::Text> _raidTitle;
  std::vector<Engine::Ref<CreatureSlot>> _opponents;
};

}  // namespace Zal
