#include "commands/roster/grow_creature.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<UnlockCreature_Request> UNLOCK_CREATURE(CommandIds::UNLOCK_CREATURE,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<EvolveCreature_Request> EVOLVE_CREATURE(CommandIds::EVOLVE_CREATURE,
                                                         {.Critical = CriticalLevel::Low});

}  // namespace

// --- Unlocking

void UnlockCreature_Response::Describe(Fields& fields) {
  fields("dvl", Discovered, Optional{});
  CreatureProgress_Response::Describe(fields);
}

void UnlockCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("c", BypassChecks);
  OperationRequest::Describe(fields);
}

// --- Evolving

void EvolveCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("c", Bypass_Checks, Optional{});
  fields("n", NumberOfEvolution);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
