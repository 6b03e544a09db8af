// Whether a player can play species before their release: operators switch the dates off for anybody, developers for
// themselves.
#pragma once
#include "backend/framework/account.h"
#include "backend/framework/switches.h"

namespace Backend {

struct ReleaseDates {
  static constexpr const char* KIND = "release dates";
  void Describe(Engine::Fields& fields) { fields("off", AreSwitchedOff); }
  static bool AreOffFor(Account& player) {
    return Switches::For(player.World, player.Id).CreatureReleaseDate ||
           (player.World.IsForDevelopers && player.Get<ReleaseDates>().AreSwitchedOff);
  }

  bool AreSwitchedOff = false;
};

}  // namespace Backend
