/*
 * Raises levels, counts active days and answers other features' questions from the status.
 * SetLevel keeps level, experience and the next threshold consistent, and GainExperience goes
 * through it for each level.
 */
#include "backend/player/status.h"

#include "backend/framework/area.h"
#include "base/values/units_of_time.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/player_experience.h"

namespace Backend {

namespace {

struct ActiveDays {
  static constexpr const char* KIND = "active days";
  void Describe(Engine::Fields& fields) { fields("latest", Latest); }
  int64_t Latest = 0;  // in days since 1970
};

// What it takes from this level to the next, which the curve says with the next one; 0 on the last level.
int64_t ExperienceFrom(int32_t level) {
  const auto curve = Zal::GetConfiguration<Zal::PlayerExperienceCurveDB>();
  const Zal::LevelEntryData* const next = curve ? curve->GetEntryAtLevel(level + 1) : nullptr;
  return next ? next->ExperienceToNextLevel : 0;
}

}  // namespace

void CountActiveDay(Account& player) {
  const int64_t today = player.World.Clock.Time() / Orvex::MS_PER_DAY;
  // Stores today while comparing the day before it, so a second call on the same day changes
  // nothing.
  if (std::exchange(player.Get<ActiveDays>().Latest, today) != today)
    player.Get<Status>().NumberOfActiveDay++;
}

void Status::SetLevel(int32_t level) {
  Level = level;
  Experience = 0;
  ExperienceToNextLevel = ExperienceFrom(Level);
}

// Carries over what is left after each level: with 80 on a level that takes 100, and 200 for the
// next, a gain of 250 makes 330, then 230, then 30, two levels higher.
Progress GainExperience(Account& player, int64_t experience) {
  Status& status = player.Get<Status>();
  Progress progress{experience};
  int64_t rest = status.Experience + experience;
  // A threshold of 0 marks the last level. Without that check the loop would never end there;
  // experience just adds up instead.
  while (status.ExperienceToNextLevel > 0 && rest >= status.ExperienceToNextLevel) {
    rest -= status.ExperienceToNextLevel;
    status.SetLevel(status.Level + 1);
    progress.LevelUpCount++;
  }
  status.Experience = rest;
  // Told once with the final level, even if several were gained, and only after the status is
  // complete.
  if (progress.LevelUpCount > 0) player.Did(LevelReached{status.Level});
  progress.NewExperience = status.Experience;
  return progress;
}

const Area STATUS_ANSWERS([](Answers& answers) {
  answers.PlayerLevel = [](Account& player) { return player.Get<Status>().Level; };
  answers.UnlockedRewardArena = [](Account& player) { return player.Get<Status>().UnlockedRewardArena; };
  answers.SpecialOfferPurchases = [](Account& player, const std::string& trackingId) {
    return player.Get<Status>().GetPurchasesForSpecialOffer(trackingId);
  };
});

}  // namespace Backend
