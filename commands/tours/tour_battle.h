// The battles of a tour, as its event and the player's save make them. Client and server go by the same.
#pragma once
#include "commands/tours/tour_save.h"
#include "data/records/events/tour_events.h"

namespace Zal {

struct TourBattles {
  static constexpr int32_t MAX_SIZE = 4;  // of both teams

  // With all opponents, as wounded as they are; also those who have fallen already.
  static Ptr<PVEBattleData> Make(const TourBattleNodeObject& node, const TourSave& save);
  // The battle that is fought now: the fallen count as beaten, and stay away.
  static Ptr<PVEBattleData> MakeNext(const TourBattleNodeObject& node, const TourSave& save);
  // Under which each opponent's wounds are kept: his species, and a number for those who aren't the first of theirs.
  static std::vector<std::string> NamesOfOpponents(const TourBattleNodeObject& node);
  static bool IsBoss(const TourBattleNodeObject& node) {
    return node.BattleData && node.BattleData->IsSinglePlayerRaidBoss;
  }
  // None for one that the tour doesn't have.
  static Ptr<TourBattleNodeObject> NodeOf(const TourBattleEvent& tour, int32_t index);
};

}  // namespace Zal
