// Advertisements that players watch for something, each at its place in the game (AdPlacementName). How often a day is
// limited, and children see none.
//
//   _watchButton->Owner().SetActive(Advertisements::CanWatch(AdPlacementName::MAIL));
//   if (co_await Advertisements::Watch(AdPlacementName::MAIL)) …  // to its end. Otherwise the player knows that he gets nothing
//
// The server counts them where it gives what they bring (backend/player/advertisements.h). Main thread.
#pragma once
#include <string>

#include "engine/tasks/task.h"

namespace Zal {

struct Advertisements {
  static bool CanWatch(const std::string& placement);
  static Engine::Task<bool> Watch(std::string placement);
  // The backend can do without those who supply them.
  static bool IsSwitchedOff(const std::string& placement);

  // How many he has watched today, and how many he may.
  static int64_t WatchedToday(const std::string& placement);
  static int32_t DailyLimitOf(const std::string& placement);

  // What the server says: how many the player has watched today for this purpose.
  static void Count(const std::string& placement, const std::string& purpose, int64_t watchedToday);

  // Asks for them, after a command whose answer doesn't say.
  static void FetchCounts();

  // A small task of the offerwall, which the server pays.
  static Engine::Task<bool> DoTask();
};

}  // namespace Zal
