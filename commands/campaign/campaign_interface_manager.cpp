#include "commands/campaign/campaign_interface_manager.h"

#include "commands/campaign/get_campaign_progression.h"
#include "events/campaign_events.h"
#include "session/player/player_save.h"

namespace Zal {

CampaignInterfaceManager::CampaignInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetCampaignProgression_Dispatcher>();
  using Progression = Ptr<CampaignProgression>;
  _battles.Add(EventDelegate::CampaignProgressionReceivedEvent,
               [](const Progression&, const Progression& now) {
                 if (!now) return;
                 CampaignProgression progression = *now;
                 progression.MarkNewSince(PlayerSave::Instance().Get<CampaignProgression>());
                 PlayerSave::Instance().Set(progression);
               });
}

}  // namespace Zal
