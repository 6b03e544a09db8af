/*
 * Pairs the list of quantities with its data key and checks it, logging a failure under the
 * caller's prefix.
 */
#include "data/records/resources/player_level_quantity_object.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"

namespace Zal {

void PlayerLevelQuantityObject::Describe(Fields& fields) { fields("plql", PlayerLevelQuantityList); }

bool PlayerLevelQuantityObject::IsValid(const std::string& errorPrefix) const {
  const auto isNegative = [](int32_t quantity) { return quantity < 0; };
  // Zero passes, and so does an empty list, for which none_of is true.
  if (std::ranges::none_of(PlayerLevelQuantityList, isNegative)) return true;
  LogWrapper::LogError(errorPrefix + " has an invalid quantity inside the PlayerLevelQuantityObject.");
  return false;
}

}  // namespace Zal
