// While it lives, records on this thread are those of another data set, and ask about another player: what a
// server stands on that runs in the client's process. Rules are then written once, as functions of records
// and amounts, and both sides call them.
//
//   const OwnData own(assets, player);
//   const int64_t price = creature.GetDnaNeededBetweenLevels(4, 5);
//
// They may lie within each other; the latest counts.
#pragma once
#include "data/framework/forward.h"

namespace Zal {

class AssetsManager;
class DataManager;
class RunningGame;

class OwnData {
 public:
  // The manager is for code that asks it by name.
  OwnData(AssetsManager& assets, RunningGame& game, DataManager* manager = nullptr);
  ~OwnData();
  OwnData(const OwnData&) = delete;
  OwnData& operator=(const OwnData&) = delete;

  AssetsManager& Assets;
  RunningGame& Game;
  DataManager* const Manager;

  // None on threads that share the game's data.
  static OwnData* OfThisThread();

 private:
  OwnData* const _outer;
};

}  // namespace Zal
