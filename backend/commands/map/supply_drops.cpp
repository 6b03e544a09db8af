// Supply drops and other objects on the map: each has a clock of its own for each player.
#include <algorithm>
#include <cmath>

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/framework/live_events.h"
#include "backend/player/advertisements.h"
#include "backend/player/daily_limits.h"
#include "backend/player/map_objects.h"
#include "backend/rewards/payout.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/map/supply_drop_messages.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/map/map_object_feature.h"
#include "data/records/map/radar_setting.h"
#include "data/records/resources/resource_limit_per_level.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/store/ads_configuration.h"

namespace Backend {

using namespace Zal;

namespace {

// A supply drop can be opened a little before the server's clock says so.
constexpr int64_t PATIENCE = 2;

Ptr<IDefaultSDFeature> FindSupplies(Session& session, const CollectSupplyDrop_Request& request) {
  if (const auto record = DataManager::Instance().Data.MapObjectFeatureBase.Find(request.ConfigurationId))
    return record.As<IDefaultSDFeature>();
  const std::string eventId = request.EventTrackingId.value_or("");
  Ptr<IDefaultSDFeature> supplies;
  for (const auto& feature : RunningMapFeatures(*session.World, eventId)) {
    if (feature && feature->GetTemporaryGuid() == request.ConfigurationId)
      supplies = feature.As<IDefaultSDFeature>();
  }
  return supplies;
}

// An event's objects can be used so often, all together.
bool HasUsedUp(Session& session, const std::string& eventId) {
  const auto features = RunningMapFeatures(*session.World, eventId);
  return std::ranges::any_of(features, [&](const auto& feature) {
    const auto cap = feature ? feature.template As<IInteractionCapFeature>() : nullptr;
    return cap && session.Player->Get<MapObjects>().Interactions[eventId].Amount >= cap->GetCap();
  });
}

// What is left of today's share of a resource; none for what isn't limited.
std::optional<int64_t> LeftToday(const IDefaultSDFeature& feature, const MapObjectDailyLimit& collected,
                                 int32_t typeId) {
  const auto limits = feature.GetResourceLimitsPerLevel();
  const auto list = limits ? limits->GetListForCurrentLevel() : nullptr;
  const int64_t most = list ? list->GetMaxResource(typeId) : 0;
  if (most <= 0 || feature.GetCapIdGuid().empty()) return std::nullopt;
  return std::max<int64_t>(most - collected.GetCurrentAmount(feature.GetCapIdGuid(), typeId), 0);
}

// Some hold more for who stands right before them, or less for who opens them from afar.
float ShareAt(const std::string& distance, const IDefaultSDFeature& feature) {
  const float change = distance == "s" ? feature.GetShortRangeModificationPercentage()
                                       : feature.GetLongRangeModificationPercentage();
  return 1 + change / 100;
}

void GiveShare(Payout& payout, const Ptr<RewardData>& supplies, float share, Orvex::SeededRandom& random) {
  if (share == 1 || !supplies) return payout.Give(supplies);
  std::vector<std::string> ways;
  for (const Drawn& drawn : Draw(supplies, 1, random, &ways)) {
    const bool isOneThing = !drawn.Contents.empty() || drawn.Amount == 1;
    const auto amount = static_cast<int64_t>(std::lround(static_cast<float>(drawn.Amount) * share));
    if (isOneThing || amount > 0) payout.Give(drawn.Reward, isOneThing ? drawn.Amount : amount);
  }
  payout.Ways = ways;
}

// Supply drops that share a limit count together.
void Pay(Session& session, const IDefaultSDFeature& feature, const std::string& distance,
         CollectSupplyDrop_Response& answer) {
  DailyLimitsSave& today = DailyLimits::Of(*session.Player, session.World->Clock.Time());
  MapObjectDailyLimit& collected = today.MapObjectDailyLimit;
  const auto leftToday = [&, before = collected](int32_t typeId) {
    return LeftToday(feature, before, typeId);
  };
  Payout payout(*session.Player);
  payout.MostOf = leftToday;
  payout.Context = CollectionContext::Geoloc;
  GiveShare(payout, feature.GetRewardData(), ShareAt(distance, feature), session.World->Random);
  const auto held = payout.Given();
  const auto settings = GetConfiguration<RadarSetting>();
  const auto consolation = settings ? settings->SupplyDropDefaultReward.GetNoWarning() : nullptr;
  if (payout.Rewards().empty() && consolation) {
    payout.MostOf = nullptr;  // it counts for no limit
    payout.Give(consolation);
  }
  for (const auto& [typeId, amount] : held) {
    if (leftToday(typeId)) collected.Add(feature.GetCapIdGuid(), typeId, amount);
  }
  if (session.World->IsForDevelopers) answer.RewardHistory = Orvex::Join(payout.Ways, ",");
  payout.Tell(answer);
  answer.DailyLimitsSave = today;
}

// The client names the drops, of which nobody finds so many in a day.
void CountOpening(Account& player) {
  constexpr int32_t MOST = 300;
  DailyLimits::Of(player, player.World.Clock.Time());  // a new day may have begun
  int32_t& opened = player.Get<MapObjects>().OpenedOnDay;
  if (opened >= MOST) throw Refused(CommandResults::FAILED);
  opened++;
}

void Collect(Session& session, const CollectSupplyDrop_Request& request, CollectSupplyDrop_Response& answer) {
  const std::string eventId = request.EventTrackingId.value_or("");
  if (!eventId.empty() && HasUsedUp(session, eventId)) {
    answer.Interaction = New<MapObjectInteraction>(session.Player->Get<MapObjects>().Interactions[eventId]);
    answer.Result = CommandResults::INTERACTIONS_CAP_EXCEEDED;
    return;
  }
  const Ptr<IDefaultSDFeature> feature = FindSupplies(session, request);
  if (!feature)
    throw Refused(eventId.empty() ? CommandResults::INPUT_INVALID : CommandResults::EVENT_NOT_ACTIVE);
  const bool isInReach = request.DistanceState == "s" || request.DistanceState == "l";
  if (!isInReach) throw Refused(CommandResults::INPUT_INVALID);

  const int64_t now = session.World->Clock.Time() / 1000;
  const int64_t cooldown = feature->GetCollectionCooldownMinutes() * Orvex::SECONDS_PER_MINUTE;
  MapObjects& objects = session.Player->Get<MapObjects>();
  MapObjectTimeSave& timer = objects.TimerOf(request.TimerId);
  answer.ClickedSupplyDrop = New<MapObjectTimeSave>(timer);
  if (timer.LastInteractionTime != 0 && now + PATIENCE < timer.LastInteractionTime + cooldown) {
    answer.Result = CommandResults::OPERATION_ALREADY_PROCESSED;
    return;
  }
  CountOpening(*session.Player);
  timer.LastInteractionTime = now;
  timer.NextInteractionTime = now + cooldown;
  answer.ClickedSupplyDrop = New<MapObjectTimeSave>(timer);
  if (!eventId.empty()) answer.Interaction = New<MapObjectInteraction>(objects.Interact(eventId));

  Pay(session, *feature, request.DistanceState, answer);
  session.Player->Did(SupplyDropOpened{feature->GetSupplyDropType(), !eventId.empty()});
}

// For an advertisement, each wait can be spared once.
void ResetCooldown(Session& session, const ResetCooldownSupplyDrop_Request& request,
                   ResetCooldownSupplyDrop_Response&) {
  MapObjects& objects = session.Player->Get<MapObjects>();
  const int64_t now = session.World->Clock.Time() / 1000;
  std::erase_if(objects.ExtraFrom, [now](const auto& extra) { return extra.second <= now; });
  MapObjectTimeSave& timer = objects.TimerOf(request.TimerId);
  if (!objects.ExtraFrom.emplace(timer.Id, timer.NextInteractionTime).second)
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  CountAdvertisement(*session.Player, AdPlacementName::SUPPLY_DROP, std::to_string(request.TimerId));
  timer.LastInteractionTime = timer.NextInteractionTime = 0;
}

}  // namespace

const Area SUPPLY_DROPS([](CommandTable& commands) {
  commands.Add<GetSupplyDrop_Request>(
      [](Session& session, const GetSupplyDrop_Request&, GetSupplyDrop_Response& answer) {
        MapObjects& objects = session.Player->Get<MapObjects>();
        for (auto& [_, timer] : objects.Timers) {
          // One that is yet to be used was used by a wrong clock.
          if (timer.LastInteractionTime > session.World->Clock.Time() / 1000 + PATIENCE)
            timer.LastInteractionTime = timer.NextInteractionTime = 0;
          answer.MapObjectTimer.push_back(New<MapObjectTimeSave>(timer));
        }
        for (const auto& [_, used] : objects.Interactions)
          answer.MapObjectInteractions.push_back(New<MapObjectInteraction>(used));
      });
  commands.Add<CollectSupplyDrop_Request>(&Collect);
  commands.Add<ResetCooldownSupplyDrop_Request>(&ResetCooldown);
});
const Area SUPPLY_DROP_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<MapObjects>(); });
  deeds.On<DayBegun>([](Account& player, const DayBegun&) { player.Get<MapObjects>().OpenedOnDay = 0; });
});

}  // namespace Backend
