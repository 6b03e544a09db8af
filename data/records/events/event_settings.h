// Settings of single features: the menu of community events, the votes in raids, and what fusions bring.
#pragma once
#include "data/records/creatures/win_tier_table.h"

namespace Zal {

struct CommunityEventsConfiguration : Record {
  int32_t AutoSaveFetchInterval = 30;  // seconds after which the game asks again how far a running event is

  // While the player hasn't opened the menu, a popup tells of a new event: every so many hours, so many times.
  int32_t NewEventPopupCooldown = 8;
  int32_t NewEventPopupMaxSeenTimes = 1;

  // Hours before the event's counter closes
  int32_t TimeRunningOutPopupTimeRemaining = 24;
  int32_t TimeRunningOutPopupCooldown = 8;  // from one popup to the next
  int32_t LocalNotificationEventEndTime1 = 24;

  void Describe(Fields& fields) override;
};
using CommunityEventsConfigurationWrapper = AuthoredObjectWrapper<CommunityEventsConfiguration>;

// In seconds
struct VoteConfiguration : Record {
  int32_t VoteAbortDuration = 60;    // to agree to give the battle up
  int32_t VoteRetryDuration = 60;    // to say whether to fight again
  int32_t CooldownVoteStarter = 60;  // until who started a vote in vain can start another

  void Describe(Fields& fields) override;
};
using VoteConfigurationWrapper = AuthoredObjectWrapper<VoteConfiguration>;

struct WinTierTableData : Record {
  std::vector<Ptr<Zal::WinTierTable>> WinTierTable;

  // The first tier with exactly this amount, or none.
  Ptr<Zal::WinTierTable> FindWinTierByDna(int64_t dna) const;

  void Describe(Fields& fields) override;
};
using WinTierTableDataWrapper = AuthoredObjectWrapper<WinTierTableData>;

}  // namespace Zal
