#include "creatures/stats/restores.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

namespace {

bool IsFor(const TteRestoreCost& cost, const RarityStaticData& rarity) {
  return cost.Amount && std::ranges::any_of(cost.Amount->FixedByRarityList, [&](const auto& amount) {
           const auto its = amount.Rarity.GetNoWarning();
           return its && its->OrderingPriority == rarity.OrderingPriority;
         });
}

}  // namespace

int32_t MostRestores(const RestoreCosts& costs, const RarityStaticData& rarity) {
  for (auto most = std::ssize(costs); most > 0; --most) {
    const auto& cost = costs[static_cast<size_t>(most) - 1];
    if (cost && cost->IsValid() && IsFor(*cost, rarity)) return static_cast<int32_t>(most);
  }
  LogWrapper::LogError("No price for reviving creatures of rarity " + rarity.DevName);
  return 0;
}

Ptr<TteRestoreCost> NextRestoreCost(const RestoreCosts& costs, const CreatureHpState& state,
                                    const RarityStaticData& rarity) {
  const bool canReturn = state.IsDead && state.NumberOfRestoresUsed >= 0 &&
                         state.NumberOfRestoresUsed < MostRestores(costs, rarity);
  const auto cost = canReturn ? costs[static_cast<size_t>(state.NumberOfRestoresUsed)] : nullptr;
  return cost && cost->IsValid() ? cost : nullptr;
}

void Heal(CreatureHpState& state) {
  state.IsDead = false;
  state.MissingHp = 0;
  ++state.NumberOfRestoresUsed;
}

}  // namespace Zal
