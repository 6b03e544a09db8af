/*
 * Ties the developers' commands for creatures to their ids and describes their messages. Most
 * pairs have the same shape: the request names a species and a change, and the answer brings the
 * state that results from it. Each Describe ends with its base's, so that the common fields are
 * described too. Keys are shared between commands, but their types aren't, so a key must be read
 * together with its message.
 */
#include "commands/roster/creature_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<DebugUnlockCreature_Request> UNLOCK(CommandIds::DEBUG_UNLOCK_CREATURE);
const SfcCommand<DebugDiscoverCreature_Request> DISCOVER(CommandIds::DEBUG_DISCOVER_CREATURE);
const SfcCommand<DebugRemoveCreature_Request> REMOVE(CommandIds::DEBUG_REMOVE_CREATURE);
const SfcCommand<DebugBypassCreatureReleaseDate_Request> BYPASS_RELEASE_DATE(
    CommandIds::DEBUG_BYPASS_CREATURE_RELEASE_DATE);
const SfcCommand<DebugSetCreatureLvl_Request> SET_LEVEL(CommandIds::DEBUG_SET_CREATURE_LVL);
const SfcCommand<DebugSetMilestoneLevel_Request> SET_MILESTONE(CommandIds::DEBUG_SET_MILESTONE_LEVEL);
const SfcCommand<DebugSetPrestigeLevel_Request> SET_PRESTIGE(CommandIds::DEBUG_SET_PRESTIGE_LEVEL);
const SfcCommand<DebugRemoveAEPFromCreature_Request> REMOVE_BOOST(CommandIds::DEBUG_REMOVE_AEP_FROM_CREATURE);
const SfcCommand<DebugSetAEPTierLevel_Request> SET_BOOST_LEVEL(CommandIds::DEBUG_SET_AEP_TIER_LEVEL);

}  // namespace

void DebugUnlockCreature_Response::Describe(Fields& fields) {
  // Under this key the answers for unlocking and removing have lists of whole creatures.
  fields("cl", Creatures, Optional{});
  fields("cdl", Decks, Optional{});
  Command_Response_Results::Describe(fields);
}
void DebugUnlockCreature_Request::Describe(Fields& fields) {
  fields("ul", UnlockList);
  SfcRequestFor::Describe(fields);
}

void DebugDiscoverCreature_Response::Describe(Fields& fields) {
  fields("dvl", DiscoverList, Optional{});
  Command_Response_Results::Describe(fields);
}
void DebugDiscoverCreature_Request::Describe(Fields& fields) {
  // One request can do both, or either: each list is Optional, and they are separate keys so that
  // a species' direction is clear.
  fields("dvl", DiscoverList, Optional{});
  fields("udvl", UndiscoverList, Optional{});
  SfcRequestFor::Describe(fields);
}

void DebugRemoveCreature_Response::Describe(Fields& fields) {
  fields("cl", Creatures, Optional{});
  // Owned creatures and those only discovered come in separate lists, because a removal can change
  // both.
  fields("dvl", Discovered, Optional{});
  fields("res", Resources, Optional{});
  fields("cdl", Decks, Optional{});
  Command_Response_Results::Describe(fields);
}
void DebugRemoveCreature_Request::Describe(Fields& fields) {
  // GUIDs here, though the answer uses the same key for whole creatures.
  fields("cl", CreatureList);
  // Removing a creature gives its boosts back to the player. This request and the one that removes
  // boosts are the only ones here built on OperationRequest; the others use SfcRequestFor, and the
  // base called must match the one in the class.
  OperationRequest::Describe(fields);
}

void DebugBypassCreatureReleaseDate_Response::Describe(Fields& fields) {
  // The answer repeats the switch under the request's key, and it isn't Optional, so that false is
  // told as plainly as true.
  fields("bcrd", BypassCreatureReleaseDate);
  Command_Response_Results::Describe(fields);
}
void DebugBypassCreatureReleaseDate_Request::Describe(Fields& fields) {
  fields("bcrd", BypassCreatureReleaseDate);
  SfcRequestFor::Describe(fields);
}

void DebugSetCreatureLvl_Response::Describe(Fields& fields) {
  // A single creature, not a list as under this key in the answers above.
  fields("cl", Creature, Optional{});
  Command_Response_Results::Describe(fields);
}
void DebugSetCreatureLvl_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("lvl", CreatureLvl);
  SfcRequestFor::Describe(fields);
}

void DebugSetMilestoneLevel_Response::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  // The level reached, not the offset that was asked for. The two have different keys and differ
  // in value: from level 3, an offset of 2 leads to 5, if there are that many.
  fields("cml", CurrentMilestoneLevel);
  Command_Response_Results::Describe(fields);
}
void DebugSetMilestoneLevel_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("mlo", MilestoneLevelOffset);
  SfcRequestFor::Describe(fields);
}

void DebugSetPrestigeLevel_Response::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("cpl", CurrentPrestigeLevel);
  Command_Response_Results::Describe(fields);
}
void DebugSetPrestigeLevel_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  // Relative to the present level, so sending the same request twice moves the creature twice,
  // unless it is at the end already.
  fields("plo", PrestigeLevelOffset);
  SfcRequestFor::Describe(fields);
}

void DebugRemoveAEPFromCreature_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  // This command has its own key for the resource, in request and answer; the one that sets the
  // tier level uses "saepid".
  fields("reapid", AEPResourceTypeId, Optional{});
  fields("ra", ResourceAmount, Optional{});
  Command_Response_Results::Describe(fields);
}
void DebugRemoveAEPFromCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("reapid", AEPGuid);
  fields("ra", Amount);
  OperationRequest::Describe(fields);
}

void DebugSetAEPTierLevel_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  fields("saepid", AEPResourceTypeId, Optional{});
  fields("a", Amount, Optional{});
  Command_Response_Results::Describe(fields);
}
void DebugSetAEPTierLevel_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("saepid", AEPGuid);
  // A number of levels to move by, while the answer's amount is in points, so the two can't be
  // compared.
  fields("aeptl", WantedTierLevel);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
