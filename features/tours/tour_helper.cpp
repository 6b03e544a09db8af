#include "features/tours/tour_helper.h"

#include <algorithm>

#include "commands/session/kill_switch.h"
#include "commands/tours/tour_rules.h"
#include "core/util/localize.h"
#include "creatures/stats/restores.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/tour_config.h"
#include "features/live_events/live_events.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

using Way = TourBattleEvent::ReplayReviveSetting;

namespace {

const TourSave& Save() { return PlayerSave::Instance().Get<TourSave>(); }

std::vector<std::string> Pool() {
  const auto tour = TourHelper::GetTourBattleEvent();
  return tour && tour->PlayerCreaturePool ? tour->PlayerCreaturePool->GetGuidList()
                                          : std::vector<std::string>();
}

bool IsResting(const Creature& creature) {
  return RunningGame::Current().IsInSanctuary(creature.CreatureDataId);
}

Ptr<Creature> WithWounds(const Creature& creature) {
  const auto copy = Engine::New<Creature>(creature);
  copy->CreatureHpState = Save().GetCreatureHpState(creature.CreatureDataId);
  return copy;
}

bool IsWay(Way way) {
  const auto tour = TourHelper::GetTourBattleEvent();
  return tour && tour->ReplayRevive == way;
}

const RestoreCosts& Costs() {
  static const RestoreCosts NONE;
  const auto config = GetConfiguration<TourConfig>();
  return config ? config->RestoreCost : NONE;
}

}  // namespace

// --- What runs

Ptr<TourEvent> TourHelper::GetTourEvent() { return LiveEvents<TourEvent>::Current(); }

Ptr<TourBattleEvent> TourHelper::GetTourBattleEvent() {
  const auto tour = LiveEvents<TourBattleEvent>::Current();
  if (tour) tour->Initialize();
  return tour;
}

bool TourHelper::IsTourUnlocked() { return UnlockManager::Instance().IsUnlocked(Unlockable::Tour); }

bool TourHelper::IsTourActive() {
  return GetTourEvent() && GetTourBattleEvent() && !RunningGame::Current().IsSwitchedOff("tour_tab");
}

int64_t TourHelper::GetTourEndTime() {
  const auto season = GetTourEvent();
  const auto tour = GetTourBattleEvent();
  if (!season || !tour) return 0;
  return std::min(season->Actual.UtcEndAt.ToUnixMilliseconds(), tour->Actual.UtcEndAt.ToUnixMilliseconds());
}

int64_t TourHelper::GetTourUpcomingTime() {
  const auto next = LiveEvents<TourBattleEvent>::Next();
  return next ? next->Actual.UtcBeginAt.ToUnixMilliseconds() : 0;
}

bool TourHelper::HasEnoughTimeRemaining() {
  const auto tour = GetTourBattleEvent();
  return tour && TourRules::IsLongEnough(*tour, GetTourEvent().Get());
}

void TourHelper::ShowBanner(PreviewImageLoader& picture) {
  const auto season = GetTourEvent();
  const std::string path = season ? season->BannerImageCdnPath : "";
  if (path.empty()) {
    picture.ShowStandIn("tour");
  } else {
    picture.LoadFromCdn(path);
  }
}

// --- The player's creatures

TourHelper::Creatures TourHelper::GetOwnedCreatures() {
  Creatures creatures;
  for (const std::string& species : Pool()) {
    if (const auto owned = PlayerSave::Instance().GetOwnedCreature(species))
      creatures.push_back(WithWounds(*owned));
  }
  return creatures;
}

TourHelper::Creatures TourHelper::GetEligibleCreatures() {
  Creatures creatures;
  for (const std::string& species : Pool()) {
    if (const auto known = PlayerSave::Instance().GetCreature(species))
      creatures.push_back(WithWounds(*known));
  }
  return creatures;
}

TourHelper::Creatures TourHelper::GetUndiscoveredCreatures() {
  Creatures unknown;
  for (const std::string& species : Pool()) {
    if (PlayerSave::Instance().GetCreature(species)) continue;
    const auto creature = Engine::New<Creature>();
    creature->CreatureDataId = species;
    creature->Initialize();
    if (creature->Data) unknown.push_back(creature);
  }
  return unknown;
}

bool TourHelper::IsAvailable(const Creature& creature) {
  return !creature.CreatureHpState->IsDead && !IsResting(creature);
}

int32_t TourHelper::CountAvailable() {
  const Creatures owned = GetOwnedCreatures();
  return static_cast<int32_t>(
      std::ranges::count_if(owned, [](const auto& creature) { return IsAvailable(*creature); }));
}

bool TourHelper::HasEnoughCreaturesForReplay() {
  return std::ssize(GetOwnedCreatures()) >= TourRules::CREATURES_FOR_REPLAY;
}

int32_t TourHelper::CountResting() {
  const Creatures owned = GetOwnedCreatures();
  return static_cast<int32_t>(
      std::ranges::count_if(owned, [](const auto& creature) { return IsResting(*creature); }));
}

// --- The fallen

bool TourHelper::IsReviveEnabled() { return IsWay(Way::Revive); }

bool TourHelper::IsReplayEnabled() {
  return IsWay(Way::Replay) && !RunningGame::Current().IsSwitchedOff("tour_replay");
}

Ptr<IResourceCost> TourHelper::GetRestoreCost(const Creature& creature) {
  const auto rarity = creature.Data ? creature.Data->Rarity() : nullptr;
  return rarity && IsReviveEnabled() ? NextRestoreCost(Costs(), *creature.CreatureHpState, *rarity) : nullptr;
}

int32_t TourHelper::GetNumberOfRestoresRemaining(const Creature& creature) {
  return MostRestores(Costs(), *creature.Data->Rarity()) - creature.CreatureHpState->NumberOfRestoresUsed;
}

bool TourHelper::HasRevivableCreature() {
  const Creatures owned = GetOwnedCreatures();
  return std::ranges::any_of(
      owned, [](const auto& creature) { return !IsResting(*creature) && GetRestoreCost(*creature); });
}

// --- Its battles

bool TourHelper::IsTourTrackCompleted() {
  const auto tour = GetTourBattleEvent();
  return tour && Save().EventId == tour->TrackingId &&
         Save().GetCompletedNodeCount() >= std::ssize(tour->BattleNodeList);
}

std::string TourHelper::GenerateMissionHeader(int32_t nodeIndex) {
  const auto tour = GetTourBattleEvent();
  if (!tour || tour->TitleLoc.empty()) return "";
  return std::to_string(nodeIndex + 1) + ". " + Localize(tour->TitleLoc);
}

}  // namespace Zal
