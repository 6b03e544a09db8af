// What it costs to open a battle incubator before its time is over, and how players read that. Client and backend share
// the price.
#pragma once
#include <string>

#include "data/records/events/creature_events.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct BattleIncubatorUtil {
  using Reduction = Ptr<PvPIncubatorCostReductionEvent>;

  // None when the game has no such price. The running event that lowers it may be none.
  static Ptr<ResourceCost> PriceToOpen(int64_t secondsLeft, const Reduction& reduction);
  // Not above 0 when the player can pay.
  static int64_t MissingAmountToOpenIncubator(int64_t secondsLeft, const Reduction& reduction);

  // In one unit, such as "3 h".
  static std::string ConvertToTotalTimeText(int64_t seconds);
  // The price with its symbol. A lowered one is followed by the usual one, in brackets.
  static std::string ConvertToNeededCurrencyText(int64_t secondsLeft, const Reduction& reduction);
};

}  // namespace Zal
