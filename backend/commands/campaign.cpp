// How far each player has come in the campaign.
#include "backend/player/campaign.h"

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/deeds.h"
#include "backend/player/beginning.h"
#include "commands/campaign/get_campaign_progression.h"

namespace Backend {

using namespace Zal;

const Area CAMPAIGN([](CommandTable& commands) {
  commands.Add<GetCampaignProgression_Request>(
      [](Session& session, const GetCampaignProgression_Request&, GetCampaignProgression_Response& answer) {
        answer.Progression = New<CampaignProgression>(session.Player->Get<Campaign>());
      });
});
const Area CAMPAIGN_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Campaign>(); });
});

}  // namespace Backend
