#include "ui/shell/navigation_persistent_datas.h"

#include "core/logging/log_wrapper.h"
#include "session/player/player_save.h"

namespace Zal {

bool Navigation_Persistent_Datas::LastVisitNewsTabChanged() const {
  return LatestNews > PlayerSave::Instance().PlayerStatus->LastSeenNewsTab;
}

void Navigation_Persistent_Datas::SetEndOfCombatState(GameMode mode) {
  switch (mode) {
    case GameMode::Pvp_Legacy:
    case GameMode::Battle_Tuto:
    case GameMode::Tournament:
    case GameMode::Seasonal:
    case GameMode::Campaign:
    case GameMode::Tour:
    case GameMode::TourRaid:
    case GameMode::Brawl:
      EndOfCombatState = EndOfCombatState::BattleMenu;
      break;
    case GameMode::PvEChallenge:
    case GameMode::Raid:
      EndOfCombatState = EndOfCombatState::Radar;
      break;
    case GameMode::FriendlyChallenge:
      EndOfCombatState = EndOfCombatState::Social;
      break;
    default:
      LogWrapper::LogError("New game mode with no end of combat state. What tab should we come back to?");
  }
}

}  // namespace Zal
