#include "backend/player/status.h"

#include "data/framework/assets_manager.h"
#include "data/records/creatures/player_experience.h"

namespace Backend {

namespace {

// What it takes from this level to the next, which the curve says with the next one; 0 on the last level.
int64_t ExperienceFrom(int32_t level) {
  const auto curve = Zal::GetConfiguration<Zal::PlayerExperienceCurveDB>();
  const Zal::LevelEntryData* const next = curve ? curve->GetEntryAtLevel(level + 1) : nullptr;
  return next ? next->ExperienceToNextLevel : 0;
}

}  // namespace

void Status::SetLevel(int32_t level) {
  Level = level;
  Experience = 0;
  ExperienceToNextLevel = ExperienceFrom(Level);
}

Progress GainExperience(Account& player, int64_t experience) {
  Status& status = player.Get<Status>();
  Progress progress{experience};
  int64_t rest = status.Experience + experience;
  while (status.ExperienceToNextLevel > 0 && rest >= status.ExperienceToNextLevel) {
    rest -= status.ExperienceToNextLevel;
    status.SetLevel(status.Level + 1);
    progress.LevelUpCount++;
  }
  status.Experience = rest;
  if (progress.LevelUpCount > 0) player.Did(LevelReached{status.Level});
  progress.NewExperience = status.Experience;
  return progress;
}

}  // namespace Backend
