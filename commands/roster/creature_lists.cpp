#include "commands/roster/creature_lists.h"

#include "commands/creatures/lab_input_command_parameters.h"
#include "core/logging/log_wrapper.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "session/player/player_save.h"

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

void GetCreatureList_Dispatcher::Fill(GetCreatureList_Request& request) {
  request.CreatureUID = Arguments().getParam<std::string>(LabInputCommandParameters::CREATURE_UID);
}

void GetCreatureList_Dispatcher::CommandCallBack(const Ptr<GetCreatureList_Response>& response) {
  if (HasSucceeded(response)) PlayerSave::Instance().AddCreatures(response->Creatures);
  EventDelegate::FireCreatureListRetrieved(response);
}

void GetDiscovered_Response::Describe(Fields& fields) {
  fields("dvl", DiscoverList, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetDiscovered_Dispatcher::CommandCallBack(const Ptr<GetDiscovered_Response>& response) {
  if (response && response->Ok && !response->DiscoverList.empty()) {
    PlayerSave::Instance().ResetDiscovered();
    for (const Ptr<Creature>& creature : response->DiscoverList) Discover(creature, false);
  }
  EventDelegate::FireDiscoveredRetrieved(response);
}

void UpdateCreatureDiscoveredList_Response::Describe(Fields& fields) {
  fields("dvc", DiscoveredCreature);
  CommandEventsResults::Describe(fields);
}

void UpdateCreatureDiscoveredList_Dispatcher::CommandCallBack(
    const Ptr<UpdateCreatureDiscoveredList_Response>& event) {
  LogWrapper::Log("UpdateCreatureDiscoveredList_Response CommandCallBack");
  if (event->DiscoveredCreature && Discover(event->DiscoveredCreature, true)) {
    EventDelegate::FireReloadRosterEvent();
  }
}

}  // namespace Zal
