// In what the modes of battles differ once they are over.
#pragma once
#include <algorithm>

#include "data/records/battles/game_mode.h"

namespace Zal {

struct ModeRules {
  GameMode Mode;
  // The player comes back to the map, or to where he met his friend; from other battles to the battle menu or his isle.
  bool BeginsOnMap;
  bool HasScore;  // defeated creatures are points; in other modes it matters what is left of the own ones

  static constexpr ModeRules Of(GameMode mode);
};

inline constexpr ModeRules MODE_RULES[] = {
    {GameMode::Undefined, false, true},  // and all others
    {GameMode::PvEChallenge, true, true},
    {GameMode::FriendlyChallenge, true, true},
    {GameMode::Raid, true, false},
    {GameMode::Tour, false, false},
    {GameMode::TourRaid, false, false},
    {GameMode::IOT_BATTLE, false, false},
    {GameMode::IOT_BOSS_BATTLE, false, false},
};

constexpr ModeRules ModeRules::Of(GameMode mode) {
  const auto* const rules = std::ranges::find(MODE_RULES, mode, &ModeRules::Mode);
  return rules == std::end(MODE_RULES) ? MODE_RULES[0] : *rules;
}

}  // namespace Zal
