#include "session/player/experience.h"

#include "events/player_events.h"
#include "session/player/player_save.h"

namespace Zal {

void TakeOverExperience(const ExperienceGained& answer) {
  if (answer.Experience > 0) EventDelegate::OnExperienceReceived(answer.Experience);
  if (answer.LevelUpCount > 0) {
    EventDelegate::OnLevelUpOccurred(answer.LevelUpCount, answer.NewExperience);
  }
  if (answer.PlayerStatus) PlayerSave::Instance().PlayerStatus = answer.PlayerStatus;
}

}  // namespace Zal
