// What clients know as the player's status: his level, trophies and counters, and all the small things that
// he has seen or chosen. Features set their own fields of it. Answers carry a copy:
//
//   answer.PlayerStatus = New<Zal::PlayerStatus>(player.Get<Status>());
#pragma once
#include "backend/framework/account.h"
#include "commands/player/player_status.h"

namespace Backend {

struct Status : Zal::PlayerStatus {
  static constexpr const char* KIND = "status";
  void Begin() { SetLevel(1); }
  // With no experience on it yet.
  void SetLevel(int32_t level);
};

// For whoever plays today: each day counts once.
void CountActiveDay(Account& player);

// What experience has brought, by the names of the answers' fields.
struct Progress {
  int64_t Experience = 0;     // "exp"
  int32_t LevelUpCount = 0;   // "lvlup"
  int64_t NewExperience = 0;  // "newexp": what he has on the new level
};
// A deed (backend/framework/deeds.h).
struct LevelReached {
  int32_t Level = 0;
};
// Raises the player's level as often as it is enough for.
Progress GainExperience(Account& player, int64_t experience);

}  // namespace Backend
