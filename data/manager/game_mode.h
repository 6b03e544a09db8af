// The modes in which battles are fought. The numbers are the server's.
#pragma once
#include <cstdint>

namespace Zal {

enum class GameMode : int32_t {
  Undefined,
  Pvp_Legacy,
  Battle_Tuto,
  PvEChallenge,
  Tournament,
  Seasonal,
  FriendlyChallenge,
  Raid,
  Campaign,
  Tour,
  TourRaid,
  Brawl,
  IOT_BATTLE,
  IOT_BOSS_BATTLE
};

}  // namespace Zal
