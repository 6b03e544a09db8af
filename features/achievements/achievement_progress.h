// What the server says of achievements takes the place of what the player had; badges and screens follow it.
#pragma once
#include "commands/achievements/achievement_saves.h"

namespace Zal {

// All that he has, when the game fetches them.
void TakeOverAchievements(const AchievementsByGuid& all);
// What has changed: he is told what he has reached with it.
void UpdateAchievements(const AchievementsByGuid& changed);
// Of the older chains.
void UpdateAchievements(const AchievementStepsByGuid& changed);

}  // namespace Zal
