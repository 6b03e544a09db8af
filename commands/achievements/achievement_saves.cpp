#include "commands/achievements/achievement_saves.h"

namespace Zal {

using Engine::Optional;

void AchievementV2Progress::Describe(Fields& fields) {
  fields("prg", Progress, Optional{});
  fields("ste", StateCode, Optional{});
  fields("fvt", Favourite, Optional{});
}

void AchievementProgress::Describe(Fields& fields) {
  fields("cp", CurrentProgress, Optional{});
  fields("ic", IsCollected, Optional{});
  fields("ak", Key, Optional{});
}

const AchievementV2Progress* AchievementV2Save::Find(const std::string& guid) const {
  const auto found = AchievementProgressMap.find(guid);
  return found == AchievementProgressMap.end() ? nullptr : &found->second;
}

AchievementProgress AchievementProgressSave::Of(const std::string& stepGuid) const {
  const auto found = Steps.find(stepGuid);
  return found == Steps.end() ? AchievementProgress() : found->second;
}

}  // namespace Zal
