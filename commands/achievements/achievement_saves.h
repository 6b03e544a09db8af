// How far the player is with his achievements.
//
//   PlayerSave::Instance().Get<AchievementV2Save>().Find(guid)
//
// The older ones are chains of steps, each of which has a record.
#pragma once
#include <map>

#include "data/records/features/mission_progress.h"
#include "data/records/features/requirement_data.h"

namespace Zal {

class AchievementV2Progress : public MissionProgress {
 public:
  using AchievementV2RewardState = RewardState;

  void Describe(Fields& fields);

  bool Favourite = false;
};

class AchievementProgress : public Engine::Object {
 public:
  void Describe(Fields& fields);

  int32_t CurrentProgress = 0;
  bool IsCollected = false;
  std::string Key;
};

using AchievementsByGuid = std::map<std::string, AchievementV2Progress>;
using AchievementStepsByGuid = std::map<std::string, AchievementProgress>;

struct AchievementV2Save {
  // None for one that the player doesn't have yet.
  const AchievementV2Progress* Find(const std::string& guid) const;
  AchievementsByGuid AchievementProgressMap;
};
struct AchievementProgressSave {
  AchievementProgress Of(const std::string& stepGuid) const;
  AchievementStepsByGuid Steps;
};

}  // namespace Zal
