#include "map/expedition/early_return.h"

#include "analytics/hub/analytics_utilities.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/framework/ask.h"
#include "data/records/store/ads_configuration.h"
#include "events/drone_events.h"
#include "map/expedition/expedition_drone_manager.h"
#include "platform/ads/advertisements.h"
#include "platform/ads/shortened_waits.h"

namespace Zal {

namespace {

constexpr const char* PLACE = AdPlacementName::EXPEDITION_DRONE;

void Collect(const std::string& species) {
  CollectExpeditionDrone_Request request;
  request.CreatureID = species;
  request.SpeedupTapjoy = true;
  EventDelegate::FireRequestCollectExpeditionDroneEvent(request);
  Advertisements::FetchCounts();
}

}  // namespace

bool EarlyReturn::CanWatch(int64_t secondsLeft) {
  constexpr int64_t TOO_SHORT = 5;
  return secondsLeft > TOO_SHORT && ExpeditionDroneManager::Save().ExpeditionDroneTrainingDone &&
         Advertisements::CanWatch(PLACE);
}

Engine::Task<> EarlyReturn::Watch(std::string species) {
  const auto drone = ExpeditionDroneManager::Save().GetOngoingDroneForCreature(species);
  if (!drone) co_return;
  const int64_t left = ExpeditionDroneManager::CalculateDroneReturnLeftTimeInSec(species);
  const bool endsWait = ShortenedWaits::EndsWait(left);
  const auto watching =
      endsWait ? Advertisements::Watch(PLACE) : ShortenedWaits::ShortenWait(PLACE, drone->TripId());
  const bool hasWatched = co_await watching;
  if (!hasWatched) co_return;
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ExpeditionDroneSpeedupByAds, {}, ServiceKind::AV2);
  if (endsWait) co_return Collect(species);
  co_await Ask(GetExpeditionDroneSave_Request());
  EventDelegate::FireExpeditionDroneSpeedupSuccessEvent();
}

}  // namespace Zal
