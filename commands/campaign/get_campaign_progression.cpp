/*
 * Registers the request for the campaign progression and names the one field its answer adds to
 * the common results, an optional one.
 */
#include "commands/campaign/get_campaign_progression.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetCampaignProgression_Request> GET_PROGRESSION(CommandIds::GET_CAMPAIGN_PROGRESSION);
}

void GetCampaignProgression_Response::Describe(Fields& fields) {
  fields("cpk", Progression, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
