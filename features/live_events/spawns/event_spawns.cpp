#include "features/live_events/spawns/event_spawns.h"

#include <algorithm>
#include <set>

#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/map_events.h"
#include "features/live_events/live_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/habitats/bucket_manager.h"
#include "map/habitats/continental_creatures_manager.h"
#include "map/world/spawns/raid_schedule_manager.h"

namespace Zal {

namespace {

Ptr<IRadarBucket> FindBucket(const std::string& bucketName) {
  const auto events = LiveEvents<RadarBucketEvent>::Running();
  if (events.empty()) return nullptr;
  return EventSpawns::convertGlimraEventToRadarBucket(
      events, bucketName, ContinentalCreaturesManager::Instance().GetPlayerContinent());
}

using Types = std::vector<Ptr<IRadarTypeBucket>>;

// An object may put further ones beside it.
void AddTypesOf(const IMapObjectConfig& object, Types& types) {
  for (const auto& feature : object.GetFeatureList()) {
    if (const auto creatures = feature.As<IDinoSpawnerFeature>())
      std::ranges::copy(creatures->GetRadarTypeBuckets(), std::back_inserter(types));
    const auto objects = feature.As<IMapObjectSpawnerFeature>();
    if (!objects) continue;
    for (const auto& further : {objects->GetDefaultConfigs(), objects->GetVIPConfigs()})
      if (further) AddTypesOf(*further, types);
  }
}

Types FindTypes() {
  Types types;
  if (!PointOfInterestEventManager::IsValid()) return types;
  for (const auto& event : PointOfInterestEventManager::Instance().ActivePointOfInterestEvents())
    AddTypesOf(*event->GetConfiguration(), types);
  return types;
}

}  // namespace

void EventSpawns::OnCreated() {
  BucketManager::FindEventBucket = &FindBucket;
  BucketManager::FindEventTypes = &FindTypes;
  LiveEvents<RadarBucketEvent>::Follow(_listeners, &Update);
  LiveEvents<RaidWeeklyEvent>::Follow(_listeners, &Update);
  for (auto* const event :
       {&EventDelegate::PointOfInterestEventStart, &EventDelegate::PointOfInterestEventEnd})
    _listeners.Add(*event, [](const auto&) { Update(); });
}

void EventSpawns::Update() {
  BucketManager::Instance().BuildTypes();
  // The next one begins with the usual raids.
  RaidScheduleManager::Destroy();
  // As the server has it, the first event that names a day has it.
  std::set<RaidDailyData::DayOfWeek> days;
  for (const auto& event : LiveEvents<RaidWeeklyEvent>::Running()) {
    for (const auto& day : event->Raids) {
      if (!day || !day->IsValid() || !days.insert(day->GetDayOfWeek()).second) continue;
      RaidDailyData raids;
      raids.Day = day->GetDayOfWeek();
      raids.ParentLevel = day->ParentLevel;
      raids.RaidList = day->RaidList;
      RaidScheduleManager::Instance().Replace(raids);
    }
  }
}

Ptr<IRadarBucket> EventSpawns::convertGlimraEventToRadarBucket(
    const std::vector<Ptr<RadarBucketEvent>>& events, const std::string& bucketName, Continent continent) {
  Ptr<RadarBucket> bucket;
  for (const Ptr<RadarBucketEvent>& event : events) {
    if (RadarBucketEvent::ConvertEventTypeToBucketName(event->Event) != bucketName) continue;
    const auto species = DataManager::Instance().GetCreatureFromResource(event->ResourceId);
    const std::string guid = species ? DataManager::Instance().GetGuid(*species) : "";
    if (guid.empty()) {
      LogWrapper::LogWarning("RadarBucketEvent::convertGlimraEventToRadarBucket() The resource id (" +
                             std::to_string(event->ResourceId) + ") is not valid creature resource");
      continue;
    }
    if (!bucket) bucket = New<RadarBucket>();
    bucket->BucketName = bucketName;
    bucket->Add(New<BucketWeight>(DataLink<CreatureStaticData>(guid), event->Weights));
  }
  if (bucket) bucket->Init(continent, true);
  return bucket;
}

}  // namespace Zal
