/*
 * Places an alliance's points among the tiers of a championship and measures the way to the next
 * one. GetTierIndex is the base of the other lookups. They rely on thresholds that rise from tier
 * to tier, which IsValid checks but the lookups don't.
 */
#include "data/records/events/alliance_championship_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"

namespace Zal {

void AllianceChampionshipData::Describe(Fields& fields) { fields("tp", TierBracketList); }

int32_t AllianceChampionshipData::GetTierIndex(int64_t points) const {
  // Walks down from the top tier. With thresholds 100, 250 and 500, 300 points pass over 500 and
  // stop at index 1; exactly 250 points also reach it. An empty list gives -1.
  int32_t index = static_cast<int32_t>(TierBracketList.size()) - 1;
  while (index >= 0 && TierBracketList[index] > points) index--;
  return index;
}

int32_t AllianceChampionshipData::GetNextTierIndex(int32_t tierIndex) const {
  return std::min(tierIndex + 1, static_cast<int32_t>(TierBracketList.size()) - 1);
}

int64_t AllianceChampionshipData::GetPointsOfNextTier(int64_t points) const {
  // The empty list has to be caught first, as its next index would be -1.
  return TierBracketList.empty() ? 0 : TierBracketList[size_t(GetNextTierIndex(GetTierIndex(points)))];
}

float AllianceChampionshipData::GetShareOfNextTier(int64_t points) const {
  const int32_t tier = GetTierIndex(points);
  const int64_t next = GetPointsOfNextTier(points), last = tier < 0 ? 0 : TierBracketList[size_t(tier)];
  // In the example above, 300 points give (300 - 250) / (500 - 250) = 0.2. In the last tier both
  // thresholds are the same, and the comparison keeps that from dividing by zero.
  return next > last ? float(points - last) / float(next - last) : 1;
}

bool AllianceChampionshipData::IsValid(const std::string& errorPrefix) const {
  const std::string prefix = errorPrefix + " \"Alliance Championship Data\" \"Tier Bracket List\"";
  if (TierBracketList.empty()) LogWrapper::LogError(prefix + " is null or is empty.");
  bool isValid = !TierBracketList.empty();
  // Starting from 0 means that the first tier must need at least 1 point.
  int64_t previous = 0;
  for (size_t i = 0; i < TierBracketList.size(); i++) {
    const int64_t value = TierBracketList[i];
    if (value <= previous) {
      LogWrapper::LogError(prefix +
                           Orvex::Format(" at index[{0}] value({1}) is inferior or equal to the previous "
                                         "value({2})",
                                         i, value, previous));
      isValid = false;
    }
    // The check goes on after an error, so one run logs each value that fails to rise.
    previous = value;
  }
  return isValid;
}

}  // namespace Zal
