#include "commands/new_day/daily_limits.h"

#include <algorithm>

#include "base/values/time.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetDailyLimits_Request> GET_DAILY_LIMITS(CommandIds::GET_DAILY_LIMITS);
const SfcCommand<GetBrawlDailyVictoryLimit_Request> GET_BRAWL_LIMIT(
    CommandIds::GET_BRAWL_DAILY_VICTORY_LIMIT);
const SfcCommand<CheatSetDailyVictoryCount_Request> SET_VICTORIES(CommandIds::CHEAT_SET_DAILY_VICTORY_COUNT);

}  // namespace

int64_t MapObjectDailyLimit::GetCurrentAmount(const std::string& capId, int64_t resourceId) const {
  const auto found = ResourceLimitMap.find(capId);
  if (found == ResourceLimitMap.end()) return 0;
  const auto& amounts = found->second.ResourceLimitList;
  const auto amount = std::ranges::find(amounts, resourceId, &TypeAmount::ResourceType);
  return amount == amounts.end() ? 0 : amount->ResourceAmount;
}

void MapObjectDailyLimit::Add(const std::string& capId, int64_t resourceId, int64_t amount) {
  auto& amounts = ResourceLimitMap[capId].ResourceLimitList;
  const auto found = std::ranges::find(amounts, resourceId, &TypeAmount::ResourceType);
  TypeAmount& total = found == amounts.end() ? amounts.emplace_back() : *found;
  total.ResourceType = resourceId;
  total.ResourceAmount += amount;
}

void AdViews::Describe(Fields& fields) {
  fields("k", Key, Optional{});
  fields("v", Count, Optional{});
}

void DailyLimitsSave::Describe(Fields& fields) {
  fields("moi", MapObjectDailyLimit, Optional{});
  fields("apl", AdPlacementLimit, Optional{});
  fields("dvic", DailyVictory, Optional{});
  fields("bdvic", BrawlDailyVictory, Optional{});
  fields("bdvrt", BrawlDailyVictoryResetTimestamp, Optional{});
  fields("dtr", DailyTimeStamp, Optional{});
}

// The server's days begin at midnight of universal time.
int64_t DailyLimitsSave::GetNextResetTimeInMillisec() const {
  constexpr int64_t LATEST = 253'402'300'800'000;  // the end of the last year with four digits
  return (std::clamp<int64_t>(DailyTimeStamp, 0, LATEST) / Orvex::MS_PER_DAY + 1) * Orvex::MS_PER_DAY;
}

int64_t DailyLimitsSave::AdsWatchedAt(const std::string& placement) const {
  const auto found = AdPlacementLimit.find(placement);
  int64_t watched = 0;
  if (found != AdPlacementLimit.end())
    for (const AdViews& views : found->second) watched += views.Count;
  return watched;
}

int64_t& DailyLimitsSave::AdsWatchedFor(const std::string& placement, const std::string& key) {
  std::vector<AdViews>& all = AdPlacementLimit[placement];
  const auto found = std::ranges::find(all, key, &AdViews::Key);
  if (found != all.end()) return found->Count;
  all.emplace_back().Key = key;
  return all.back().Count;
}

void DailyLimits_Response::Describe(Fields& fields) {
  fields("dailyl", DailyLimitsSave, Optional{});
  Command_Response_Results::Describe(fields);
}

void CheatSetDailyVictoryCount_Request::Describe(Fields& fields) {
  fields("dvc", DailyVictoryCount);
  fields("bdvc", BrawlDailyVictoryCount);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
