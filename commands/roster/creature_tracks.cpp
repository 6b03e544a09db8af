/*
 * Ties the purchases of milestones and prestige levels, and the swap of an ability, to their
 * command ids and describes their messages. The purchases are built on OperationRequest and their
 * answers can bring resources; the swap does neither.
 */
#include "commands/roster/creature_tracks.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<PurchaseCreatureMilestone_Request> BUY_MILESTONE(CommandIds::PURCHASE_CREATURE_MILESTONE);
const SfcCommand<PurchasePrestigeLevel_Request> BUY_PRESTIGE(CommandIds::PURCHASE_PRESTIGE_LEVEL);
const SfcCommand<PrestigeAbilitySwap_Request> SWAP_ABILITY(CommandIds::PRESTIGE_ABILITY_SWAP);

}  // namespace

// --- Milestones

void PurchaseCreatureMilestone_Response::Describe(Fields& fields) {
  // Milestones name the creature under "cid", prestige under "cuid".
  fields("cid", CreatureUID, Optional{});
  fields("milvl", CurrentMilestoneLevel, Optional{});
  fields("res", NewResourcesValues, Optional{});
  Command_Response_Results::Describe(fields);
}

void PurchaseCreatureMilestone_Request::Describe(Fields& fields) {
  fields("cid", CreatureGuid);
  // The request tells which milestone is bought, the answer the level that the creature then has,
  // under another key.
  fields("mi", MilestoneIndex);
  OperationRequest::Describe(fields);
}

// --- Prestige

void PurchasePrestigeLevel_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  // Required in the answer too, where the milestone's level is Optional. It is the level itself,
  // not a number of steps.
  fields("tpl", TargetPrestigeLevel);
  fields("res", ModifiedResources, Optional{});
  Command_Response_Results::Describe(fields);
}

void PurchasePrestigeLevel_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("tpl", TargetPrestigeLevel);
  OperationRequest::Describe(fields);
}

void PrestigeAbilitySwap_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  // The index comes back in the answer, so that its handler needn't remember what was asked.
  fields("ri", ReplacementIndex);
  Command_Response_Results::Describe(fields);
}

void PrestigeAbilitySwap_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("ri", ReplacementIndex);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
