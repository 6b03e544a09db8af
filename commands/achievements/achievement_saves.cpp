#include "commands/achievements/achievement_saves.h"

#include <algorithm>

namespace Zal {

using Engine::Optional;

namespace {

constexpr const char* STATES[] = {"inv", "inp", "rtc", "cpt"};

}  // namespace

void AchievementV2Progress::Describe(Fields& fields) {
  fields("prg", Progress, Optional{});
  fields("ste", StateCode, Optional{});
  fields("fvt", Favourite, Optional{});
}

AchievementV2Progress::State AchievementV2Progress::GetState() const {
  const auto* const state = std::ranges::find(STATES, StateCode);
  return state == std::end(STATES) ? State::Invalid : static_cast<State>(state - STATES);
}

void AchievementV2Progress::SetState(State state) { StateCode = STATES[static_cast<size_t>(state)]; }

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
