// An isle of the running event, as far as the player is on it: its tickets, its places, and the creatures that he can bring.
// Computed anew each time; main thread only.
//
//   const Isle isle = IsleOfTrialManager::Instance().Current();
//   if (isle.IsThere()) …
#pragma once
#include "commands/creatures/creature.h"
#include "commands/isles/isle_save.h"
#include "data/records/events/feature_events.h"
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_data.h"
#include "data/records/map/isle_node_data.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

class Isle {
 public:
  using Creatures = std::vector<Ptr<Creature>>;

  // The easier one, or the other. Not there while none runs, or his level hasn't opened it.
  static Isle Find(bool isHard);
  // Those that are there, the easier one first.
  static std::vector<Isle> FindAll();

  bool IsThere() const { return bool(_data); }
  const IsleData& Data() const { return *_data; }
  const std::string& Guid() const { return _progress.IsleGuid; }
  const std::string& EventId() const { return _progress.IOTEventId; }
  const IsleProgression& Progress() const { return _progress; }
  // In milliseconds since 1970.
  int64_t EndTime() const { return _event->Actual.UtcEndAt.ToUnixMilliseconds(); }

  NodeStatus StatusOf(const std::string& node) const;
  // Pools don't count: they wait until somebody needs them.
  bool IsPassed() const;
  // One that he hasn't won yet.
  bool HasBattleFor(const Creature& creature) const;
  // Of those that the place requires, the first one that isn't passed; none when it is open.
  Ptr<IsleNodeData> WhatKeepsClosed(const IsleNodeData& node) const;

  // --- Tickets
  int64_t CountTickets() const;
  // Today.
  int32_t CountPurchasesLeft() const;
  // How long he has to wait for the next one, in milliseconds.
  int64_t TimeToNextPurchase() const;

  // --- Creatures, as copies with what they have left of their health
  Creatures GetCreatures(const IsleBattleData& battle) const;
  Creatures GetUndiscoveredCreatures(const IsleBattleData& battle) const;
  // Who may fight at some place of the isle.
  Creatures GetCreatures() const { return GetCreatures(AllAllowed()); }
  Creatures GetUndiscoveredCreatures() const { return GetUndiscoveredCreatures(AllAllowed()); }
  // Of all that he has.
  Creatures GetFallen() const;
  // None for one that can't be brought back.
  Ptr<IResourceCost> GetRestoreCost(const Creature& creature) const;
  static int32_t GetNumberOfRestoresRemaining(const Creature& creature);

 private:
  using Species = std::vector<std::string>;

  Species AllAllowed() const;
  Creatures GetCreatures(const Species& allowed) const;
  static Creatures GetUndiscoveredCreatures(const Species& allowed);
  Ptr<Creature> WithWounds(const Creature& creature) const;

  Ptr<IsleOfTrialsEvent> _event;
  Ptr<IsleData> _data;
  IsleProgression _progress;
};

}  // namespace Zal
