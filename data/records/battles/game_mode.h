// The modes in which battles are fought. The numbers are the server's.
#pragma once
#include <array>
#include <cstdint>
#include <string_view>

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

// As commands and the player's status name a mode; empty for one that has no name.
constexpr std::string_view GameModeToString(GameMode mode) {
  constexpr std::array<std::string_view, 14> NAMES = {"",     "pc2",   "btuto", "pve",  "tour",
                                                      "seas", "frc",   "raid",  "cmpn", "tte",
                                                      "tter", "Brawl", "iot",   "iotr"};
  const auto number = static_cast<uint32_t>(mode);
  return number < NAMES.size() ? NAMES[number] : "";
}

}  // namespace Zal
