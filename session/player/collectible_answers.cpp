#include "commands/account/collectible_commands.h"
#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "data/manager/data_manager.h"
#include "data/records/social/emote_data.h"
#include "engine/core/contains.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/emote_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

CollectibleSave::Collectibles Read(const CollectibleMaps& maps) {
  CollectibleSave::Collectibles collectibles;
  for (const auto& map : maps) {
    collectibles.push_back(New<CollectibleTypeData>());
    OrvexNet::SfcSerializer::InitializeObject(*collectibles.back(), *map);
  }
  return collectibles;
}

CollectibleSave& Save() { return PlayerSave::Instance().CollectibleSave; }

void AddPicturesToDeck() { PlayerSave::Instance().Get<EmoteDeck>().AddPictures(Save().OwnedCollectibles()); }

// One that the game no longer has would take up a place in which nobody sees it.
void Keep(EmoteDeck deck) {
  const auto known = DataManager::Instance().GetValidImageEmotes();
  std::erase_if(deck.EmoteIdList, [&known](const std::string& id) {
    return !Engine::Contains(known, id, [](const auto& emote) { return emote->Id; });
  });
  PlayerSave::Instance().Set(std::move(deck));
}

void ShowChanges(const ChangedCollectibles_Response& answer) {
  if (!answer.EmoteDeck.EmoteIdList.empty()) Keep(answer.EmoteDeck);
  EventDelegate::FireReloadEmoteRoster();
  EventDelegate::FireReloadSkinRoster();
}

void TakeOver(const GetCollectiblesList_Response& answer) {
  Save().Init();
  Save().AddCollectibles(Read(answer.OwnedCollectibles));
  Save().AddDiscovered(Read(answer.DiscoveredCollectibles));
  AddPicturesToDeck();
}
void TakeOver(const DiscoverCollectible_Response& answer) {
  Save().AddDiscovered(Read(answer.DiscoveredCollectibles));
  EventDelegate::FireReloadEmoteRoster();
}
void TakeOver(const UnlockCollectible_Response& answer) {
  Save().AddCollectibles(Read(answer.Collectibles));
  AddPicturesToDeck();
  ShowChanges(answer);
}
void TakeOver(const RemoveCollectible_Response& answer) {
  Save().RemoveCollectibles(Read(answer.Collectibles));
  ShowChanges(answer);
}

void TakeOver(const GetEmoteDeck_Response& answer) {
  Keep(answer.EmoteDeck);
  AddPicturesToDeck();
  EventDelegate::FireReloadEmoteRoster();
}
// The player sees what others see of him.
void TakeOver(const Ptr<UpdateEmoteDeck_Response>& answer) {
  if (HasSucceeded(answer)) return EventDelegate::FireUpdateEmoteDeckDone(answer);
  if (answer) Ask(GetEmoteDeck_Request()).Forget();
}

}  // namespace

const Setup COLLECTIBLES([](Engine::World& world) {
  DefineCommand<GetCollectiblesList_Request>(world, &TakeOver);
  RaiseWithAnswers<GetCollectiblesList_Request>(world, &EventDelegate::FireCollectibleListRetrieved);
  DefineCommand<DiscoverCollectible_Request>(world, &TakeOver,
                                             {.WaitsForAnswer = true, .Refused = Refusal::Unasked});
  RaiseWithAnswers<DiscoverCollectible_Request>(world, &EventDelegate::FireCollectibleDiscoveredEvent);
  DefineCommand<UnlockCollectible_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  RaiseWithAnswers<UnlockCollectible_Request>(world, &EventDelegate::FireCollectibleUnlockedEvent);
  DefineCommand<RemoveCollectible_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<GetEmoteDeck_Request>(world, &TakeOver);
  RaiseWithAnswers<GetEmoteDeck_Request>(world, &EventDelegate::FireEmoteDeckRetrieved);
  DefineCommand<UpdateEmoteDeck_Request>(world, &TakeOver);
  FetchAtStartUp<GetCollectiblesList_Request>(world);
  FetchAtStartUp<GetEmoteDeck_Request>(world);
});

}  // namespace Zal
