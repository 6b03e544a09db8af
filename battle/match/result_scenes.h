// The scene that shows the result of a battle, by its mode. ui/results has what is in them.
#pragma once
#include "data/manager/game_mode.h"

namespace Zal {

struct ResultScenes {
  // In the names of all of them.
  static constexpr const char* DEFAULT = "Battle_VictoryScreen";
  static constexpr const char* CAMPAIGN = "Battle_VictoryScreen_Campaign";
  static constexpr const char* CHALLENGE = "Battle_VictoryScreen_Pve";
  static constexpr const char* TOUR = "Battle_VictoryScreen_TTE";
  static constexpr const char* RAID = "Battle_VictoryScreen_Raid";
  static constexpr const char* BRAWL = "Battle_VictoryScreen_4v4";
  static constexpr const char* ISLE = "Battle_VictoryScreen_IoT";

  static constexpr const char* Of(GameMode mode) {
    switch (mode) {
      case GameMode::Battle_Tuto:
      case GameMode::Campaign:
        return CAMPAIGN;
      case GameMode::PvEChallenge:
        return CHALLENGE;
      case GameMode::Raid:
        return RAID;
      case GameMode::Tour:
      case GameMode::TourRaid:
        return TOUR;
      case GameMode::Brawl:
        return BRAWL;
      case GameMode::IOT_BATTLE:
      case GameMode::IOT_BOSS_BATTLE:
        return ISLE;
      default:
        return DEFAULT;
    }
  }
};

}  // namespace Zal
