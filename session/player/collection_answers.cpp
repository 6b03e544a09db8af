#include "commands/framework/define_command.h"
#include "commands/roster/creature_lists.h"
#include "core/setup/setup.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

// Leaves out species that the game no longer has, or not yet.
bool Discover(const Ptr<Creature>& creature, bool isNew) {
  creature->Initialize();
  if (!creature->Data || !creature->Data->IsPlayable()) return false;
  PlayerSave::Instance().TryToDiscoverCreature(creature, isNew);
  return true;
}

void TakeOver(const GetCreatureList_Response& answer) {
  PlayerSave::Instance().AddCreatures(answer.Creatures);
}

void TakeOver(const GetDiscovered_Response& answer) {
  if (answer.DiscoverList.empty()) return;
  PlayerSave::Instance().ResetDiscovered();
  for (const Ptr<Creature>& creature : answer.DiscoverList) Discover(creature, false);
}

void TakeOver(const UpdateCreatureDiscoveredList_Response& told) {
  if (told.DiscoveredCreature && Discover(told.DiscoveredCreature, true))
    EventDelegate::FireReloadRosterEvent();
}

}  // namespace

const Setup COLLECTION([](Engine::World& world) {
  DefineCommand<GetCreatureList_Request>(world, &TakeOver);
  RaiseWithAnswers<GetCreatureList_Request>(world, &EventDelegate::FireCreatureListRetrieved);
  DefineCommand<GetCreatureDataList_Request>(world);
  DefineCommand<GetDiscovered_Request>(world, &TakeOver);
  RaiseWithAnswers<GetDiscovered_Request>(world, &EventDelegate::FireDiscoveredRetrieved);
  FetchAtStartUp<GetCreatureList_Request>(world);
  FetchAtStartUp<GetDiscovered_Request>(world);
  DefinePush<UpdateCreatureDiscoveredList_Response>(world, &TakeOver);
});

}  // namespace Zal
