// What the player has, and how far he is, as the maker's analytics attach it to their events. Main thread.
#pragma once
#include <map>

#include "analytics/hub/properties.h"
#include "analytics/hub/tracked_resources.h"
#include "data/records/forward.h"
#include "engine/scene/world.h"
#include "sdk/analytics/records/player_context.h"

namespace Zal {

// What the present answer of the server changes, by the resources' names: the game takes it over only when it has been told.
struct ChangesOfAnswer {
  static ChangesOfAnswer& Present();
  int32_t Of(const std::string& resource) const {
    const auto change = All.find(resource);
    return change == All.end() ? 0 : change->second;
  }
  std::map<std::string, int32_t> All;
};

// See IS_AHEAD_OF_GAME.
bool IsAheadOfGame(const Properties& change);

Kestova::Analytics::Resource ToReported(const TrackedResource& resource);
// With the scent's duration and id.
Kestova::Analytics::Resource ToReportedScent(const ResourceTypeData& scent);
Kestova::Analytics::Resource ToReportedCollectible(const CollectibleTypeData& collectible);
int32_t HeldAmount(int32_t type);

// Resources as analysts know them: coins, boosts, scents, and whatever he has collected.
Kestova::Analytics::GameBalances GetGameBalances();

// With the facts that others define (DefinePlayerFact in analytics/reports/reports.h).
Kestova::Analytics::PlayerState GetPlayerState();
// Those that are known here: his names, and what the server said when he logged in.
void DefineOwnFacts(Engine::World& world);

}  // namespace Zal
