#include "backend/tracking/tracking.h"

#include "backend/framework/version.h"
#include "commands/framework/tracking_data.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Backend {

using Engine::New;
using Engine::Ptr;

void Track(Ptr<Zal::ToTrackData>& log, Ptr<Zal::TrackingEvent> Zal::TrackingConfiguration::* event,
           OrvexNet::GameServerMap properties) {
  const auto configuration = Zal::GetConfiguration<Zal::TrackingConfiguration>();
  if (!configuration || !((*configuration).*event)) return;
  const auto data = New<Zal::LogEventData>();
  data->evt = (*configuration).*event;
  data->properties = New<OrvexNet::GameServerMap>(std::move(properties));
  if (!log) log = New<Zal::ToTrackData>();
  log->evt.push_back(data);
}

void SayCause(Zal::ToTrackData& log, const ChangeReason& cause) {
  const OrvexNet::GameServerMap facts = {{"game_context", cause.Context},
                                         {"game_sub_context", cause.SubContext},
                                         {"server_api", cause.Api},
                                         {"server_version", SERVER_VERSION},
                                         {"server_protocol_version", int32_t(SERVER_PROTOCOL)}};
  for (const auto& event : log.evt)
    for (const auto& [name, value] : facts)
      if (!event->properties->Contains(name)) (*event->properties)[name] = value;
}

OrvexNet::GameServerMap FactsOf(const Zal::Creature& creature, const std::string& prefix) {
  return {{prefix + "creature_id", creature.CreatureDataId},
          {prefix + "creature_name", creature.Data->DevName},
          {prefix + "creature_type", creature.Data->Rarity()->DevName},
          {prefix + "creature_level", creature.Level}};
}

}  // namespace Backend
