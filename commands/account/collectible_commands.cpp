/*
 * Ties the collectible requests to their command ids and fixes the keys of their fields. The lists
 * share their keys through CollectibleParameters: what is owned has the same key in the full list
 * and after a change, and so has what was discovered. Each Describe ends in its base class, which
 * adds the common fields.
 */
#include "commands/account/collectible_commands.h"

#include "commands/framework/command_ids.h"
#include "data/records/resources/collectible_type_data.h"

namespace Zal {

namespace {

const SfcCommand<GetCollectiblesList_Request> GET_LIST(CommandIds::GET_COLLECTIBLES_LIST);
// This and the next two derive from CriticalRequest through CollectiblesRequest and so carry a
// critical level; GET_LIST only reads and has none.
const SfcCommand<DiscoverCollectible_Request> DISCOVER(CommandIds::DISCOVER_COLLECTIBLE,
                                                       {.Critical = CriticalLevel::Low});
const SfcCommand<UnlockCollectible_Request> UNLOCK(CommandIds::UNLOCK_COLLECTIBLE,
                                                   {.Critical = CriticalLevel::Low});
const SfcCommand<RemoveCollectible_Request> REMOVE(CommandIds::REMOVE_COLLECTIBLE,
                                                   {.Critical = CriticalLevel::Low});

}  // namespace

// --- The lists

void GetCollectiblesList_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_LIST, OwnedCollectibles, Optional{});
  fields(CollectibleParameters::COLLECTIBLE_DISCOVERED_LIST, DiscoveredCollectibles, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetCollectiblesList_Request::Describe(Fields& fields) {
  // Optional, because a request for the whole list names no collectible.
  fields(CollectibleParameters::COLLECTIBLE_ID, CollectibleId, Optional{});
  SfcRequestFor::Describe(fields);
}

// --- Changes

void DiscoverCollectible_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_DISCOVERED_LIST, DiscoveredCollectibles, Optional{});
  Command_Response_Results::Describe(fields);
}

// Serves the answers to both unlocking and removing, which add no fields of their own.
void ChangedCollectibles_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_LIST, Collectibles, Optional{});
  fields("edm", EmoteDeck, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
