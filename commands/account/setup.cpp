#include "core/setup/setup.h"

#include "commands/account/collectible_commands.h"
#include "commands/account/emote_deck.h"
#include "commands/account/get_player_status.h"
#include "commands/account/lab_interface_manager.h"
#include "commands/roster/creature_lists.h"
#include "events/challenge_events.h"
#include "events/collection_events.h"
#include "events/emote_events.h"
#include "events/player_events.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup PLAYER_COMMANDS([](Engine::World& world) {
  DefineCommands<LabInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_PLAYER_STATUS, EventDelegate::PlayerStatusRetrieved,
                 "OnPlayerStatusRetrieved");
  FetchAtStartUp(world, CommandIds::GET_CREATURE_LIST, EventDelegate::CreatureListRetrieved,
                 "OnCreatureListRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DISCOVERED, EventDelegate::DiscoveredRetrieved,
                 "OnDiscoveredRetrieved");
  FetchAtStartUp(world, CommandIds::GET_EMOTE_DECK, EventDelegate::EmoteDeckRetrieved,
                 "OnEmoteDeckRetrieved");
  FetchAtStartUp(world, CommandIds::GET_COLLECTIBLES_LIST, EventDelegate::CollectibleListRetrieved,
                 "OnCollectiblesListRetrieved");
  FetchAtStartUp(world, CommandIds::GET_PVE_CHALLENGE_PROGRESSIONS,
                 EventDelegate::PVEChallengeProgressionsReceivedEvent);
  FetchAtStartUp(world, CommandIds::GET_UNLOCK_SAVE, EventDelegate::GetUnlockSaveRetrieved);
});

}  // namespace Zal
