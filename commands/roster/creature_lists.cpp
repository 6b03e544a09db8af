#include "commands/roster/creature_lists.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {
const SfcCommand<GetCreatureList_Request> GET_CREATURE_LIST(CommandIds::GET_CREATURE_LIST);
const SfcCommand<GetDiscovered_Request> GET_DISCOVERED(CommandIds::GET_DISCOVERED);
const SfcServerMessage<UpdateCreatureDiscoveredList_Response> UPDATE_CREATURE_DISCOVERED_LIST(
    CommandIds::UPDATE_CREATURE_DISCOVERED_LIST);

// Leaves out species that the game no longer has, or not yet.
bool Discover(const Ptr<Creature>& creature, bool isNew) {
  creature->Initialize();
  if (!creature->Data || !creature->Data->IsPlayable()) return false;
  PlayerSave::Instance().TryToDiscoverCreature(creature, isNew);
  return true;
}

}  // namespace

void GetCreatureList_Response::Describe(Fields& fields) {
  fields("cl", Creatures, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetCreatureList_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID, Optional{});
  SfcRequestFor::Describe(fields);
}

void GetDiscovered_Response::Describe(Fields& fields) {
  fields("dvl", DiscoverList, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateCreatureDiscoveredList_Response::Describe(Fields& fields) {
  fields("dvc", DiscoveredCreature);
  CommandEventsResults::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const GetCreatureList_Response& answer) {
  PlayerSave::Instance().AddCreatures(answer.Creatures);
}

void TakeOver(const GetDiscovered_Response& answer) {
  if (answer.DiscoverList.empty()) return;
  PlayerSave::Instance().ResetDiscovered();
  for (const Ptr<Creature>& creature : answer.DiscoverList) Discover(creature, false);
}

void TakeOver(const UpdateCreatureDiscoveredList_Response& told) {
  if (told.DiscoveredCreature && Discover(told.DiscoveredCreature, true))
    EventDelegate::FireReloadRosterEvent();
}

}  // namespace

const Setup CREATURE_LISTS([](Engine::World& world) {
  DefineCommand<GetCreatureList_Request>(world, &TakeOver);
  DefineCommand<GetDiscovered_Request>(world, &TakeOver);
  FetchAtStartUp<GetCreatureList_Request>(world);
  FetchAtStartUp<GetDiscovered_Request>(world);
  DefinePush<UpdateCreatureDiscoveredList_Response>(world, &TakeOver);
});

}  // namespace Zal
