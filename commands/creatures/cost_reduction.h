// What a live event takes off the prices of creatures at the moment. Prices ask here (creature.h, fusion_rules.h):
//
//   const Ptr<CreatureCostReductionObject> reduction = CostReduction::Of(*species);   // none for the full price
//
// The game answers for its player. A server in the same process answers on its own thread, for the player whose
// command it runs, as long as its CostReduction lives.
#pragma once
#include <functional>

#include "data/records/events/creature_events.h"

namespace Zal {

class CostReduction {
 public:
  using Answer = std::function<Ptr<CreatureCostReductionObject>(const CreatureStaticData& species)>;

  static Ptr<CreatureCostReductionObject> Of(const CreatureStaticData& species);
  // Without one, there are no reductions.
  static inline Answer OfGame;

  explicit CostReduction(Answer answer);
  ~CostReduction();
  CostReduction(const CostReduction&) = delete;
  CostReduction& operator=(const CostReduction&) = delete;

 private:
  const Answer _answer;
  const CostReduction* const _outer;
};

}  // namespace Zal
