#include "commands/account/collectible_commands.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/creature_sheet_events.h"
#include "events/emote_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

const SfcCommand<GetCollectiblesList_Request> GET_LIST(CommandIds::GET_COLLECTIBLES_LIST);
const SfcCommand<DiscoverCollectible_Request> DISCOVER(CommandIds::DISCOVER_COLLECTIBLE,
                                                       {.Critical = CriticalLevel::Low});
const SfcCommand<UnlockCollectible_Request> UNLOCK(CommandIds::UNLOCK_COLLECTIBLE,
                                                   {.Critical = CriticalLevel::Low});
const SfcCommand<RemoveCollectible_Request> REMOVE(CommandIds::REMOVE_COLLECTIBLE,
                                                   {.Critical = CriticalLevel::Low});

}  // namespace

// --- The lists

void GetCollectiblesList_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_LIST, OwnedCollectibles, Optional{});
  fields(CollectibleParameters::COLLECTIBLE_DISCOVERED_LIST, DiscoveredCollectibles, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetCollectiblesList_Request::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_ID, CollectibleId, Optional{});
  SfcRequestFor::Describe(fields);
}

// --- Changes

void DiscoverCollectible_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_DISCOVERED_LIST, DiscoveredCollectibles, Optional{});
  Command_Response_Results::Describe(fields);
}

void ChangedCollectibles_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_LIST, Collectibles, Optional{});
  fields("edm", EmoteDeck, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- What the answers change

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

void ShowChanges(const ChangedCollectibles_Response& answer) {
  if (!answer.EmoteDeck.EmoteIdList.empty()) PlayerSave::Instance().Set(answer.EmoteDeck);
  EventDelegate::FireReloadEmoteRoster();
  EventDelegate::FireReloadSkinRoster();
}

void TakeOver(const GetCollectiblesList_Response& answer) {
  Save().Init();
  Save().AddCollectibles(Read(answer.OwnedCollectibles));
  Save().AddDiscovered(Read(answer.DiscoveredCollectibles));
  EmoteDeck::AddOwnedPictures();
}
void TakeOver(const DiscoverCollectible_Response& answer) {
  Save().AddDiscovered(Read(answer.DiscoveredCollectibles));
  EventDelegate::FireReloadEmoteRoster();
}
void TakeOver(const UnlockCollectible_Response& answer) {
  Save().AddCollectibles(Read(answer.Collectibles));
  ShowChanges(answer);
}
void TakeOver(const RemoveCollectible_Response& answer) {
  Save().RemoveCollectibles(Read(answer.Collectibles));
  ShowChanges(answer);
}

}  // namespace

const Setup COLLECTIBLES([](Engine::World& world) {
  DefineCommand<GetCollectiblesList_Request>(world, &TakeOver);
  DefineCommand<DiscoverCollectible_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<UnlockCollectible_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<RemoveCollectible_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  FetchAtStartUp<GetCollectiblesList_Request>(world);
});

}  // namespace Zal
