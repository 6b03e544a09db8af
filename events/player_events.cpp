/*
 * Writes gained experience and levels into the player's status and then raises the events about
 * them, so that handlers find the new numbers there. The status is lent through
 * SetPlayerExperience. While there is none, nothing is written, but ExperienceReceived and
 * LevelUpOccurred are raised all the same.
 */
#include "events/player_events.h"

#include "base/values/numbers.h"

namespace Zal::EventDelegate {

namespace {

// Borrowed, never deleted here. Both updates below use it unchecked, so their callers test it
// first.
PlayerExperience* Player = nullptr;

void UpdatePlayerExperience(int64_t experiencePointsToAdd) {
  Player->Experience() = Orvex::AddWrapping(Player->Experience(), experiencePointsToAdd);
  OnExperienceUpdated();
}

// The experience is replaced, not added to, and ExperienceUpdated isn't raised for it.
void UpdatePlayerLevelAndExperience(int32_t levelUpCount, int64_t newExperience) {
  Player->Experience() = newExperience;
  Player->Level() = Orvex::AddWrapping(Player->Level(), levelUpCount);
  // Asks for the level after the new one, so the level has to be written first: from level 4 with
  // a count of 2 it becomes 6, and the curve is asked about 7.
  Player->ExperienceToNextLevel() = Player->ExperienceOnCurve(Orvex::AddWrapping(Player->Level(), 1));
  // A count of 0 or less is still written above, but isn't announced as a change of level.
  if (levelUpCount >= 1) FirePlayerLevelChangedEvent();
}

}  // namespace

void SetPlayerExperience(PlayerExperience* experience) { Player = experience; }

void OnExperienceReceived(int64_t points) {
  if (Player) UpdatePlayerExperience(points);
  ExperienceReceived.Raise(points);
}

void OnLevelUpOccurred(int32_t levelUpCount, int64_t newExperience) {
  if (Player) UpdatePlayerLevelAndExperience(levelUpCount, newExperience);
  LevelUpOccurred.Raise(levelUpCount, newExperience);
}

}  // namespace Zal::EventDelegate
