#include "core/setup/setup.h"

#include "commands/creatures/bookmarks.h"
#include "commands/creatures/decks.h"
#include "commands/creatures/resource_transformation.h"
#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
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
  if (!answer.Resources.empty()) ResourceManager::Instance().SetCurrencies(answer.Resources);
  EventDelegate::OnResourceTransformationDone();
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace

const Setup PLAYER_SAVE([](Engine::World& world) {
  DefineCommand<GetDeckList_Request>(world, &TakeOver);
  DefineCommand<UpdateDeckList_Request>(world, &LogInvalidDecks);
  DefineCommand<SetCreatureBookmark_Request>(world, &TakeOver);
  DefineCommand<ResourceTransformation_Request>(world, &TakeOver);
  FetchAtStartUp<GetDeckList_Request>(world);
});

}  // namespace Zal
