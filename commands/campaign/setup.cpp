/*
 * When a world is set up, defines the commands of the campaign's interface manager and has the
 * progression fetched at start-up, paired with its event.
 */
#include "core/setup/setup.h"

#include "commands/campaign/campaign_interface_manager.h"
#include "commands/framework/command_ids.h"
#include "events/campaign_events.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup CAMPAIGN_COMMANDS([](Engine::World& world) {
  DefineCommands<CampaignInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_CAMPAIGN_PROGRESSION,
                 EventDelegate::CampaignProgressionBootstrapReceivedEvent);
});

}  // namespace Zal
