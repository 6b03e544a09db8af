/*
 * Ties the requests for the player's collection to their ids, along with one message that the
 * server sends unasked, and describes what they carry. Whole creatures come in the lists of owned
 * and discovered ones, and bare GUIDs in the data list.
 */
#include "commands/roster/creature_lists.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetCreatureList_Request> GET_CREATURE_LIST(CommandIds::GET_CREATURE_LIST);
const SfcCommand<GetCreatureDataList_Request> GET_CREATURE_DATA_LIST(CommandIds::GET_CREATURE_DATA_LIST);
const SfcCommand<GetDiscovered_Request> GET_DISCOVERED(CommandIds::GET_DISCOVERED);
// A server message has no request type, so it is registered by its response alone.
const SfcServerMessage<UpdateCreatureDiscoveredList_Response> UPDATE_CREATURE_DISCOVERED_LIST(
    CommandIds::UPDATE_CREATURE_DISCOVERED_LIST);

}  // namespace

void GetCreatureList_Response::Describe(Fields& fields) {
  fields("cl", Creatures, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetCreatureList_Request::Describe(Fields& fields) {
  // Optional, since a request without a species asks for all creatures.
  fields("cid", CreatureUID, Optional{});
  SfcRequestFor::Describe(fields);
}

void GetCreatureDataList_Response::Describe(Fields& fields) {
  // Texts with the species' GUIDs; in other answers this key holds decks.
  fields("cdl", CreatureDatas);
  Command_Response_Results::Describe(fields);
}

void GetCreatureDataList_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  SfcRequestFor::Describe(fields);
}

void GetDiscovered_Response::Describe(Fields& fields) {
  fields("dvl", DiscoverList, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateCreatureDiscoveredList_Response::Describe(Fields& fields) {
  // One creature, not a list. The member starts out as a new Creature rather than null.
  fields("dvc", DiscoveredCreature);
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
