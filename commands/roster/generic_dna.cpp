/*
 * Ties the conversion of generic DNA and the adding of a creature in hybrid creation to their
 * command ids, and describes their messages.
 */
#include "commands/roster/generic_dna.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<ConvertGenericDNA_Request> CONVERT_GENERIC_DNA(CommandIds::CONVERT_GENERIC_DNA,
                                                                {.Critical = CriticalLevel::Low});
// Has no critical level, unlike the conversion above, which changes the player's resources.
const SfcCommand<HybridCreationAddCreature_Request> HYBRID_CREATION(CommandIds::HYBRID_CREATION_ADD_CREATURE);

}  // namespace

void ConvertGenericDNA_Response::Describe(Fields& fields) {
  fields("res", ModifiedResources, Optional{});
  // Required, while the resources before it may be missing.
  fields("cid", CreatureId);
  Command_Response_Results::Describe(fields);
}

void ConvertGenericDNA_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  OperationRequest::Describe(fields);
}

void HybridCreationAddCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
