// Fetches how far the player has come in the campaign. Ends with
// EventDelegate::CampaignProgressionBootstrapReceivedEvent, whatever the server says.
#pragma once
#include "commands/campaign/campaign_progression.h"
#include "commands/framework/messages.h"

namespace Zal {

class GetCampaignProgression_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<CampaignProgression> Progression;
};
class GetCampaignProgression_Request : public SfcRequestFor<GetCampaignProgression_Response> {};

}  // namespace Zal
