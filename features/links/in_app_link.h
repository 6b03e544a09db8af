// The link by which the player came to the game, as "raid" or "ourgame://raid": where it leads, and what keeps him from it.
// The application says it before the game begins: world.Get<InAppLink>().Address = "raid".
#pragma once
#include <string>

#include "commands/live_events/point_of_interest_event.h"

namespace Zal {

enum class InAppEventType { None, ESD, Market, Raid, PVE, Lot, News, Mail, Campaign };

struct InAppLink {
  std::string Address;

  // None without a link, or for a word that the game doesn't know.
  InAppEventType Type() const;

  enum class Blocker {
    None,
    FTUE,
    InBattle,
    EventExpired,
    ESDLimit,
    RaidRequirements,
    TournamentRequirements
  };
  Blocker FindBlocker() const;
  // For the player; empty where he knows by himself.
  static std::string Explain(Blocker blocker);
};

}  // namespace Zal
