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

void Status::Begin() {
  Level = 1;
  ExperienceToNextLevel = ExperienceFrom(Level);
}

Progress GainExperience(Account& player, int64_t experience) {
  Status& status = player.Get<Status>();
  Progress progress{experience};
  status.Experience += experience;
  while (status.ExperienceToNextLevel > 0 && status.Experience >= status.ExperienceToNextLevel) {
    status.Experience -= status.ExperienceToNextLevel;
    status.ExperienceToNextLevel = ExperienceFrom(++status.Level);
    progress.LevelUpCount++;
  }
  progress.NewExperience = status.Experience;
  return progress;
}

}  // namespace Backend
