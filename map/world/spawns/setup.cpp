#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/map/drone_scores.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "events/map_events.h"
#include "map/world/map_parts.h"
#include "map/world/spawns/radar_cell.h"
#include "map/world/spawns/required_dinos.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void TakeOver(const GetDinoRarityDailyCatch_Response& answer) {
  DinoRarityDailyCatchCache::Instance().SetDailyCatches(answer.DinoRarityDailyCatch);
  DinoRarityDailyCatchCache::Instance().SetWeeklyCatches(answer.DinoRarityWeeklyCatch);
  EventDelegate::FireDinoRarityDailyCatchRetrieved(New<GetDinoRarityDailyCatch_Response>(answer));
}

void TakeOver(const RadarDinoFocussed_Response& answer) {
  for (const Ptr<Creature>& creature : answer.DiscoverList) {
    creature->Initialize();
    if (!creature->Data || !creature->Data->IsPlayable()) continue;
    PlayerSave::Instance().TryToDiscoverCreature(creature, false);
    EventDelegate::FireReloadRosterEvent();
  }
}

}  // namespace

const Setup MAP_SPAWNS([](Engine::World& world) {
  DefineCommand<GetDinoRarityDailyCatch_Request>(world, &TakeOver);
  DefineCommand<RadarDinoFocussed_Request>(world, &TakeOver);
  world.Get<RadarCellMaker>().Make = &RadarCell::Create;
  world.Get<RadarCellMaker>().SupplyDropsOfTown = &RadarCell::SupplyDropsOfTown;
  DefineMapPart<RequiredDinos>(world);
});

}  // namespace Zal
