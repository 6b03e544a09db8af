#include "commands/campaign/get_campaign_progression.h"

#include "events/campaign_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<GetCampaignProgression_Request> GET_PROGRESSION(CommandIds::GET_CAMPAIGN_PROGRESSION);
}

void GetCampaignProgression_Response::Describe(Fields& fields) {
  fields("cpk", Progression, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetCampaignProgression_Dispatcher::CommandCallBack(
    const Ptr<GetCampaignProgression_Response>& response) {
  const bool isThere = response && response->Ok && response->Progression;
  PlayerSave::Instance().Set(isThere ? *response->Progression : CampaignProgression());
  EventDelegate::FireCampaignProgressionBootstrapReceivedEvent();
}

}  // namespace Zal
