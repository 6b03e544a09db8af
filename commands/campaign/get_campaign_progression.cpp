#include "commands/campaign/get_campaign_progression.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/campaign_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {
const SfcCommand<GetCampaignProgression_Request> GET_PROGRESSION(CommandIds::GET_CAMPAIGN_PROGRESSION);
}

void GetCampaignProgression_Response::Describe(Fields& fields) {
  fields("cpk", Progression, Optional{});
  Command_Response_Results::Describe(fields);
}

namespace {

void TakeOver(const Ptr<GetCampaignProgression_Response>& answer) {
  const bool isThere = answer && answer->Ok && answer->Progression;
  PlayerSave::Instance().Set(isThere ? *answer->Progression : CampaignProgression());
  EventDelegate::FireCampaignProgressionBootstrapReceivedEvent();
}

}  // namespace

const Setup CAMPAIGN_PROGRESSION([](Engine::World& world) {
  DefineCommand<GetCampaignProgression_Request>(world, &TakeOver);
  FetchAtStartUp<GetCampaignProgression_Request>(world);
});

}  // namespace Zal
