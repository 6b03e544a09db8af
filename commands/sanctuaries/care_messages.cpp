#include "commands/sanctuaries/care_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<TakeCareCreature_Request> TAKE_CARE(CommandIds::SANCTUARY_TAKE_CARE_CREATURE);
const SfcServerMessage<TakeCareCreatureResult_Response> RESULT(
    CommandIds::SANCTUARY_TAKE_CARE_CREATURE_RESULT);

}  // namespace

// --- The command

void TakeCareCreature_Response::Describe(Fields& fields) {
  fields("crid", CaringResourceId, Optional{});
  Command_Response_Results::Describe(fields);
}

void TakeCareCreature_Request::Describe(Fields& fields) {
  fields("lt", Lat);
  fields("ln", Lng);
  fields("sph", PointId);
  fields("oai", OwnerAccountId);
  fields("cid", CreatureGuid);
  fields("crid", CaringResourceId);
  fields("ra", Amount);
  fields("ilo", IsLocalAcces);
  OperationRequest::Describe(fields);
}

// --- What it has brought

void TakeCareCreatureResult_Response::Describe(Fields& fields) {
  fields("cid", CreatureGuid, Optional{});
  fields("crid", CaringResourceId, Optional{});
  fields("ra", Amount, Optional{});
  fields("rew", PlayerRewards, Optional{});
  fields("spts", SanctuaryPoints, Optional{});
  fields("slvl", SanctuaryLevel, Optional{});
  fields("wcal", HasCareActionsLeft, Optional{});
  fields("pcn", ProvidedCaringNeeds, Optional{});
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
