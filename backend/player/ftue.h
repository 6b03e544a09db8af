// How far a player is in the first-time tutorial, and what it gives him. That holds only for what his own tutorial names,
// and once for each of its steps, however often he plays it.
#pragma once
#include "backend/framework/account.h"
#include "backend/player/claimed.h"
#include "commands/tutorials/ftue_progress.h"
#include "data/records/features/unlockable_data.h"

namespace Backend {

struct Ftue : Zal::FtueProgress {
  static constexpr const char* KIND = "ftue";
  void Describe(Engine::Fields& fields);
  // Whoever doesn't begin with it (Restart) has completed it.
  void Begin();
  // From its first step on, of the tutorial that there is now. A live event can give new players another one.
  void Restart(World& world);

  Claimed Paid;                   // by the steps that gave it
  bool IsAssignmentTold = false;  // to analytics
};

// What is caught in it, at the place where the player stands.
struct TutorialCatch {
  static constexpr const char* PLACE = "FTUE";
  static bool IsOffered(Account& player, const std::string& species);
  // Answers false when there is none for him, or not any more.
  static bool Take(Account& player, const std::string& species);
};
bool TakeTutorialCreature(Account& player, const std::string& species);
bool TakeTutorialGift(Account& player, const std::string& reward);
// Whatever his level is.
bool DoesTutorialOpen(Account& player, Zal::Unlockable feature);

}  // namespace Backend
