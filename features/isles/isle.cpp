#include "features/isles/isle.h"

#include <algorithm>

#include "creatures/stats/restores.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/time_util.h"

namespace Zal {

using Engine::New;

namespace {

RestoreCosts Costs() {
  const auto config = GetConfiguration<IsleConfig>();
  return config ? config->RestoreCost : RestoreCosts();
}

// Each species that may fight there, once.
void AddAllowed(const IsleBattleData& battle, std::vector<std::string>& allowed) {
  for (const auto& link : battle.PlayerAllowedCreature) {
    const auto list = link.GetNoWarning();
    for (const auto& species : list ? list->CreatureList : decltype(list->CreatureList)())
      if (!Engine::Contains(allowed, species.Guid)) allowed.push_back(species.Guid);
  }
}

std::vector<std::string> AllowedIn(const IsleBattleData& battle) {
  std::vector<std::string> allowed;
  AddAllowed(battle, allowed);
  return allowed;
}

}  // namespace

Isle Isle::Find(bool isHard) {
  Isle isle;
  isle._event = LiveEvents<IsleOfTrialsEvent>::Current();
  if (!isle._event) return isle;
  for (const auto& link : isle._event->IslesData) {
    const auto data = link.GetNoWarning();
    if (!data || data->IsHardMode != isHard) continue;
    const IOTSave& save = PlayerSave::Instance().Get<IOTSave>();
    const IsleProgression* const progress = save.GetIsleProgression(isle._event->TrackingId, link.Guid);
    if (!progress) continue;
    isle._data = data;
    isle._progress = *progress;
    break;
  }
  return isle;
}

std::vector<Isle> Isle::FindAll() {
  std::vector<Isle> isles;
  for (const bool isHard : {false, true})
    if (const Isle isle = Find(isHard); isle.IsThere()) isles.push_back(isle);
  return isles;
}

NodeStatus Isle::StatusOf(const std::string& node) const {
  const IOTNodeProgression* const known = _progress.GetNodeProgression(node);
  return known ? known->Status : NodeStatus::Locked;
}

bool Isle::IsPassed() const {
  return std::ranges::all_of(_progress.NodeProgressionList, [](const IOTNodeProgression& node) {
    return node.Status == NodeStatus::Complete ||
           DataLink<IsleNodeData>(node.IOTNodeGuid).GetNoWarning().As<ReviveIsleNodeData>();
  });
}

bool Isle::HasBattleFor(const Creature& creature) const {
  return std::ranges::any_of(_progress.NodeProgressionList, [&creature](const IOTNodeProgression& node) {
    const auto fight = DataLink<IsleNodeData>(node.IOTNodeGuid).GetNoWarning().As<FightIsleNodeData>();
    const auto battle = fight ? fight->BattleData.GetNoWarning() : nullptr;
    return node.Status != NodeStatus::Complete && battle &&
           Engine::Contains(AllowedIn(*battle), creature.CreatureDataId);
  });
}

Ptr<IsleNodeData> Isle::WhatKeepsClosed(const IsleNodeData& node) const {
  for (const auto& required : node.RequiredNodes)
    if (StatusOf(required.Guid) != NodeStatus::Complete) return required.GetNoWarning();
  return nullptr;
}

// --- Tickets

int32_t Isle::CountPurchasesLeft() const {
  return std::max(_data->UpsellLimit - _progress.TicketUpsellUsed, 0);
}

int64_t Isle::TimeToNextPurchase() const {
  return std::max<int64_t>(_progress.NextTicketUpsellTimestamp - TimeUtil::GetCurrentTime(), 0);
}

int64_t Isle::CountTickets() const {
  const auto ticket = _data->IsleTicketResource.GetNoWarning();
  const int64_t bought = ticket ? ResourceManager::Instance().GetCurrencyAmount(ticket->TypeId) : 0;
  return std::max(_data->TicketCount - _progress.FreeTicketUsage, 0) + bought;
}

// --- Creatures

Ptr<Creature> Isle::WithWounds(const Creature& creature) const {
  const auto copy = New<Creature>(creature);
  copy->CreatureHpState = _progress.GetCreatureHpState(creature.CreatureDataId);
  return copy;
}

Isle::Species Isle::AllAllowed() const {
  Species allowed;
  for (const IOTNodeProgression& node : _progress.NodeProgressionList) {
    const auto fight = DataLink<IsleNodeData>(node.IOTNodeGuid).GetNoWarning().As<FightIsleNodeData>();
    if (const auto battle = fight ? fight->BattleData.GetNoWarning() : nullptr) AddAllowed(*battle, allowed);
  }
  return allowed;
}

Isle::Creatures Isle::GetCreatures(const Species& allowed) const {
  Creatures creatures;
  for (const std::string& species : allowed) {
    if (const auto known = PlayerSave::Instance().GetCreature(species))
      creatures.push_back(WithWounds(*known));
  }
  return creatures;
}

Isle::Creatures Isle::GetUndiscoveredCreatures(const Species& allowed) {
  Creatures unknown;
  for (const std::string& species : allowed) {
    if (PlayerSave::Instance().GetCreature(species)) continue;
    const auto creature = New<Creature>();
    creature->CreatureDataId = species;
    creature->Initialize();
    if (creature->Data) unknown.push_back(creature);
  }
  return unknown;
}

Isle::Creatures Isle::GetCreatures(const IsleBattleData& battle) const {
  return GetCreatures(AllowedIn(battle));
}
Isle::Creatures Isle::GetUndiscoveredCreatures(const IsleBattleData& battle) const {
  return GetUndiscoveredCreatures(AllowedIn(battle));
}

Isle::Creatures Isle::GetFallen() const {
  Creatures fallen;
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
    if (_progress.GetCreatureHpState(creature->CreatureDataId)->IsDead)
      fallen.push_back(WithWounds(*creature));
  }
  return fallen;
}

Ptr<IResourceCost> Isle::GetRestoreCost(const Creature& creature) const {
  const auto rarity = creature.Data ? creature.Data->Rarity() : nullptr;
  return rarity ? NextRestoreCost(Costs(), *creature.CreatureHpState, *rarity) : nullptr;
}

int32_t Isle::GetNumberOfRestoresRemaining(const Creature& creature) {
  return MostRestores(Costs(), *creature.Data->Rarity()) - creature.CreatureHpState->NumberOfRestoresUsed;
}

}  // namespace Zal
