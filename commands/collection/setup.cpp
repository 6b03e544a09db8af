/*
 * Sets up a world for the player's collection. It defines the commands of the lab's interface
 * manager, then enters one start-up fetch for each save: status, creatures, discoveries, decks,
 * emotes, collectibles, challenge progressions and unlocks. Each fetch pairs a command with the
 * event that belongs to it.
 */
#include "core/setup/setup.h"

#include "commands/collection/collectible_commands.h"
#include "commands/collection/creature_lists.h"
#include "commands/collection/decks.h"
#include "commands/collection/emote_deck.h"
#include "commands/collection/get_player_status.h"
#include "commands/collection/lab_interface_manager.h"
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
  // The first six fetches also pass a text, and the last two do without.
  FetchAtStartUp(world, CommandIds::GET_CREATURE_LIST, EventDelegate::CreatureListRetrieved,
                 "OnCreatureListRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DISCOVERED, EventDelegate::DiscoveredRetrieved,
                 "OnDiscoveredRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DECK_LIST, EventDelegate::DeckListRetrieved, "OnDeckListRetrieved");
  FetchAtStartUp(world, CommandIds::GET_EMOTE_DECK, EventDelegate::EmoteDeckRetrieved,
                 "OnEmoteDeckRetrieved");
  // The text says "Collectibles" where the event says "Collectible", so neither name can be
  // derived from the other.
  FetchAtStartUp(world, CommandIds::GET_COLLECTIBLES_LIST, EventDelegate::CollectibleListRetrieved,
                 "OnCollectiblesListRetrieved");
  FetchAtStartUp(world, CommandIds::GET_PVE_CHALLENGE_PROGRESSIONS,
                 EventDelegate::PVEChallengeProgressionsReceivedEvent);
  FetchAtStartUp(world, CommandIds::GET_UNLOCK_SAVE, EventDelegate::GetUnlockSaveRetrieved);
});

}  // namespace Zal
