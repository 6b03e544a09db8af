// What an answer says of the experience that its command brought.
#pragma once
#include "commands/player/player_status.h"

namespace Zal {

struct ExperienceGained {
  void Describe(Engine::Fields& fields);

  int64_t Experience = 0;
  int32_t LevelUpCount = 0;
  int64_t NewExperience = 0;  // what the player has on the new level
  // The player's whole status after all this.
  Engine::Ptr<Zal::PlayerStatus> PlayerStatus;
};

}  // namespace Zal
