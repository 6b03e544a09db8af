// The creatures that wait at a place of a map, side by side, in the popup that tells about it.
#pragma once
#include "commands/creatures/creature.h"
#include "engine/scene/component.h"

namespace Zal {

class OpponentRow : public Engine::Component {
 public:
  enum class State { Healthy, Wounded, Beaten };  // Wounded ones show what they have left

  void ArrangeTemplate() override;
  void Show(const std::vector<Engine::Ptr<Creature>>& team, State state);
};

}  // namespace Zal
