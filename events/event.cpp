#include "events/event.h"

#include "engine/scene/world.h"
#include "events/battle_tutorial_events.h"
#include "events/execute_command_async.h"
#include "events/player_events.h"
#include "events/shell_events.h"

namespace Zal::EventDelegate {

constinit Engine::EventGroup AllEvents;

void Reset() {
  AllEvents.Clear();
  SetPlayerExperience(nullptr);
  ExecuteCommandAsync = nullptr;
  IsBattleTutorial = nullptr;
  RequestedShopCategory = {};
}

namespace {

// Every event refers to this file, so a program that has any of them has this as well.
const bool RESETS_WITH_WORLD = (Engine::World::AtEnd(&Reset), true);

}  // namespace

}  // namespace Zal::EventDelegate
