// All achievements as the player sees them: first what he can collect, then the older chains, each with the step at which he
// is, then the others.
#pragma once
#include "commands/achievements/achievement_saves.h"
#include "data/records/achievements/achievement_v2_data.h"

namespace Zal {

struct AchievementEntry {
  // In the order of the list.
  enum class Status { ReadyToCollect, NewlyUnlocked, InProgress, Locked, LockedHidden, Completed };

  std::string Guid;     // of the achievement, or of the step
  bool IsStep = false;  // of an older chain
  Status State = Status::Locked;
  std::string Title, Description;
  int64_t Amount = 0, Target = 1;
  Ptr<RewardData> Reward;
  std::optional<AssetIdentifier> KindIcon;  // of those that are special
  AchievementV2SectionType Section = AchievementV2SectionType::Other;
  int32_t SuggestedProgression = 0, SortingOrder = 0;

  double Progress() const { return double(Amount) / double(Target); }
};

// Children see nothing of the social ones.
bool IsForPlayer(const AchievementV2Data& achievement);

// Its title and description, also where the list doesn't show it yet, as for a badge that it brings. None for a secret that
// the player hasn't begun.
using AchievementTexts = std::pair<std::string, std::string>;
std::optional<AchievementTexts> TextsOf(const std::string& guid, const AchievementV2Data& achievement);

struct AchievementList {
  // As he has come so far.
  static AchievementList Make();

  std::vector<AchievementEntry> Entries;
  int32_t Completed = 0, Total = 0;  // also of what is still hidden, but not of secrets
};

}  // namespace Zal
