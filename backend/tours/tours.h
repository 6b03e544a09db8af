// The player's way through the tour of the week, and what its battles make of it. Whoever fights when it ends can finish his
// battle, and is paid for it.
#pragma once
#include "backend/framework/account.h"
#include "commands/creatures/creature.h"
#include "commands/tours/tour_battle.h"

namespace Backend {

struct Tours {
  static constexpr const char* KIND = "tours";
  void Describe(Engine::Fields& fields) {
    fields("save", Save);
    fields("ending", IsEndTold);
    fields("missed", MissedEnd);
    fields("former", Former, Engine::Optional{});
  }

  Zal::TourSave Save;
  bool IsEndTold = false;
  std::string MissedEnd;  // an earlier tour that ended while he was away
  // Of other tours, the latest last: who has started once with a wrong clock goes on where he was.
  std::vector<Zal::TourSave> Former;
};

// None when there is none. Its battles are numbered.
Engine::Ptr<Zal::TourBattleEvent> RunningTour(World& world);
// The same for one that may have ended during a battle.
Engine::Ptr<Zal::TourBattleEvent> FindTour(World& world, const std::string& id);

// As it is now: a new tour begins a new save, once the player's level opens it.
Zal::TourSave& TourOf(Account& player);
// All battles are to be fought again, by creatures that are well. What has been paid once isn't paid again.
void BeginTour(Account& player, const Zal::TourBattleEvent& tour);
// Those of his creatures that the tour allows.
std::vector<Engine::Ptr<Zal::Creature>> PoolOf(Account& player, const Zal::TourBattleEvent& tour);

// The battle that the player can fight now. Refuses one that isn't open, and a tour that doesn't run.
Engine::Ptr<Zal::TourBattleNodeObject> NextTourNodeOf(Account& player, const std::string& id, int32_t index);

}  // namespace Backend
