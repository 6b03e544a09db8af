#include "backend/tournaments/trophy_reset.h"

#include <algorithm>
#include <limits>

namespace Backend {

using namespace Zal;

namespace {

double Reset(const ArenaTrophyResetData& reset, double trophies) {
  const auto threshold = static_cast<double>(reset.ResetThreshold);
  if (const auto* const more = dynamic_cast<const ArenaTrophyResetByAddition*>(&reset))
    return trophies + more->AdditionFactor;
  if (const auto* const part = dynamic_cast<const ArenaTrophyResetByDivision*>(&reset))
    return part->DivisionFactor > 0 ? threshold + (trophies - threshold) / part->DivisionFactor : trophies;
  if (const auto* const share = dynamic_cast<const ArenaTrophyResetByMultiplication*>(&reset))
    return threshold + (trophies - threshold) * share->MultiplyFactor;
  return trophies;
}

}  // namespace

int32_t TrophiesAfter(const ArenaTrophyResetData& reset, int32_t trophies) {
  if (trophies < reset.ResetThreshold) return trophies;
  constexpr int64_t MOST = std::numeric_limits<int32_t>::max();
  const int64_t ceiling = reset.ResetCelling > 0 ? std::min(reset.ResetCelling, MOST) : MOST;
  const auto counted = static_cast<double>(std::min<int64_t>(trophies, ceiling));
  const double left = std::clamp(Reset(reset, counted), 0.0, static_cast<double>(ceiling));
  const auto* const less = dynamic_cast<const ArenaTrophyResetBySubtraction*>(&reset);
  return less ? std::max(static_cast<int32_t>(left) - less->SubtractionFactor, less->Floor)
              : static_cast<int32_t>(left);
}

}  // namespace Backend
