// Whether a player, who is a developer, can play species before their release.
#pragma once
#include "backend/framework/account.h"

namespace Backend {

struct ReleaseDates {
  static constexpr const char* KIND = "release dates";
  void Describe(Engine::Fields& fields) { fields("off", AreSwitchedOff); }
  static bool AreOffFor(Account& player) {
    return player.World.IsForDevelopers && player.Get<ReleaseDates>().AreSwitchedOff;
  }

  bool AreSwitchedOff = false;
};

}  // namespace Backend
