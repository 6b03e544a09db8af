#include "commands/map/daily_limits.h"

#include <algorithm>

#include "base/values/time.h"
#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/battle_tab_events.h"
#include "events/map_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

const SfcCommand<GetDailyLimits_Request> GET_DAILY_LIMITS(CommandIds::GET_DAILY_LIMITS);
const SfcCommand<GetBrawlDailyVictoryLimit_Request> GET_BRAWL_LIMIT(
    CommandIds::GET_BRAWL_DAILY_VICTORY_LIMIT);
const SfcCommand<CheatSetDailyVictoryCount_Request> SET_VICTORIES(CommandIds::CHEAT_SET_DAILY_VICTORY_COUNT);

constexpr int64_t DAY = 86'400'000;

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
  return (std::clamp<int64_t>(DailyTimeStamp, 0, LATEST) / DAY + 1) * DAY;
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

void DailyLimits_Response::Take(const std::optional<Zal::DailyLimitsSave>& save) {
  if (save) PlayerSave::Instance().Set(*save);
}

void CheatSetDailyVictoryCount_Request::Describe(Fields& fields) {
  fields("dvc", DailyVictoryCount);
  fields("bdvc", BrawlDailyVictoryCount);
  SfcRequestFor::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const GetDailyLimits_Response& response) {
  DailyLimits_Response::Take(response.DailyLimitsSave);
}

void TakeOver(const Ptr<GetBrawlDailyVictoryLimit_Response>& response) {
  if (response && response->Ok) DailyLimits_Response::Take(response->DailyLimitsSave);
  EventDelegate::FireBrawlDailyVictoryLimitRetrieved();
}

}  // namespace

const Setup DAILY_LIMITS([](Engine::World& world) {
  DefineCommand<GetDailyLimits_Request>(world, &TakeOver);
  DefineCommand<GetBrawlDailyVictoryLimit_Request>(world, &TakeOver);
  FetchAtStartUp<GetDailyLimits_Request>(world);
});

}  // namespace Zal
