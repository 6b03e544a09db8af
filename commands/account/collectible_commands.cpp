#include "commands/account/collectible_commands.h"

#include "commands/account/emote_deck.h"
#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/emote_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const SfcCommand<GetCollectiblesList_Request> GET_LIST(CommandIds::GET_COLLECTIBLES_LIST);
const SfcCommand<DiscoverCollectible_Request> DISCOVER(CommandIds::DISCOVER_COLLECTIBLE,
                                                       {.Critical = CriticalLevel::Low});
const SfcCommand<UnlockCollectible_Request> UNLOCK(CommandIds::UNLOCK_COLLECTIBLE,
                                                   {.Critical = CriticalLevel::Low});
const SfcCommand<RemoveCollectible_Request> REMOVE(CommandIds::REMOVE_COLLECTIBLE,
                                                   {.Critical = CriticalLevel::Low});

// Says what a refused command was refused for.
void LogRefusal(const std::string& result, const std::string& commandId, const char* alreadyOwned) {
  const std::string which = "This collectible for command " + commandId;
  LogResult(commandId, result,
            {{CommandResults::CREATURE_ALREADY_OWNED, which + alreadyOwned},
             {CommandResults::COLLECTIBLE_ALREADY_DISCOVERED, which + " is already discovered"},
             {CommandResults::DOES_NOT_EXIST, which + " could not be found"}});
}

CollectibleSave::Collectibles Read(const CollectibleMaps& maps) {
  CollectibleSave::Collectibles collectibles;
  for (const auto& map : maps) {
    collectibles.push_back(New<CollectibleTypeData>());
    OrvexNet::SfcSerializer::InitializeObject(*collectibles.back(), *map);
  }
  return collectibles;
}

// The same, for an answer that should hold some.
CollectibleSave::Collectibles ReadSome(const CollectibleMaps& maps) {
  if (maps.empty()) LogWrapper::Log("Could not read CollectibleTypeData from response");
  return Read(maps);
}

void TakeOver(const EmoteDeck& deck) {
  if (!deck.EmoteIdList.empty()) PlayerSave::Instance().Set(deck);
}

CollectibleSave& Save() { return PlayerSave::Instance().CollectibleSave; }

std::vector<std::string> IdsIn(const Parameters& arguments) {
  return arguments.getParam<std::vector<std::string>>(DiscoverCollectible_Dispatcher::COLLECTIBLE_ID);
}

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

void GetCollectiblesList_Dispatcher::Fill(GetCollectiblesList_Request& request) {
  request.CollectibleId = Arguments().getParam<std::string>(DiscoverCollectible_Dispatcher::COLLECTIBLE_ID);
}

void GetCollectiblesList_Dispatcher::CommandCallBack(const Ptr<GetCollectiblesList_Response>& response) {
  if (!response || !response->Ok) return;
  if (HasSucceeded(response)) {
    Save().Init();
    Save().AddCollectibles(Read(response->OwnedCollectibles));
    Save().AddDiscovered(Read(response->DiscoveredCollectibles));
    EmoteDeck::AddOwnedPictures();
  } else {
    LogResult(CommandId, response->Result);
  }
  EventDelegate::FireCollectibleListRetrieved(response);
}

// --- Changes

void DiscoverCollectible_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_DISCOVERED_LIST, DiscoveredCollectibles, Optional{});
  Command_Response_Results::Describe(fields);
}

void DiscoverCollectible_Dispatcher::Fill(DiscoverCollectible_Request& request) {
  request.CollectibleId = IdsIn(Arguments());
}

void DiscoverCollectible_Dispatcher::CommandCallBack(const Ptr<DiscoverCollectible_Response>& response) {
  if (!response) return;
  if (HasSucceeded(response)) {
    Save().AddDiscovered(ReadSome(response->DiscoveredCollectibles));
  } else {
    LogRefusal(response->Result, CommandId, " is already owned");
  }
  EventDelegate::FireReloadEmoteRoster();
  EventDelegate::FireCollectibleDiscoveredEvent(response);
}

void ChangedCollectibles_Response::Describe(Fields& fields) {
  fields(CollectibleParameters::COLLECTIBLE_LIST, Collectibles, Optional{});
  fields("edm", EmoteDeck, Optional{});
  Command_Response_Results::Describe(fields);
}

void UnlockCollectible_Dispatcher::Fill(UnlockCollectible_Request& request) {
  request.CollectibleId = IdsIn(Arguments());
}

void UnlockCollectible_Dispatcher::CommandCallBack(const Ptr<UnlockCollectible_Response>& response) {
  if (!response || !response->Ok) return;
  if (HasSucceeded(response)) {
    Save().AddCollectibles(ReadSome(response->Collectibles));
    TakeOver(response->EmoteDeck);
  } else {
    LogRefusal(response->Result, CommandId, " is already owned");
  }
  EventDelegate::FireReloadEmoteRoster();
  EventDelegate::FireReloadSkinRoster();
  EventDelegate::FireCollectibleUnlockedEvent(response);
}

void RemoveCollectible_Dispatcher::Fill(RemoveCollectible_Request& request) {
  request.CollectibleId = IdsIn(Arguments());
}

void RemoveCollectible_Dispatcher::CommandCallBack(const Ptr<RemoveCollectible_Response>& response) {
  if (!response || !response->Ok) return;
  if (HasSucceeded(response)) {
    Save().RemoveCollectibles(ReadSome(response->Collectibles));
    TakeOver(response->EmoteDeck);
  } else {
    LogRefusal(response->Result, CommandId, " is already not owned");
  }
  EventDelegate::FireReloadEmoteRoster();
  EventDelegate::FireReloadSkinRoster();
}

}  // namespace Zal
