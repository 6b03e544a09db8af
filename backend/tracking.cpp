#include "backend/tracking.h"

#include "commands/framework/tracking_data.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Backend {

using Engine::New;
using Engine::Ptr;

void Track(Ptr<Zal::ToTrackData>& log, Ptr<Zal::TrackingEvent> Zal::TrackingConfiguration::*event,
           OrvexNet::GameServerMap properties) {
  const auto configuration = Zal::GetConfiguration<Zal::TrackingConfiguration>();
  if (!configuration || !((*configuration).*event)) return;
  const auto data = New<Zal::LogEventData>();
  data->evt = (*configuration).*event;
  data->properties = New<OrvexNet::GameServerMap>(std::move(properties));
  if (!log) log = New<Zal::ToTrackData>();
  log->evt.push_back(data);
}

OrvexNet::GameServerMap FactsOf(const Zal::Creature& creature, const std::string& prefix) {
  return {{prefix + "creature_id", creature.CreatureDataId},
          {prefix + "creature_name", creature.Data->DevName},
          {prefix + "creature_type", creature.Data->Rarity()->DevName},
          {prefix + "creature_level", creature.Level}};
}

}  // namespace Backend
