#include "core/setup/setup.h"

#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/creatures/bookmarks.h"
#include "commands/creatures/decks.h"
#include "commands/creatures/resource_transformation.h"
#include "commands/framework/define_command.h"
#include "commands/news/news_commands.h"
#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

void TakeOver(const GetDeckList_Response& answer) {
  for (const Ptr<CreatureDeck>& deck : answer.Decks) PlayerSave::Instance().AddCreatureDeck(deck);
}

void LogInvalidDecks(const Ptr<UpdateDeckList_Response>& answer) {
  if (!answer) return;
  for (const auto& [deck, code] : answer->InvalidDecks)
    LogWrapper::LogError("Update Deck: " + deck + " Failed error: " + code.ToText());
}

void TakeOver(const SetCreatureBookmark_Response& answer) {
  PlayerSave::Instance().SyncCreatureBookmarkWithServer(answer.CreatureBookmarkResults);
}

void TakeOver(const ResourceTransformation_Response& answer) {
  PlayerSave::Instance().TryToDiscoverCreatures(answer.Creatures, false);
  ResourceManager::Instance().TakeOverPayment(answer.Resources);
  EventDelegate::FireReloadRosterEvent();
}

void TakeOver(const Ptr<GetPlayerStatus_Response>& response) {
  if (!response || !response->Ok || !response->PlayerStatus) {
    return EventDelegate::FirePlayerStatusRetrieved(response);
  }
  PlayerSave& save = PlayerSave::Instance();
  const int32_t highestTrophies = save.PlayerStatus->HighestTrophies;
  save.PlayerStatus = response->PlayerStatus;
  EventDelegate::FirePlayerStatusRetrieved(response);
  EventDelegate::FirePlayerLevelChangedEvent();
  const auto& isCollecting = GetPlayerStatus_Request::IsCollectingRewards;
  if (!isCollecting || !isCollecting()) EventDelegate::FirePlayerTrophiesChangedEvent();
  EventDelegate::FirePlayerHighestTrophiesChangedEvent(highestTrophies, save.PlayerStatus->HighestTrophies);
}

void TakeOver(const Ptr<GetResources_Response>& response) {
  if (HasSucceeded(response)) {
    ResourceManager::Instance().ClearRessources();
    ResourceManager::Instance().SetCurrencies(response->Resources);
  }
  EventDelegate::FireResourcesRetrieved();
}

void TakeOver(const AddReadEvent_Response& answer) {
  if (!answer.EventIds.empty()) PlayerSave::Instance().PlayerStatus->ReadEventList = answer.EventIds;
}

void TakeOver(const UpdateSeenNewsTimestamp_Response& answer) {
  if (answer.PlayerStatus)
    PlayerSave::Instance().PlayerStatus->LastSeenNewsTab = answer.PlayerStatus->LastSeenNewsTab;
}

}  // namespace

const Setup PLAYER_SAVE([](Engine::World& world) {
  DefineCommand<AddReadEvent_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<UpdateSeenNewsTimestamp_Request>(world, &TakeOver);
  DefineCommand<GetPlayerStatus_Request>(world, &TakeOver);
  DefineCommand<GetResources_Request>(world, &TakeOver);
  FetchAtStartUp<GetPlayerStatus_Request>(world);
  DefineCommand<GetDeckList_Request>(world, &TakeOver);
  RaiseWithAnswers<GetDeckList_Request>(world, &EventDelegate::FireDeckListRetrieved);
  DefineCommand<UpdateDeckList_Request>(world, &LogInvalidDecks, {.Refused = Refusal::Unasked});
  RaiseWithAnswers<UpdateDeckList_Request>(world, &EventDelegate::FireUpdateDeckListDone);
  DefineCommand<SetCreatureBookmark_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  RaiseWithAnswers<SetCreatureBookmark_Request>(world, &EventDelegate::FireCreatureBookMarkUpdated);
  DefineCommand<ResourceTransformation_Request>(world, &TakeOver);
  FetchAtStartUp<GetDeckList_Request>(world);
});

}  // namespace Zal
