// Supply drops and other objects on the map: each has a clock of its own for each player.
#include "map/commands/supply_drops.h"

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/deeds.h"
#include "backend/live_events.h"
#include "backend/player/beginning.h"
#include "backend/player/map_objects.h"
#include "backend/rewards/payout.h"
#include "base/liveops/serialization_parser.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/map_object_feature.h"
#include "features/live_events/map/point_of_interest_event.h"
#include "net/protocol/session_json.h"

namespace Backend {

using namespace Zal;

namespace {

// A supply drop can be opened a little before the client's clock says so.
constexpr int64_t PATIENCE = 2;

// What the objects of a running live event do: there are no records of it.
std::vector<Ptr<IMapObjectFeature>> FeaturesOf(const Session& session, const std::string& eventId) {
  const int64_t now = session.World->Clock.Time();
  for (const auto& event : LiveEventSchedule(session.World->Data.Package()).During(now, now + 1)) {
    if (event.TrackingId != eventId) continue;
    const auto objects = New<PointOfInterestEventV2>();
    Orvex::SerializationParser::FromJsonOverwrite(OrvexNet::ToJson(New<OrvexNet::GameServerMap>(event.Data)),
                                                  *objects);
    if (objects->GetConfiguration()) return objects->GetConfiguration()->GetFeatureList();
  }
  return {};
}

Ptr<IDefaultSDFeature> FindSupplies(Session& session, const CollectSupplyDrop_Request& request) {
  if (const auto record = DataLink<MapObjectFeatureBase>(request.ConfigurationId).GetNoWarning())
    return record.As<IDefaultSDFeature>();
  const std::string eventId = request.EventTrackingId.value_or("");
  Ptr<IDefaultSDFeature> supplies;
  for (const auto& feature : FeaturesOf(session, eventId)) {
    if (!feature) continue;
    const auto cap = feature.As<IInteractionCapFeature>();
    if (cap && session.Player->Get<MapObjects>().Interactions[eventId].Amount >= cap->GetCap())
      throw Refused(CommandResults::INTERACTIONS_CAP_EXCEEDED);
    if (feature->GetTemporaryGuid() == request.ConfigurationId) supplies = feature.As<IDefaultSDFeature>();
  }
  return supplies;
}

void Collect(Session& session, const CollectSupplyDrop_Request& request, CollectSupplyDrop_Response& answer) {
  const Ptr<IDefaultSDFeature> feature = FindSupplies(session, request);
  if (!feature) throw Refused(CommandResults::INPUT_INVALID);
  const bool isInReach = request.DistanceState == "s" || request.DistanceState == "l";
  if (!isInReach) throw Refused(CommandResults::INPUT_INVALID);

  const int64_t now = session.World->Clock.Time() / 1000;
  const int64_t cooldown = int64_t(feature->GetCollectionCooldownMinutes()) * 60;
  MapObjects& objects = session.Player->Get<MapObjects>();
  MapObjectTimeSave& timer = objects.TimerOf(request.TimerId);
  answer.ClickedSupplyDrop = New<MapObjectTimeSave>(timer);
  if (timer.LastInteractionTime != 0 && now + PATIENCE < timer.LastInteractionTime + cooldown) {
    answer.Result = CommandResults::OPERATION_ALREADY_PROCESSED;
    return;
  }
  timer.LastInteractionTime = now;
  timer.NextInteractionTime = now + cooldown;
  answer.ClickedSupplyDrop = New<MapObjectTimeSave>(timer);
  if (request.EventTrackingId && !request.EventTrackingId->empty())
    answer.Interaction = New<MapObjectInteraction>(objects.Interact(*request.EventTrackingId));

  Payout payout(*session.Player);
  payout.Give(feature->GetRewardData());
  answer.Rewards = payout.Rewards();
  answer.Modified_Resources = payout.Totals();
  session.Player->Did(SupplyDropOpened{feature->GetSupplyDropType()});
}

void ResetCooldown(Session& session, const ResetCooldownSupplyDrop_Request& request,
                   ResetCooldownSupplyDrop_Response&) {
  MapObjectTimeSave& timer = session.Player->Get<MapObjects>().TimerOf(request.TimerId);
  timer.LastInteractionTime = timer.NextInteractionTime = 0;
}

}  // namespace

const Area SUPPLY_DROPS([](CommandTable& commands) {
  commands.Add<GetSupplyDrop_Request>(
      [](Session& session, const GetSupplyDrop_Request&, GetSupplyDrop_Response& answer) {
        const MapObjects& objects = session.Player->Get<MapObjects>();
        for (const auto& [_, timer] : objects.Timers)
          answer.MapObjectTimer.push_back(New<MapObjectTimeSave>(timer));
        for (const auto& [_, used] : objects.Interactions)
          answer.MapObjectInteractions.push_back(New<MapObjectInteraction>(used));
      });
  commands.Add<CollectSupplyDrop_Request>(&Collect);
  commands.Add<ResetCooldownSupplyDrop_Request>(&ResetCooldown);
});
const Area SUPPLY_DROP_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<MapObjects>(); });
});

}  // namespace Backend
