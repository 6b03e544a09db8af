// The link by which the player came to the game, as "raid" or "ourgame://raid": where it leads, and what keeps him from it.
// The application says it before the game begins: world.Get<InAppLink>().Address = "raid".
#pragma once
#include <string>

#include "commands/live_events/point_of_interest_event.h"

namespace Zal {

enum class InAppEventType { None, ESD, Market, Raid, PVE, Lot, News, Mail, Campaign, Invitation, Gift };

struct InAppLink {
  std::string Address;
  // For whom it came (waiting_links.h); 0 until somebody has logged in.
  int64_t Account = 0;

  // None without a link, or for a word that the game doesn't know.
  InAppEventType Type() const;
  // What it begins with, such as "raid" or "gift". Reports say no more of it: the rest may be a code, or an invitation's token.
  std::string Word() const;
  // The code for a reward, of a link such as "ourgame://gift?campaignId=WELCOME"; empty for others.
  std::string RewardCode() const;

  enum class Blocker {
    None,
    FTUE,
    InBattle,
    InLobby,
    EventExpired,
    ESDLimit,
    RaidRequirements,
    TournamentRequirements
  };
  Blocker FindBlocker() const;
  // He can follow it once he has done what he is in the middle of.
  static bool IsForLater(Blocker blocker) {
    return blocker == Blocker::FTUE || blocker == Blocker::InBattle || blocker == Blocker::InLobby;
  }
  // For the player; empty where he knows by himself.
  static std::string Explain(Blocker blocker);
};

}  // namespace Zal
